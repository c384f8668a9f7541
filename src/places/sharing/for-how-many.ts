import type { CartLine, Order } from '../../market/types';
import { isBed, isForEach } from '../prices/price';
import type { CatalogueItem } from '../types';

/** For how many a thing is bought: friends who share it may each pay for some of them. */

type Bought = Partial<Pick<CartLine & Order, 'qty' | 'people'>>;

/** People where each of them pays, else pieces; a house is there for everybody. Unknown where nobody has said. */
export function countOf(item: CatalogueItem, { qty, people }: Bought): number | undefined {
  if (isBed(item)) return people;
  return item.cat === 'stay' ? 1 : qty;
}

/** The same line for so many. */
export function forSoMany(line: CartLine, item: CatalogueItem, count: number): CartLine {
  if (isBed(item)) return { ...line, people: count };
  // The seats were those of another number.
  const { seats, ...rest } = line;
  return { ...rest, qty: count, ...(line.people && isForEach(item) && { people: count }) };
}
