import { v30Item } from '../catalogue/find';
import { BEGINS, isForm, type Likeness, likeness, meanings, otherWordFor, SAME, SLIP, slips } from './match';
import { OTHER_WORDS } from './other-words';
import { isSmall } from './small-words';
import type { SearchQuery } from './types';
import { type AskedKind, alsoCalled, isAside, isSpoken, OF_KIND, OTHER } from './understood';
import { INDEX, type Indexed } from './word-index';

/** What each typed word finds, and how much it says of what is looked for. */

/** How well each thing answers a typed word, and what was searched when nothing answers it as it stands. */
interface Answers {
  scores: Uint8Array;
  meant?: string;
  /** How well what each thing is answers it, and not only how it is. */
  is: Uint8Array;
  /** Something here is that, and not only so: "sandals", but not "leather". */
  isNoun: boolean;
}

/** A text grows by a letter at a time: its other words have been looked up before. */
const known = new Map<string, Answers>();
let turn = -1;
const MOST_KNOWN = 40;

function answersTo(typed: string): Answers {
  if (turn !== INDEX.turn || known.size > MOST_KNOWN) known.clear();
  turn = INDEX.turn;
  let answers = known.get(typed);
  if (!answers) {
    const { fits, meant } = lookUp(typed);
    // "Passion fruit" and "life jacket" are one thing in two words.
    const phrases = alsoCalled(typed).flatMap(word =>
      word.includes('_') ? ` ${word.replaceAll('_', ' ')} ` : [],
    );
    const isCalledSo = ({ name }: Indexed): boolean => phrases.some(phrase => ` ${name} `.includes(phrase));
    const called = INDEX.things.map(thing => phrases.length > 0 && isCalledSo(thing));
    const is = Uint8Array.from(INDEX.things, ({ entry, itself, kinds }, at) =>
      entry ? Math.max(called[at] ? SAME : 0, fits[itself]!, ...kinds.map(word => fits[word]!)) : 0,
    );
    answers = {
      scores: Uint8Array.from(INDEX.things, (thing, at) =>
        Math.max(called[at] ? 4 * SAME + ITSELF : 0, wordScore(thing, fits)),
      ),
      meant,
      is,
      isNoun: is.includes(SAME),
    };
    known.set(typed, answers);
  }
  return answers;
}

/** How well each word of the index answers the typed one. */
interface Fits {
  fits: Uint8Array;
  meant?: string;
}

function lookUp(typed: string): Fits {
  const english = OTHER_WORDS.get(typed) ?? OTHER_WORDS.get(typed.replace(/s$/, ''));
  // A word of another language is whole: "choo" is not the beginning of "choose".
  const others = alsoCalled(typed);
  if (english?.length) return { fits: fitsOf(english, BEGINS, fitsOf([typed, ...others], SAME)) };
  const fits = fitsOf([typed]);
  if (english) return { fits: fitsOf(others, SAME, fits) };
  if (others.length) return { fits: fitsOf(others, SAME, fits) };
  if (fits.some(one => one >= BEGINS)) return { fits };
  const meant = otherWordFor(typed);
  if (!meant) return isSpoken(typed) ? { fits } : forgiving(typed, fits);
  return { ...lookUp(meant), meant: isForm(typed, meant) ? undefined : meant };
}

/** What the town has a word of its own for: whoever wants fish does not want to go fishing. */
const isOwn = (word: string): boolean => OTHER_WORDS.get(word)?.length === 0;

/** The best that each word of the index answers some words, where that is at least so well. */
function fitsOf(
  words: readonly string[],
  least: Likeness = SLIP,
  fits: Uint8Array = new Uint8Array(INDEX.words.length),
): Uint8Array {
  for (const typed of words)
    for (let at = 0; at < fits.length; at++) {
      const word = INDEX.words[at]!;
      // The same word begins alike.
      if (!INDEX.said[at] || (least === SAME && typed[0] !== word[0])) continue;
      const fit = likeness(typed, word);
      if (fit < least || fit <= fits[at]!) continue;
      if (fit === SAME || !isOwn(typed) || !isOwn(word)) fits[at] = fit;
    }
  return fits;
}

/** What people name things by is the fewest slips away; the one that is said most was meant. */
function forgiving(typed: string, fits: Uint8Array): Fits {
  const far = INDEX.words.map((word, at) =>
    INDEX.called[at] && !isSmall(word) ? slips(typed, word) : undefined,
  );
  const fewest = Math.min(...far.flatMap(count => count ?? []));
  const nearest = far.flatMap((count, at) => (count === fewest ? at : []));
  for (const at of nearest) fits[at] ||= SLIP;
  const [most] = nearest.sort((a, b) => INDEX.said[b]! - INDEX.said[a]!);
  if (most === undefined) return { fits };
  const meant = INDEX.words[most]!;
  const alike = fitsOf([meant]);
  return { fits: fits.map((fit, at) => Math.max(fit, alike[at]!)), meant };
}

/** "Goat pilau" is pilau, and "Pilau masala" is not. */
const ITSELF = 8;

/** A word weighs most in a name, hardly less in what the thing is, and little in what is said about it. */
function wordScore({ words, ends: [name, kind], itself }: Indexed, fits: Uint8Array): number {
  const best = [0, 0, 0];
  for (let at = 0; at < words.length; at++) {
    const fit = fits[words[at]!]!;
    const part = at < name ? 0 : at < kind ? 1 : 2;
    if (fit > best[part]!) best[part] = fit;
  }
  return 4 * best[0]! + 3 * best[1]! + best[2]! + (fits[itself]! >= BEGINS ? ITSELF : 0);
}

// ---- all of them ----

/** A word of the text, and what it has to do with what is asked for. */
export interface Word extends Answers {
  typed: string;
  /** Things of the kind that is asked for answer it, whatever they are called. */
  byKind: boolean;
  /** The kinds that it asks for, and not for something else. */
  kinds: number;
  /** The kinds that are called so. */
  called: number;
  /** It only says how something is wanted: "rent". */
  isHow: boolean;
  /** How much is missing without it: a thing, how it is, or nothing. */
  weight: number;
}

/** What something is outweighs how it is, and all that is around it. */
const QUALITY = 0.2;
/** Some of that kind have it. */
const HAD = 0.4;

const shareThing = ({ scores: a }: Answers, { scores: b }: Answers): boolean =>
  a.some((score, at) => score && b[at]);

const nearTo = ({ entry }: Indexed, kind: AskedKind): number => {
  const item = entry?.t === 'item' ? v30Item(entry.id) : undefined;
  return item ? kind.near(item) : OTHER;
};

/** It says how somebody wants a thing, and not which. */
const isToHire = (typed: string): boolean => meanings(typed).some(word => /^(?:hire|rent)$/.test(word));
const isToBuy = (typed: string): boolean => meanings(typed).includes('buy');
const isToMend = (typed: string): boolean => alsoCalled(typed).includes('repair');

/** All that a text says of what is looked for. */
export interface Sought {
  words: Word[];
  kind?: AskedKind;
  /** Only things of that kind will do: no word names anything else. */
  isKind: boolean;
  /** It is to be hired, and not bought. */
  toHire: boolean;
  /** It is to be bought, and not mended. */
  toBuy: boolean;
  /** It is broken. */
  toMend: boolean;
  /** What speaks of these comes first. */
  parts: Answers[];
  measures: Answers[];
}

export function soughtIn(query: SearchQuery, kind?: AskedKind): Sought {
  const words = typedWords(query, kind);
  const things = words.filter(({ weight }) => weight === 1);
  return {
    words,
    kind,
    isKind:
      kind?.isClear === true &&
      things.every(({ typed }) => kind.asks(typed) > 0) &&
      (!things.some(({ isNoun }) => isNoun) ||
        things.some(({ typed, isNoun, byKind }) => kind.called(typed) || !(isNoun || byKind))),
    toHire: query.words.some(isToHire),
    toBuy: query.text.split(' ').some(isToBuy),
    toMend: query.words.some(isToMend),
    parts: [...query.parts, ...query.along].map(answersTo),
    measures: query.counts.flatMap(({ measure }) => (measure ? answersTo(measure) : [])),
  };
}

/** What the words of a text find. A correction that leads away from the words that were found as typed is none. */
function typedWords({ words, around }: SearchQuery, kind?: AskedKind): Word[] {
  const found = words.map(typed => ({ typed, ...answersTo(typed) }));
  const sure = found.filter(({ meant, scores }) => !meant && scores.some(Boolean));
  const all = found.map(one =>
    one.meant && sure.length && !sure.some(other => shareThing(one, other))
      ? {
          ...one,
          meant: undefined,
          scores: new Uint8Array(INDEX.things.length),
          isNoun: false,
        }
      : one,
  );
  const near = kind ? INDEX.things.map(thing => nearTo(thing, kind)) : [];
  const ofKind = near.map(one => one === OF_KIND);
  const alike = near.map(one => one !== OTHER);
  const asks = (typed: string): boolean => Boolean(kind?.asks(typed));
  const said = all.filter(({ typed, isNoun }) => isNoun || !isAside(typed));
  const isBeside = (one: (typeof all)[0]): boolean => said.length > 0 && !said.includes(one);
  // "Porter" says what is asked for, and "bags" only why.
  const isNamed = kind?.isClear === true && all.some(({ typed }) => kind.called(typed));
  const isOne = ({ is }: (typeof all)[0]): boolean => is.some((fit, at) => fit >= BEGINS && ofKind[at]);
  // Where the kind is known, a word that nobody asks with is no thing by chance.
  const isThing = (one: (typeof all)[0]): boolean => {
    const { typed, isNoun } = one;
    if (around.includes(typed) || (isToHire(typed) && !kind?.called(typed))) return false;
    if (isNamed) return kind.called(typed) > 0 || isOne(one);
    return asks(typed) || (isNoun && (!kind || isSpoken(typed)));
  };
  const hasThing = all.some(one => isThing(one) && !isBeside(one));
  return all.map(one => {
    // What some of that kind say of themselves tells them from the others.
    const isHad = one.scores.some((score, at) => score && ofKind[at]);
    const isAlike = one.scores.some((score, at) => score >= 3 * SAME && alike[at]);
    const isSaid = one.isNoun || isHad || isAlike;
    const kinds = kind?.answers(one.typed) ?? 0;
    const isElse = one.isNoun && !kind?.called(one.typed);
    const byKind = kinds > 0 && !isSaid;
    const isHeard = byKind || one.scores.some(Boolean);
    const quality = isHad ? HAD : QUALITY;
    const weight = !isHeard || isBeside(one) ? 0 : hasThing && !isThing(one) ? quality : 1;
    return {
      ...one,
      byKind,
      kinds: isElse ? 0 : kinds,
      called: kinds && kind!.called(one.typed),
      isHow: isToHire(one.typed) && !kind?.called(one.typed),
      weight,
    };
  });
}
