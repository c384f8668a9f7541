import { k29T } from '../shell/text/words';
import { carries } from '../town/boats/fares';
import type { CartLine } from './cart';
import { type Held, orderFacts } from './orders/booking-note';
import { isForEach } from './prices/price';
import type { CatalogueItem } from './types';

/** Who comes, and how many fit: whoever sells, proposes, shares, moves or changes something asks these two. */

/** A line of the cart, an order, a ride or a wish, as far as it says who comes. */
export interface Coming
  extends Pick<CartLine, 'qty'>,
    Partial<Pick<CartLine, 'people' | 'kids' | 'helpers' | 'seats'>> {}

/** Who comes to what was booked. */
export function comingTo({ qty, seats, ...order }: Held & Pick<Coming, 'qty' | 'seats'>): Coming {
  const { people, kids, helpers } = orderFacts(order);
  return { qty, people, kids, helpers, seats };
}

type Sold = Pick<CatalogueItem, 'cat' | 'unit' | 'k6'> &
  Partial<Pick<CatalogueItem, 'price' | 'maxPeople' | 'boat' | 'cat0'>>;

/** Everybody who is there: those who pay or are named, children and helpers; never fewer than the seats that were picked. */
export function howManyCome(
  item: Sold,
  { qty, people = 1, kids = 0, helpers = 0, seats = [] }: Coming,
): number {
  const named = isForEach(item) && item.cat !== 'stay' ? qty : people;
  return Math.max(named + kids + helpers, seats.length);
}

type Room = Pick<CatalogueItem, 'cat' | 'guests' | 'maxPeople'>;

/** For how many there is room: the beds of a house, else the smaller of what the listing and its boat take; without end where neither says. */
export function howManyFit({ cat, guests, maxPeople }: Room, boat?: Parameters<typeof carries>[0]): number {
  if (cat === 'stay') return guests || Number.POSITIVE_INFINITY;
  return Math.min(maxPeople || Number.POSITIVE_INFINITY, (boat && carries(boat)) || Number.POSITIVE_INFINITY);
}

/** How many sleep in each of some rooms, as far as they have beds; where there is one, it is everybody. */
export function inRooms(rooms: readonly Room[], people: number): number[] {
  let left = people;
  return rooms.map((room, i) => {
    if (rooms.length === 1) return left;
    const others = rooms.length - 1 - i;
    const here = Math.max(1, Math.min(room.guests ?? left, left - others));
    left -= here;
    return here;
  });
}

/** For how many there is room, where more come than that; nothing while all fit. */
export function tooFewFor(
  item: Sold & Room,
  coming: Coming,
  boat?: Parameters<typeof howManyFit>[1],
): number | undefined {
  const fit = howManyFit(item, boat);
  return howManyCome(item, coming) > fit ? fit : undefined;
}

/** Why a thing does not do for all who come, and what to do instead; empty when it does. */
export function whyTooFew(item: Sold & Room, coming: Coming, fit = tooFewFor(item, coming)): string {
  if (fit === undefined) return '';
  const [people, isBoat] = [howManyCome(item, coming), item.boat || (item.cat0 ?? item.cat) === 'transport'];
  if (item.cat === 'stay')
    return k29T(
      'You are {1}, and there are beds for {2}: take another room as well, or a larger house.',
      people,
      fit,
    );
  return isBoat
    ? k29T(
        'You are {1}, and this boat takes {2}: take a larger one, or book another boat beside it.',
        people,
        fit,
      )
    : k29T('You are {1}, and {2} go together: come in {3} groups.', people, fit, Math.ceil(people / fit));
}

/** So much of it, as the town is asked for it: nights of a stay, a place for each where each has one, else so many of the thing. */
export const placesOf = (item: Sold, coming: Coming): number =>
  item.cat !== 'stay' && isForEach(item) ? howManyCome(item, coming) : coming.qty;
