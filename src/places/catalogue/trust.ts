import { joined, tenths } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import type { Provider } from '../types';

/** Why a business can be trusted, and what its stars say in a word. */

const WORDS: [from: number, word: Word][] = [
  [4.7, 'Superb'],
  [4.4, 'Excellent'],
  [4, 'Very good'],
  [3.5, 'Good'],
];

/** A rating as a word. */
export const v343Word = (rating: number): Word => WORDS.find(([from]) => rating >= from)?.[1] ?? 'Fair';

/** Fewer reviews than that say little. */
const ENOUGH = 3;

/** What is known of a business, in one line; empty when nothing is. */
export function v343Trust(shop: Provider | undefined): string {
  if (!shop) return '';
  const { verified, checked_on, claimed, rating, reviews = 0 } = shop;
  return joined(
    verified ? k29T('Vetted by Marhalo Zandrel') : checked_on && k29T('Checked by the team'),
    claimed && k29T('Run by the owner'),
    rating && reviews >= ENOUGH && k29T('{1} from {2} reviews', tenths(rating), reviews),
  );
}
