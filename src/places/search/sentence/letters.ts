import { k29T } from '../../../shell/text/words';
import type { Word } from '../../../words';

/** How texts are compared, whoever wrote them. */

/** A text of the app in English and as the screen says it: people type either. */
export const eachWay = (name: Word): [english: string, shown: string] => [
  name.replace(/\|.*/, ''),
  k29T(name),
];

export const inBoth = (name: Word): string => eachWay(name).join(' ');

const TWO_LETTERS: Record<string, string> = { ß: 'ss', œ: 'oe', æ: 'ae' };

/** Small letters without accents, apostrophes and soft hyphens, digits, and one blank between words; "Wi-Fi" is one. */
export const plain = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\p{M}\u00ad'’‘`´ʼ]/gu, '')
    .toLowerCase()
    .replace(/[ßœæ]/g, one => TWO_LETTERS[one]!)
    .replace(/\bwi[- ]fi\b/g, 'wifi')
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim();

/** Words in plain letters as the text has them: "frühstück". */
export const asTyped = (words: readonly string[], { typed }: { typed: string }): string => {
  const all = typed.split(/[^\p{L}\p{M}\p{N}]+/u);
  return words
    .flatMap(word => word.split(/\s/))
    .map(word => all.find(one => plain(one) === word) ?? word)
    .join(' ');
};

/** More slips than any word may have. */
const FAR = 9;

/**
 * How many slips of the thumb lead from one word to the other: a letter too many, too few or another one, or two
 * that changed places. A word that is still being typed is compared with the beginning of the other.
 */
export function v7Lev(typed: string, word: string, unfinished = false): number {
  const short = typed.length - word.length;
  if (short > 2 || (short < -2 && !unfinished)) return FAR;
  let before: number[] = [];
  let row = Array.from({ length: word.length + 1 }, (_, at) => at);
  for (let i = 1; i <= typed.length; i++) {
    const next = [i];
    for (let j = 1; j <= word.length; j++) {
      const same = typed[i - 1] === word[j - 1] ? 0 : 1;
      const turned = i > 1 && j > 1 && typed[i - 1] === word[j - 2] && typed[i - 2] === word[j - 1];
      const least = Math.min(next[j - 1]! + 1, row[j]! + 1, row[j - 1]! + same);
      next.push(turned ? Math.min(least, before[j - 2]! + 1) : least);
    }
    before = row;
    row = next;
  }
  return unfinished ? Math.min(...row) : row[word.length]!;
}

/** How well a word of a thing answers a word that was typed; 0 not at all. */
export type Likeness = 0 | 1 | 2 | 3 | 4;
export const SLIP = 1;
const PART = 2;
/** From here on it is the word that was meant, and not one that only looks like it. */
export const BEGINS = 3;
export const SAME = 4;

/** "Ânes" are donkeys, and not several of "an". */
const plural = (one: string, many: string): boolean =>
  one.length > 2 && (many === `${one}s` || many === `${one}es`);

/** The last vowel tells one from many in Italian: "motore" and "motori". */
const otherVowel = (a: string, b: string): boolean =>
  a.length > 4 && a.slice(0, -1) === b.slice(0, -1) && /[aeio]$/.test(a) && /[aeio]$/.test(b);

/** Long words that begin alike are one: "snorkelling" and "snorkel". */
function sameStart(typed: string, word: string): boolean {
  if (typed.length < 6) return false;
  const enough = Math.max(6, Math.min(typed.length, word.length) - 3);
  return word.length >= enough && word.startsWith(typed.slice(0, enough));
}

/** Part of a longer word: a "speedboat" is a boat, but "choo" is no school. */
const partOf = (typed: string, word: string): boolean =>
  typed.length > 3 &&
  word.includes(typed) &&
  (typed.length > 4 || word.endsWith(typed) || word.endsWith(`${typed}s`));

/** Compares two plain words without forgiving anything. */
export function likeness(typed: string, word: string): Likeness {
  // Most words begin with another letter: they can only hold the typed one.
  if (typed[0] !== word[0]) return partOf(typed, word) ? PART : 0;
  if (typed === word || plural(typed, word) || plural(word, typed) || otherVowel(typed, word)) return SAME;
  // "AC" is hardly the beginning of "across".
  if (word.startsWith(typed)) return typed.length > 2 ? BEGINS : PART;
  if (word.length > 2 && typed === `${word.replace(/s$/, '')}ing`) return BEGINS;
  return partOf(typed, word) || sameStart(typed, word) ? PART : 0;
}
