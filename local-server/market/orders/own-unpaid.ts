import { unpaid } from '../../../src/places/orders/states';
import { hash } from '../../accounts/accounts';
import type { Fields } from '../../asking/fields';
import type { Listing, Town } from '../../store/town';
import { byHour, type Wish } from '../booking/same-thing';
import { openPayment } from '../paying/kept-payments';
import { splitOf } from '../split/kept-splits';
import { ended } from './ending';
import type { KeptOrder } from './kept-order';
import { lostPlace } from './orders';

/** What somebody has ordered and not paid never stands in their own way. */

declare module './kept-order' {
  interface KeptOrder {
    /** What its guest has sent for it, hashed. */
    wish?: string;
  }
}

/** No part of what is wished for: the sum, all that was read beside it, the phone and the way by which it came. */
const BESIDE = ['shown', 'to_pay', 'terms', 'phone', 'pay_now', 'ref', 'asks', 'line', 'along'];

export const wishSent = (sent: Fields): string =>
  hash(
    JSON.stringify(
      Object.entries(sent)
        .filter(([name]) => !BESIDE.includes(name))
        .sort(),
    ),
  );

/**
 * The orders of this very wish for which a phone is being asked to pay. Whoever sends it from a second phone as well goes
 * on with them, and pays once.
 */
export const beingPaid = (town: Town, person: number, wish: string): KeptOrder[] =>
  town.orders.filter(
    order =>
      order.person === person &&
      order.wish === wish &&
      unpaid(order) &&
      openPayment(town, order.code) !== undefined,
  );

/** The town without these orders of a person: the very same, with all that is known of it, where they have none. */
function without(town: Town, person: number, isLeftOut: (order: KeptOrder) => boolean): Town {
  const orders = town.orders.filter(order => !(person && order.person === person && isLeftOut(order)));
  return orders.length === town.orders.length ? town : { ...town, orders };
}

/** The town as they find it who book again. */
export const besideOwn = (town: Town, person = 0): Town => without(town, person, unpaid);

/** The same, where what they have that day at another hour, or by another name, is something else: a ride of the same boat, a beard with the haircut. */
export function besideThis(town: Town, person: number, item: Listing, { day, time }: Wish): Town {
  const isOther = (order: KeptOrder): boolean =>
    byHour(item) &&
    order.date_for === day &&
    (order.item.id !== item.id || (Boolean(order.time && time) && order.time !== time));
  return without(town, person, order => unpaid(order) && !isOther(order));
}

/** Its payment was tried and is over: whatever they book instead takes its place. */
const makesWay = (town: Town, order: KeptOrder): boolean =>
  unpaid(order) &&
  !splitOf(town, order) &&
  !openPayment(town, order.code) &&
  town.payments.some(({ orders }) => orders.includes(order.code));

export const besideTried = (town: Town, person: number): Town =>
  without(town, person, order => makesWay(town, order));

/** Ends what somebody has not paid, as far as their new order needs its place. */
export function makeWay(town: Town, order: KeptOrder, at: number): void {
  const tried = town.orders.filter(({ person }) => person && person === order.person);
  for (const other of tried)
    if (makesWay(town, other) && lostPlace(town, order, at))
      ended(town, other, at, 'You have booked it anew');
}
