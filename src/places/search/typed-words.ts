import { BEGINS, type Likeness, likeness, SAME, SLIP } from './letters';
import { isForm, otherWordFor, slips } from './match';
import { isSmall } from './small-words';
import { alsoCalled, listedAs, THINGS, TIE, thingCalled, thingMeant } from './things';
import type { SearchQuery } from './types';
import { isAside, isSpoken } from './understood';
import { WEIGHTS } from './weights';
import { INDEX, type Indexed } from './word-index';

/** What each typed word finds, and how much it says of what is looked for. */

/** How well each thing answers a typed word, and what was searched when nothing answers it as it stands. */
interface Answers {
  scores: Uint8Array;
  meant?: string;
  /** How well what each thing is answers it, and not only how it is. */
  is: Uint8Array;
  /** The same by its name alone: "Mango-wood bowl" is a bowl. */
  itself: Uint8Array;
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
      word.includes(TIE) ? ` ${word.replaceAll(TIE, ' ')} ` : [],
    );
    const isCalledSo = ({ name }: Indexed): boolean => phrases.some(phrase => ` ${name} `.includes(phrase));
    const called = INDEX.things.map(thing => phrases.length > 0 && isCalledSo(thing));
    const is = Uint8Array.from(INDEX.things, ({ entry, itself, kinds }, at) =>
      entry ? Math.max(called[at] ? SAME : 0, fits[itself]!, ...kinds.map(word => fits[word]!)) : 0,
    );
    answers = {
      scores: Uint8Array.from(INDEX.things, (thing, at) =>
        Math.max(called[at] ? 4 * SAME + WEIGHTS.itself : 0, wordScore(thing, fits)),
      ),
      meant,
      is,
      itself: Uint8Array.from(INDEX.things, ({ itself }, at) =>
        Math.max(called[at] ? SAME : 0, fits[itself]!),
      ),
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
  const thing = thingCalled(typed);
  const english = thing?.listed.filter(word => word !== typed);
  // A word of another language is whole: "choo" is not the beginning of "choose".
  const others = alsoCalled(typed);
  if (english?.length) return { fits: fitsOf(english, BEGINS, fitsOf([typed, ...others], SAME)) };
  const fits = fitsOf([typed]);
  if (english || others.length) return { fits: fitsOf(others, SAME, fits) };
  if (fits.some(one => one >= BEGINS)) return { fits };
  const meant = otherWordFor(typed);
  if (meant && isForm(typed, meant)) return lookUp(meant);
  // "Daftari" is a notebook, and no slip for "daktari".
  if (isSpoken(typed)) return { fits };
  return meant ? { ...lookUp(meant), meant } : forgiving(typed, fits);
}

/** What the town has a word of its own for: whoever wants fish does not want to go fishing. */
const isOwn = (word: string): boolean => THINGS.has(word) && !listedAs(word).length;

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

/** A word weighs most in a name, hardly less in what the thing is, and little in what is said about it. */
function wordScore({ words, ends: [name, kind], itself }: Indexed, fits: Uint8Array): number {
  const best = [0, 0, 0];
  for (let at = 0; at < words.length; at++) {
    const fit = fits[words[at]!]!;
    const part = at < name ? 0 : at < kind ? 1 : 2;
    if (fit > best[part]!) best[part] = fit;
  }
  return 4 * best[0]! + 3 * best[1]! + best[2]! + (fits[itself]! >= BEGINS ? WEIGHTS.itself : 0);
}

// ---- all of them ----

/** A word of the text, and what it finds. */
export interface Word extends Answers {
  typed: string;
}

/** All that a text says of what is looked for. */
interface Sought {
  words: Word[];
  /** What speaks of these comes first. */
  parts: Answers[];
  measures: Answers[];
}

const isFound = ({ scores }: Answers): boolean => scores.some(Boolean);
const shareThing = ({ scores: a }: Answers, { scores: b }: Answers): boolean =>
  a.some((score, at) => score && b[at]);

/** A correction that leads away from the words that were found as typed is none. */
export function soughtIn({ words, parts, along, counts }: SearchQuery): Sought {
  const all = words.map(typed => ({ typed, ...answersTo(typed) }));
  const sure = all.filter(one => !one.meant && isFound(one));
  const isAstray = (one: Word): boolean =>
    one.meant !== undefined && sure.length > 0 && !sure.some(other => shareThing(one, other));
  return {
    words: all.map(one =>
      isAstray(one) ? { ...one, meant: undefined, scores: new Uint8Array(INDEX.things.length) } : one,
    ),
    parts: [...parts, ...along].map(answersTo),
    measures: counts.flatMap(({ measure }) => (measure ? answersTo(measure) : [])),
  };
}

/** Whether a thing is by its name what one of the words says: "Pot of pilau" is pilau, and "Pilau spice tin" is none. */
export const isItself = (words: readonly Word[], at: number): boolean =>
  words.some(({ itself }) => itself[at] === SAME);

/** Each would say so of their own house: whether it has a pool, tells more. */
const isPraise = (word: string): boolean => thingMeant(word)?.name === 'quiet';

/** A word that few things are called tells the more. */
export function tells({ typed, scores }: Word, { around }: SearchQuery): number {
  const many = scores.reduce((all, score) => all + (score >= 3 * SAME ? 1 : 0), 1);
  const rare = Math.max(0.05, 1 - Math.log(many) / Math.log(scores.length));
  return (
    rare * (isAside(typed) ? WEIGHTS.aside : around.includes(typed) || isPraise(typed) ? WEIGHTS.around : 1)
  );
}

/** How well a word names a thing, by what it scores: as what it is, in its name, by its kind, or only in what is said. */
export function names({ typed, scores, is, itself }: Word, at: number, { counts }: SearchQuery): number {
  const score = scores[at]!;
  // Three coconuts are no curry.
  if (counts.some(({ noun, measure }) => noun === typed && !measure) && is[at]! < BEGINS)
    return score >= 4 * SAME ? WEIGHTS.countedInName : score ? WEIGHTS.countedElsewhere : 0;
  if (score >= 4 * SAME) return itself[at]! >= BEGINS ? WEIGHTS.isIt : WEIGHTS.inItsName;
  if (score && is[at]! >= BEGINS) return WEIGHTS.isItsKind;
  if (score >= 3 * SAME) return WEIGHTS.inItsKind;
  return score > 2 * SAME ? WEIGHTS.saidWell : score ? WEIGHTS.said : 0;
}
