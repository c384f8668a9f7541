import { isBought, isOff, isOpen, lastDay } from '../../../../src/places/orders/states';
import { add } from '../../../../src/shell/calendar/dates';
import { SHORT_TEXT } from '../../../../src/shell/text/text';
import type { Fields } from '../../../asking/fields';
import { hiresOf, type KeptHire } from '../../../hire/records';
import { canCome, hoursOf } from '../../../hire/states';
import { payTogether } from '../../../plan/trip-plan/plans';
import type { Town } from '../../../store/town';
import { isOfferedWith } from '../../extras/extras';
import { beginsAt } from '../begins';
import { unheard } from '../changes';
import { type KeptOrder, listingOf } from '../kept-order';
import { openOrders } from '../open-orders';

/**
 * Whoever or whatever was added to something, such as a guide to a sail, goes with one booking of it: the one that its guest's
 * cart names, else the nearest. Which one is looked for as long as it is not settled itself. From then on it goes with that,
 * whatever else its guest books or gives up, and passes on only to what they book in its place.
 */

interface Added {
  /** The line of a cart with which it goes along. */
  along?: string;
  /** The listing to which it was added: lunch for a sail, a cook for a house. */
  beside?: number;
  /** The booking of that, by its code. */
  goes_with?: string;
}

declare module '../kept-order' {
  interface KeptOrder extends Added {}
}

declare module '../../../hire/records' {
  interface KeptHire extends Added {}
}

export const lineIn = (said: unknown): string | undefined =>
  typeof said === 'string' && said.length <= SHORT_TEXT ? said || undefined : undefined;

/** What a request says of it. Nobody is refused for that: what fits nothing says nothing. */
export const addedIn = ({ along, beside }: Fields): Added => ({
  along: lineIn(along),
  beside: typeof beside === 'number' ? beside : undefined,
});

/** The order of the line with which something goes along. Of a cart that friends share, any of them may have paid for that. */
export function ofLine(
  town: Town,
  { person, along }: Pick<KeptOrder, 'person' | 'along'>,
): KeptOrder | undefined {
  const orders = along ? town.orders.filter(({ line }) => line === along) : [];
  return (
    orders.findLast(one => one.person === person) ??
    orders.findLast(one => payTogether(town, person, one.person))
  );
}

interface Wanted extends Added {
  person: number;
  made: number;
  /** Its first and its last day, and when it begins, where that is known. */
  from: string;
  until: string;
  at?: number;
  /** It may go with this. */
  suits(booking: KeptOrder): boolean;
}

/** It is for one of their days, as it was before what nobody has heard yet. */
function isThen(town: Town, { from, until }: Wanted, order: KeptOrder): boolean {
  const before = { ...order, ...unheard(town, order)?.was };
  return Boolean(before.date_for) && before.date_for! <= until && lastDay(before) >= from;
}

/** What its seller lets down may be given back whole, so only what is offered with something belongs to it, and only on its day. */
function ofOrder(town: Town, order: KeptOrder): Wanted {
  const item = listingOf(town, order);
  return {
    ...order,
    from: order.date_for ?? '',
    until: lastDay(order),
    at: order.time ? beginsAt(order) : undefined,
    suits(booking) {
      const other = listingOf(town, booking);
      return isThen(town, this, booking) && Boolean(item && other && isOfferedWith(town, item, other));
    },
  };
}

const ofHire = (hire: KeptHire): Wanted => ({
  ...hire,
  from: hire.date_from,
  until: add(hire.date_from, hire.days - 1),
  at: hoursOf(hire, [hire.date_from])[0]?.from,
  suits: () => true,
});

/** Since when it does not take place, or is not paid for though that was tried: its guest may have booked another one since. */
function goneSince({ payments }: Town, order: KeptOrder): number | undefined {
  const { code, status, paid_at, ended_at } = order;
  if (!isOff(order) && status !== 'failed') return undefined;
  const tried = paid_at ? undefined : payments.findLast(({ orders }) => orders.includes(code));
  return tried?.at ?? ended_at;
}

/** It takes place, or did before what nobody has heard yet. */
const stood = (town: Town, order: KeptOrder): boolean =>
  (isOpen(order) && order.status !== 'failed') || unheard(town, order)?.now === 'off';

/** The booking of a listing that is nearest by its hour, else the one that was ordered next to it. */
function nearest(town: Town, wanted: Wanted, item?: number, since = 0): KeptOrder | undefined {
  const { person, at, made } = wanted;
  const hoursApart = (one: KeptOrder): number => (at && one.time ? Math.abs(beginsAt(one) - at) : 0);
  return town.orders
    .filter(one => one.person === person && one.item.id === item && one.made >= since)
    .filter(one => stood(town, one) && isThen(town, wanted, one))
    .map(one => ({ ...one, ...unheard(town, one)?.was }))
    .sort(
      (one, other) =>
        hoursApart(one) - hoursApart(other) || Math.abs(one.made - made) - Math.abs(other.made - made),
    )[0];
}

/** What it goes with from now on: `its` is what it has gone with so far, and `since` when that ended. */
function itsBooking(town: Town, wanted: Wanted, its?: KeptOrder, since?: number): KeptOrder | undefined {
  const named = ofLine(town, wanted);
  if (named && stood(town, named) && wanted.suits(named)) return named;
  // What was there before is for something else.
  if (its && since !== undefined) return nearest(town, wanted, its.item.id, since);
  if (its && named) return its;
  const near = nearest(town, wanted, wanted.beside);
  return near && wanted.suits(near) ? near : undefined;
}

/** Notes what everything goes with that was added to something, as all stood before what nobody has heard yet. */
export function settleAdded(town: Town): void {
  const look = (one: Added, isSettled: boolean, wanted: () => Wanted): void => {
    if (!one.along && !one.beside) return;
    const its = one.goes_with ? town.orders.find(({ code }) => code === one.goes_with) : undefined;
    const since = its && goneSince(town, its);
    if (its && isSettled && since === undefined) return;
    one.goes_with = itsBooking(town, wanted(), its, since)?.code ?? one.goes_with;
  };
  for (const order of openOrders(town)) look(order, isBought(order), () => ofOrder(town, order));
  for (const hire of hiresOf(town)) if (canCome(hire)) look(hire, hire.status !== 'new', () => ofHire(hire));
}
