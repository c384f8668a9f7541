import { api } from '../server/requests/api';
import { SV } from '../server/state';
import { now } from '../shell/clock';
import { storedJson } from '../shell/storage/stored';
import { keepsHoles, setWords, type Words, wordsComing } from '../shell/words';

/** The words of a language: those that came with the app, and over them what the town's team has corrected. */

type Load = () => Promise<{ default: Words }>;

/** The words of the first screen are there before it is drawn; the rest comes while the page is idle. */
const PACKAGED: Record<string, [first: Load, rest: Load]> = {
  it: [() => import('words:it/first'), () => import('words:it/rest')],
  de: [() => import('words:de/first'), () => import('words:de/rest')],
  fr: [() => import('words:fr/first'), () => import('words:fr/rest')],
  sw: [() => import('words:sw/first'), () => import('words:sw/rest')],
};

interface Pack {
  code: string;
  words: Words;
}

let pack: Pack = { code: 'en', words: {} };

const show = (): void => setWords(pack.words, teamWords(pack.code));

function put(next: Pack): void {
  pack = next;
  show();
}

/** At the start: puts the first screen's words in place; the others are on their way then. */
export async function firstWords(code: string): Promise<void> {
  const [first, rest] = PACKAGED[code] ?? [];
  const mine: Pack = { code, words: (await first?.())?.default ?? {} };
  put(mine);
  wordsComing.rest = rest?.().then(
    words => {
      if (pack !== mine) return;
      mine.words = { ...mine.words, ...words.default };
      show();
    },
    // Without signal the app goes on with what it has.
    () => {},
  );
}

let asked = 0;

/** Puts all words of a language in place; false when another one has been asked for meanwhile. */
export async function useWords(code: string): Promise<boolean> {
  const mine = ++asked;
  const parts = await Promise.all((PACKAGED[code] ?? []).map(load => load()));
  if (mine !== asked) return false;
  put({ code, words: Object.assign({}, ...parts.map(part => part.default)) });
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

function teamWords(code: string): Words {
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

const keep = (code: string, words: Words): boolean =>
  code === 'sw' ? keptSw.set(words) : keptOther(code).set({ words, at: now() });

/** Asks the server for its words of the current language; gives whether they say something new. */
export async function loadTeamWords(): Promise<boolean> {
  const asked = pack;
  if (!SV.on || asked.code === 'en') return false;
  const answer = await askTeam(asked.code).catch(() => undefined);
  // Another language has been chosen meanwhile, or nothing came.
  if (pack !== asked || answer === undefined) return false;
  const before = JSON.stringify(teamWords(asked.code));
  const words = sound(answer);
  keep(asked.code, words);
  if (JSON.stringify(words) === before) return false;
  show();
  return true;
}
