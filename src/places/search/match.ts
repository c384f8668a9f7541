import { KISWAHILI } from './kiswahili';
import { plain, v7Lev } from './letters';

/** How well a word of a thing answers a word that was typed; 0 not at all. */
export type Likeness = 0 | 1 | 2 | 3 | 4;
export const SLIP = 1;
const PART = 2;
/** From here on it is the word that was meant, and not one that only looks like it. */
export const BEGINS = 3;
export const SAME = 4;

const plural = (one: string, many: string): boolean => many === `${one}s` || many === `${one}es`;

/** The last vowel tells one from many in Italian: "motore" and "motori". */
const otherVowel = (a: string, b: string): boolean =>
  a.length > 4 && a.slice(0, -1) === b.slice(0, -1) && /[aeio]$/.test(a) && /[aeio]$/.test(b);

/** Long words that begin alike are one: "snorkelling" and "snorkel". */
function sameStart(typed: string, word: string): boolean {
  if (typed.length < 6) return false;
  const enough = Math.max(5, Math.min(typed.length, word.length) - 3);
  return word.length >= enough && word.startsWith(typed.slice(0, enough));
}

/** Compares two plain words without forgiving anything. */
export function likeness(typed: string, word: string): Likeness {
  // Most words begin with another letter: they can only hold the typed one.
  if (typed[0] !== word[0]) return typed.length > 2 && word.includes(typed) ? PART : 0;
  if (typed === word || plural(typed, word) || plural(word, typed) || otherVowel(typed, word)) return SAME;
  if (word.startsWith(typed) || (word.length > 2 && typed === `${word}ing`)) return BEGINS;
  return (typed.length > 2 && word.includes(typed)) || sameStart(typed, word) ? PART : 0;
}

/** So many slips are forgiven in a word. */
const forgiven = ({ length }: string): number => (length < 4 ? 0 : length < 8 ? 1 : 2);

/** Hardly anybody mistakes the first letter: "strap" is no trap. At most it has changed places with the second. */
const beginsAlike = (a: string, b: string): boolean => a[0] === b[0] || (a[0] === b[1] && a[1] === b[0]);

/** Vowels are written by ear: a "sandle" is a sandal. */
const soundAlike = (a: string, b: string): boolean =>
  a.length > 5 && a.replace(/[aeiou]/g, '') === b.replace(/[aeiou]/g, '');

/** The slips between two words; none when there are more than are forgiven. */
export function slips(typed: string, word: string): number | undefined {
  const most = forgiven(typed);
  if (!most || word.length < 3 || !beginsAlike(typed, word)) return undefined;
  const whole = v7Lev(typed, word);
  if (whole <= most || (whole === 2 && soundAlike(typed, word))) return whole;
  // Half a word says little: one slip in it is enough.
  const begun = typed.length > 5 && word.length > typed.length ? v7Lev(typed, word, true) : most + 1;
  return begun <= 1 ? begun + 1 : undefined;
}

/** What a typed word can mean: itself, and what it is in English. */
export const meanings = (word: string): string[] => [word, ...(KISWAHILI.get(word) ?? [])];

/** The Kiswahili word that was probably meant. */
export const kiswahiliFor = (word: string): string | undefined =>
  [...KISWAHILI.keys()].find(known => word === known || slips(word, known) === 1);

/** Words that say nothing of what is looked for. */
const SMALL = new Set(
  'a an the in at near of to for with and i me my some any us please need want find kwa na ya wa la piga mpiga watu people person persons pax guests adults'.split(
    ' ',
  ),
);

/** The words of a plain text that say what is looked for; a tailor is a "fundi cherehani", and one of them is enough. */
export const telling = (text: string): string[] =>
  text
    .replace(/\bfundi (?=cherehani)/g, '')
    .split(' ')
    .filter(word => word && !SMALL.has(word));

/** Whether a text answers all words of a query, in English or Kiswahili, also with slips. */
export function qzMatch(text: string, query: string): boolean {
  const words = plain(text).split(' ');
  const answers = (typed: string): boolean =>
    words.some(word => likeness(typed, word) > 0 || slips(typed, word) !== undefined);
  return telling(plain(query)).every(typed => {
    const meant = kiswahiliFor(typed);
    return [typed, ...meanings(typed), ...(meant ? meanings(meant) : [])].some(answers);
  });
}
