import mark from 'words:mark';
import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { now } from '../shell/clock';
import { whenIdle } from '../shell/storage/offline';
import { storedJson } from '../shell/storage/stored';
import { keepsHoles, readySentences, setWords, type Words, wordsComing } from '../shell/text/words';

/** The words of a language: those that came with the app, and over them what the town's team has corrected. */

type Load = () => Promise<{ default: Words }>;

/** The words of the first screen are there before it is drawn, then come those of what is tapped first. */
const PACKAGED: Record<string, [first: Load, taps: Load, rest: Load]> = {
  it: [() => import('words:it/first'), () => import('words:it/taps'), () => import('words:it/rest')],
  de: [() => import('words:de/first'), () => import('words:de/taps'), () => import('words:de/rest')],
  fr: [() => import('words:fr/first'), () => import('words:fr/taps'), () => import('words:fr/rest')],
  sw: [() => import('words:sw/first'), () => import('words:sw/taps'), () => import('words:sw/rest')],
};

interface Pack {
  readonly code: string;
  words: Words;
  /** What the town's team has corrected. */
  team: Words;
}

let pack: Pack = { code: 'en', words: {}, team: {} };

const show = (): void => setWords(pack.words, pack.team);

function put(code: string, words: Words): Pack {
  pack = { code, words, team: keptTeam(code) };
  show();
  return pack;
}

/** The first screen's words stay on the phone: a start that had to fetch them would draw later than in English. */
const kept = storedJson('qz-first', { mark: '', code: '', words: {} as Words });

function keptWords(code: string): Words | undefined {
  const last = kept.get();
  // Not those that another build has kept.
  return import.meta.env.PROD && last.mark === mark && last.code === code ? last.words : undefined;
}

async function fetchFirst(code: string): Promise<Words> {
  const words = (await PACKAGED[code]?.[0]())?.default ?? {};
  kept.set({ mark, code, words });
  return words;
}

const fetchTaps = async (code: string): Promise<Words> => (await PACKAGED[code]?.[1]())?.default ?? {};
const fetchRest = async (code: string): Promise<Words> => (await PACKAGED[code]?.[2]())?.default ?? {};

/** At the start: puts the first screen's words in place; the others follow. */
export async function firstWords(code: string): Promise<void> {
  const mine = put(code, keptWords(code) ?? (await fetchFirst(code)));
  const add = async (coming: Promise<Words>): Promise<void> => {
    // Without signal the app goes on with what it has.
    const words = await coming.catch(() => ({}));
    if (pack !== mine) return;
    mine.words = { ...mine.words, ...words };
    show();
    whenIdle(readySentences);
  };
  let rest: Promise<void> | undefined;
  wordsComing.taps = add(fetchTaps(code));
  wordsComing.rest = () => (rest ??= add(fetchRest(code)));
  // Only the built app knows by its pieces which words a screen needs.
  if (import.meta.env.DEV)
    wordsComing.taps = Promise.all([wordsComing.taps, wordsComing.rest()]).then(() => {});
}

let asked = 0;

/** Puts all words of a language in place; false when another one has been asked for meanwhile. */
export async function useWords(code: string): Promise<boolean> {
  const mine = ++asked;
  const [first, taps, rest] = await Promise.all([fetchFirst(code), fetchTaps(code), fetchRest(code)]);
  if (mine !== asked) return false;
  put(code, { ...first, ...taps, ...rest });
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
