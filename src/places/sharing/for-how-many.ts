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

/** The same line for so many; children and helpers come once, with friends who have booked for them or here. */
export function forSoMany(
  line: CartLine,
  item: CatalogueItem,
  count: number,
  withThem: CartLine['withThem'] = {},
): CartLine {
  if (isBed(item)) return { ...line, people: count };
  // The seats were those of another number.
  const { seats, ...rest } = line;
  for (const who of ['kids', 'helpers'] as const) {
    const all = (line[who] ?? 0) + (line.withThem?.[who] ?? 0);
    if (all) Object.assign(rest, { [who]: Math.max(0, all - (withThem[who] ?? 0)) || undefined, withThem });
  }
  return { ...rest, qty: count, ...(line.people && isForEach(item) && { people: count }) };
}
