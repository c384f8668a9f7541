import { k29T } from '../../shell/text/words';
import type { Word } from '../../words';
import type { CatalogueItem } from '../types';
import { countedBy } from './price';

/** What a number of something stands for, where it is neither people nor pieces: how it is asked, and so many of it. */
const COUNTED = {
  hour: { asks: 'Hours|how many', many: '{1} [hour|hours]' },
  day: { asks: 'Days', many: '{1} [day|days]' },
  month: { asks: 'Months', many: '{1} [month|months]' },
} satisfies Record<string, { asks: Word; many: Word }>;

/** Empty for people and pieces. An order keeps it: its listing may be priced for something else by then. */
export type Counts = keyof typeof COUNTED | '';

/** Nights of a house are counted by themselves. */
export function countsOf(listing: Pick<CatalogueItem, 'cat' | 'unit'>): Counts {
  const unit = countedBy(listing);
  return listing.cat !== 'stay' && Object.hasOwn(COUNTED, unit) ? (unit as Counts) : '';
}

/** What stands beside the number where it is chosen. */
export function askedBy(listing: Parameters<typeof countsOf>[0]): Word {
  const counts = countsOf(listing);
  return counts ? COUNTED[counts].asks : countedBy(listing) === 'boat' ? 'Boats' : 'How many';
}

/** "3 hours"; empty for what is counted by people or pieces. A newer town may count what no table here knows. */
export const countedText = ({ counts, qty }: { counts?: Counts; qty: number }): string =>
  counts && COUNTED[counts] ? k29T(COUNTED[counts].many, qty) : '';
