import { carries } from '../town/boats/may-go';
import type { CartLine } from './cart';
import { v42Person } from './prices/price';
import type { CatalogueItem } from './types';

/** Who comes, and how many fit: whoever sells, proposes, shares, moves or changes something asks these two. */

/** A line of the cart, an order, a ride or a wish, as far as it says who comes. */
export interface Coming extends Pick<CartLine, 'qty'>, Partial<Pick<CartLine, 'people' | 'kids' | 'seats'>> {
  /** The guests' own: they pay nothing, and take a seat and a life-jacket. */
  helpers?: number;
}

type Sold = Pick<CatalogueItem, 'cat' | 'unit' | 'k6'>;

/** Everybody who is there: those who pay or are named, children and helpers; never fewer than the seats that were picked. */
export function howManyCome(
  item: Sold,
  { qty, people = 1, kids = 0, helpers = 0, seats = [] }: Coming,
): number {
  const named = v42Person(item) && item.cat !== 'stay' ? qty : people;
  return Math.max(named + kids + helpers, seats.length);
}

type Room = Pick<CatalogueItem, 'cat' | 'guests' | 'maxPeople'>;

/** For how many there is room: the beds of a house, else the smaller of what the listing and its boat take; without end where neither says. */
export function howManyFit({ cat, guests, maxPeople }: Room, boat?: Parameters<typeof carries>[0]): number {
  if (cat === 'stay') return guests || Number.POSITIVE_INFINITY;
  return Math.min(maxPeople || Number.POSITIVE_INFINITY, (boat && carries(boat)) || Number.POSITIVE_INFINITY);
}
