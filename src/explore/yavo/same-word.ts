import { likeness, plain, SAME } from '../../places/search/letters';
import { meanings } from '../../places/search/match';

/** Whether a text says a word that was asked. */

/** "Sailing" and "snorkelling" are a sail and a snorkel. */
const bare = (word: string): string => (word.length > 5 ? word.replace(/(?:(?<=l)l)?ing$/, '') : word);

/** Whether a word that was asked is one that is said. Who wants a fish does not want to go fishing. */
export const sameWord = (asked: string, said: string): boolean =>
  likeness(asked, said) === SAME ||
  likeness(bare(asked), said) === SAME ||
  (asked.length > 4 && likeness(asked, bare(said)) === SAME);

/** Whether a text says all of these words, in any of the languages. */
export function saysAll(text: string, words: readonly string[]): boolean {
  const said = plain(text).split(' ');
  return words.every(word => meanings(word).some(one => said.some(own => sameWord(one, own))));
}
