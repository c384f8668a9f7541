import { SETTLED_BEFORE } from '../../../src/market/seats/settled';
import { isBought } from '../../../src/places/orders/states';
import { comingTo } from '../../../src/places/who-comes';
import { momentOf } from '../../../src/shell/calendar/dates';
import type { Listing, Town } from '../../store/town';
import { placesFor, type Wish } from './same-thing';
import { ordersOf } from './stock';

declare module '../orders/kept-order' {
  interface KeptOrder {
    /** The shared departure of which it is settled that it goes ahead. */
    goes?: string;
  }
}

/** What strangers share goes ahead with so many people: this long before its start it is settled, and stays so. */
const SETTLED = SETTLED_BEFORE * 3_600_000;

type Start = Pick<Wish, 'day' | 'time'>;

/** What has no hour may begin with its day. */
export const departureOf = ({ more }: Listing, { day, time }: Start): string =>
  `${day} ${time || more?.times?.[0] || '00:00'}`;

export const settledAt = (item: Listing, start: Start): number =>
  momentOf(departureOf(item, start)) - SETTLED;

/** Whether too few have paid for a shared departure, also with whoever wishes to join; `except` is their own order. */
export function tooFew(town: Town, item: Listing, wish: Wish, at: number, except?: string): boolean {
  const least = item.more?.shared_from;
  if (!least) return false;
  const departure = departureOf(item, wish);
  const others = ordersOf(town, item, at, except).filter(
    order =>
      isBought(order) && order.date_for && departureOf(item, { ...order, day: order.date_for }) === departure,
  );
  const people = [wish, ...others.map(comingTo)].reduce((sum, one) => sum + placesFor(item, one), 0);
  return people < least && !others.some(({ goes }) => goes === departure);
}
