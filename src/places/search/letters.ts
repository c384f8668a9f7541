import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';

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
