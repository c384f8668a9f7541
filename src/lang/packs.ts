import packs, { mark } from 'words:packs';
import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { now } from '../shell/clock';
import { inTurn } from '../shell/line';
import { whenIdle } from '../shell/storage/offline';
import { storedJson } from '../shell/storage/stored';
import { keepsHoles, readySentences, setWords, type Words } from '../shell/text/words';

/** The words of a language: those that came with the app, and over them what the town's team has corrected. */

interface Pack {
  readonly code: string;
  words: Words;
  /** What the town's team has corrected. */
  team: Words;
  /** Those of the first screen are there before it is drawn, those of a folder with the first of its screens. */
  readonly parts: Map<string, Promise<void>>;
}

const newPack = (code: string): Pack => ({ code, words: {}, team: keptTeam(code), parts: new Map() });

let pack: Pack = { code: 'en', words: {}, team: {}, parts: new Map() };

const show = (): void => setWords(pack.words, pack.team);

function put(next: Pack): void {
  pack = next;
  show();
}

/** Without signal a part is asked for again the next time. */
function load(into: Pack, part: string): Promise<void> {
  const add = async (): Promise<void> => {
    const words = (await packs[into.code]?.[part]?.())?.default;
    into.words = { ...into.words, ...words };
    if (part === 'first') kept.set({ mark, code: into.code, words: words ?? {} });
    if (into === pack) show();
  };
  const coming =
    into.parts.get(part) ??
    add().catch(error => {
      into.parts.delete(part);
      throw error;
    });
  into.parts.set(part, coming);
  return coming;
}

/** The first screen's words stay on the phone: a start that had to fetch them would draw later than in English. */
const kept = storedJson('qz-first', { mark: '', code: '', words: {} as Words });

function keptWords(code: string): Words | undefined {
  const last = kept.get();
  // Not those that another build has kept.
  return import.meta.env.PROD && last.mark === mark && last.code === code ? last.words : undefined;
}

/** The parts that have been needed: whoever chooses another language reads them there, too. Only the built app knows. */
const needed = new Set(import.meta.env.DEV ? Object.keys(packs.it!) : ['first']);

async function loadNeeded(into: Pack): Promise<void> {
  // What is opened meanwhile needs its words as well.
  for (let had = 0; had < needed.size; ) {
    had = needed.size;
    await Promise.all([...needed].map(part => load(into, part)));
  }
}

/** At the start: puts the first screen's words in place. */
export async function firstWords(code: string): Promise<void> {
  const next = newPack(code);
  const words = keptWords(code);
  if (words) Object.assign(next, { words }).parts.set('first', Promise.resolve());
  await loadNeeded(next);
  put(next);
}

/** The words of a folder, when they are still to come. Without signal its screens open with those that there are. */
export function wordsFor(folder: string): Promise<void> | undefined {
  needed.add(folder);
  return pack.code === 'en' ? undefined : load(pack, folder).catch(() => {});
}

/** All that nobody has needed yet: what a server says may stand in any folder. Tells whether some of it has come. */
export async function otherWords(): Promise<boolean> {
  const { parts } = pack;
  const had = parts.size;
  for (const part of Object.keys(packs[pack.code] ?? {}))
    await inTurn(() => load(pack, part).catch(() => {}));
  whenIdle(readySentences);
  return parts.size > had;
}

let asked = 0;

/** Puts another language in place; false when yet another one has been asked for meanwhile. */
export async function useWords(code: string): Promise<boolean> {
  const mine = ++asked;
  const next = newPack(code);
  await loadNeeded(next);
  if (mine !== asked) return false;
  put(next);
  return true;
}

// ---- what the team has corrected ----

const keptSw = storedJson<Words>('qz-sw', {});
const keptOther = (code: string) => storedJson<{ words?: Words; at?: number }>(`qz-lx-${code}`, {});

/** Only texts, and none that would hide a value. */
const sound = (words: unknown): Words =>
  words && typeof words === 'object' && !Array.isArray(words)
    ? Object.fromEntries(
        Object.entries(words).filter(
          ([english, text]) => typeof text === 'string' && text && keepsHoles(english, text),
        ),
      )
    : {};

function keptTeam(code: string): Words {
  if (code === 'en') return {};
  return sound(code === 'sw' ? keptSw.get() : keptOther(code).get().words);
}

/** Within these times an address stays the same, so that caches on the way may answer, ms. */
const SW_EVERY = 300_000;
const OTHERS_EVERY = 600_000;

async function askTeam(code: string): Promise<unknown> {
  if (code === 'sw') return api('GET', `i18n/sw?t=${Math.floor(now() / SW_EVERY)}`);
  const at = Math.floor(now() / OTHERS_EVERY);
  return (await api<{ words?: unknown }>('GET', `i18n/${code}/team?t=${at}`)).words;
}

function keepTeam(code: string, words: Words): void {
  if (code === 'sw') keptSw.set(words);
  else keptOther(code).set({ words, at: now() });
}

/** Asks the server for its words of the current language; gives whether they say something new. */
export async function loadTeamWords(): Promise<boolean> {
  const mine = pack;
  if (!SV.on || mine.code === 'en') return false;
  const answer = await askTeam(mine.code).catch(() => undefined);
  // Another language has been chosen meanwhile, or nothing came.
  if (pack !== mine || answer === undefined) return false;
  const before = JSON.stringify(mine.team);
  mine.team = sound(answer);
  keepTeam(mine.code, mine.team);
  if (JSON.stringify(mine.team) === before) return false;
  show();
  return true;
}
