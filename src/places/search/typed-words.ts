import { isVessel } from './sentence/english-words';
import { BEGINS, type Likeness, likeness, SAME, SLIP } from './sentence/letters';
import { endOf, isForm as isFormOf, isSureSlip, otherWordFor, slips } from './sentence/match';
import { isAside, isSmall } from './sentence/small-words';
import { alsoCalled, rootOf, THINGS, thingCalled, thingMeant } from './sentence/things';
import type { SearchQuery } from './types';
import { WEIGHTS } from './weights';
import { INDEX, type Indexed, isWay } from './word-index';

/** What each typed word finds, and how much it says of what is looked for. */

/** What a thing is to a word: nothing of that, so by its kind, or by its name. */
export const BY_KIND = 1;
export const BY_NAME = 2;

/** How well each thing answers a typed word, and what was searched when nothing answers it as it stands. */
export interface Answers {
  /** From 0 to 1. */
  how: Float64Array;
  is: Uint8Array;
  meant?: string;
}

/** A text grows by a letter at a time: its other words have been looked up before. */
const known = new Map<string, Answers>();
let turn = -1;
const MOST_KNOWN = 40;

export function answersTo(typed: string, isWhole = true): Answers {
  if (turn !== INDEX.turn || known.size > MOST_KNOWN) known.clear();
  turn = INDEX.turn;
  const key = isWhole ? typed : `${typed}-`;
  let answers = known.get(key);
  if (!answers) {
    const fits = lookUp(typed, isWhole);
    // Screens are listed under no kind.
    const forWay: Fits = { called: fits.called };
    answers = {
      how: Float64Array.from(INDEX.things, thing => howWell(thing, isWay(thing) ? forWay : fits)),
      is: Uint8Array.from(INDEX.things, thing => whatIs(thing, isWay(thing) ? forWay : fits)),
      meant: fits.meant,
    };
    known.set(key, answers);
  }
  return answers;
}

/** In the midst of a sentence shorter words are too much alike to be taken for each other. */
const LONG = 6;

/** How well each word of the index answers the typed one, and which are those under which the town lists it. */
interface Fits {
  called: Uint8Array;
  listed?: Uint8Array;
  /** Who asks for dinner is after a restaurant, and after what is called so as well. */
  isOnlyListed?: boolean;
  meant?: string;
}

function lookUp(typed: string, isWhole = true): Fits {
  const others = alsoCalled(typed);
  const called = fitsOf(others, true, fitsOf([typed], isWhole || others.length > 0));
  const thing = thingCalled(typed);
  const [name = ''] = thing?.names ?? [];
  const listed = thing?.listed.filter(word => word !== name) ?? [];
  if (listed.length) return { called, listed: fitsOf(listed), isOnlyListed: !thing!.listed.includes(name) };
  if (others.length || called.some(one => one >= BEGINS)) return { called };
  const meant = otherWordFor(typed) ?? endOf(typed);
  if (meant && isFormOf(typed, meant)) return lookUp(meant);
  if (isWhole && typed.length < LONG && !(meant && isSureSlip(typed, meant))) return { called };
  return meant ? { ...lookUp(meant), meant } : isWhole ? { called } : forgiving(typed, called);
}

/** Whether a word that is whole means that one: "cot" is no cottage, "pane" no panel, and whoever wants fish goes on no fishing trip. */
function isForm(typed: string, word: string, fit: Likeness): boolean {
  const [one, other] = [THINGS.get(typed), THINGS.get(word)];
  if (typed === word || !other || one === other) return fit === SAME || rootOf(typed) === rootOf(word);
  return !one && fit === SAME;
}

/** The best that each word of the index answers some words. */
function fitsOf(
  words: readonly string[],
  isWhole = true,
  fits: Uint8Array = new Uint8Array(INDEX.words.length),
): Uint8Array {
  for (const typed of words)
    for (let at = 0; at < fits.length; at++) {
      const word = INDEX.words[at]!;
      if (!INDEX.said[at] || (isWhole && typed[0] !== word[0])) continue;
      const fit = likeness(typed, word);
      if (fit > fits[at]! && (!isWhole || isForm(typed, word, fit))) fits[at] = fit;
    }
  return fits;
}

/** What people name things by is the fewest slips away; the one that is said most was meant. */
function forgiving(typed: string, called: Uint8Array): Fits {
  const far = INDEX.words.map((word, at) =>
    INDEX.called[at] && !isSmall(word) ? slips(typed, word) : undefined,
  );
  const fewest = Math.min(...far.flatMap(count => count ?? []));
  const nearest = far.flatMap((count, at) => (count === fewest ? at : []));
  for (const at of nearest) called[at] ||= SLIP;
  const [most] = nearest.sort((a, b) => INDEX.said[b]! - INDEX.said[a]!);
  if (most === undefined) return { called };
  const meant = INDEX.words[most]!;
  const alike = fitsOf([meant]);
  return { called: called.map((fit, at) => Math.max(fit, alike[at]!)), meant };
}

function whatIs({ itself, kinds }: Indexed, { called, listed, isOnlyListed }: Fits): number {
  if (called[itself]! >= BEGINS) return isOnlyListed ? BY_KIND : BY_NAME;
  return [itself, ...kinds].some(word => called[word]! >= BEGINS || listed?.[word]) ? BY_KIND : 0;
}

/** A word weighs most in what the thing is, less in what it is for, made of or called after, and little in what is said about it. */
function howWell(thing: Indexed, fits: Fits): number {
  const { words, ends, kinds } = thing;
  const { called, listed = called } = fits;
  const is = whatIs(thing, fits);
  const isListed = !kinds.length || kinds.some(word => listed[word]! >= BEGINS);
  if (is === BY_NAME) return isListed ? WEIGHTS.isIt : WEIGHTS.onlyCalled;
  const best = [0, 0, 0];
  for (let at = 0; at < words.length; at++) {
    const word = words[at]!;
    const part = at < ends[0] ? 0 : at < ends[1] ? 1 : 2;
    if (fits.listed?.[word]) best[part] = BEGINS;
    if (called[word]! > best[part]!) best[part] = called[word]!;
  }
  const isInName = best[0]! >= BEGINS;
  if (is) return isInName && isListed ? WEIGHTS.bothKindAndName : WEIGHTS.isItsKind;
  if (isInName) return WEIGHTS.inItsName;
  if (best[1]! >= BEGINS) return WEIGHTS.inItsKind;
  return Math.max(...best) >= BEGINS ? WEIGHTS.saidWell : Math.max(...best) ? WEIGHTS.said : 0;
}

// ---- all of them ----

/** A word of the text, and what it finds. */
export interface Word extends Answers {
  typed: string;
}

export const isFound = ({ how }: Answers): boolean => how.some(Boolean);
const shareThing = ({ how: a }: Answers, { how: b }: Answers): boolean =>
  a.some((one, at) => one > 0 && b[at]! > 0);

/** "To do" is a thing to look for, and "how do I" is none. */
const isSaid = (word: string): boolean => !isSmall(word) || alsoCalled(word).length > 0;

/** A correction that leads away from the words that were found as typed is none. */
export function soughtIn({ text, words }: SearchQuery): Word[] {
  const all = words.filter(isSaid).map(typed => ({ typed, ...answersTo(typed, !text.endsWith(typed)) }));
  const sure = all.filter(
    one => !one.meant && isFound(one) && !PRAISE.includes(thingMeant(one.typed)?.name ?? ''),
  );
  const isAstray = (one: Word): boolean =>
    one.meant !== undefined && sure.length > 0 && !sure.some(other => shareThing(one, other));
  const nothing = {
    meant: undefined,
    how: new Float64Array(INDEX.things.length),
    is: new Uint8Array(INDEX.things.length),
  };
  return all.map(one => (isAstray(one) ? { ...one, ...nothing } : one));
}

/** Whether a thing is by its name what one of the words says: "Pot of pilau" is pilau, and "Pilau spice tin" is none. */
export const isItself = (words: readonly Word[], at: number): boolean =>
  words.some(({ is }) => is[at] === BY_NAME);

/** What is said of many things. */
const PRAISE = ['fresh', 'quiet', 'safe'];
/** What is done with many things: a lawyer to hire is a lawyer. */
const DONE = 'trip walking_tour ride captain buy carry deliver fix handyman hire rent sell send speak'.split(
  ' ',
);
export const isDoing = (word: string): boolean => DONE.includes(thingMeant(word)?.name ?? '');
const isOfMany = (word: string): boolean => isDoing(word) || PRAISE.includes(thingMeant(word)?.name ?? '');

/** Whether a word only says more of what another one names. */
export const isBeside = (word: string, { around, counts }: SearchQuery): boolean =>
  around.includes(word) || isOfMany(word) || (isVessel(word) && counts.some(({ noun }) => noun === word));

/** A word that few things are called tells the more. */
export function tells({ typed, how }: Word, query: SearchQuery): number {
  const many = how.reduce((all, one) => all + (one >= WEIGHTS.inItsKind ? 1 : 0), 1);
  const rare = Math.sqrt(Math.max(0.05, 1 - Math.log(many) / Math.log(how.length)));
  return (
    rare * Math.max(...how) * (isAside(typed) ? WEIGHTS.aside : isBeside(typed, query) ? WEIGHTS.around : 1)
  );
}
