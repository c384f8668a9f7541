import { isBought, isOpen, lastDay } from '../../../../src/places/orders/states';
import { add } from '../../../../src/shell/calendar/dates';
import { hiresOf, type KeptHire } from '../../../hire/records';
import { canCome, hoursOf } from '../../../hire/states';
import type { Happening } from '../../../store/happenings';
import type { Town } from '../../../store/town';
import { beginsAt } from '../begins';
import type { KeptOrder } from '../kept-order';
import { openOrders } from '../open-orders';

/**
 * Whoever or whatever was added to a listing, such as a guide for a sail, goes with one booking of it. Which one is looked for as
 * long as it is not settled itself; from then on it goes with that, whatever else its guest books or gives up.
 */

interface Added {
  /** The listing to which it was added: lunch for a sail, a cook for a house. */
  beside?: number;
  /** The booking of that listing, by its code. */
  goes_with?: string;
}

declare module '../kept-order' {
  interface KeptOrder extends Added {}
}

declare module '../../../hire/records' {
  interface KeptHire extends Added {}
}

interface Wanted extends Added {
  person: number;
  made: number;
  /** Its first and its last day, and when it begins, where that is known. */
  from: string;
  until: string;
  at?: number;
}

const ofOrder = (order: KeptOrder): Wanted => ({
  ...order,
  from: order.date_for ?? '',
  until: lastDay(order),
  at: order.time ? beginsAt(order) : undefined,
});

const ofHire = (hire: KeptHire): Wanted => ({
  ...hire,
  from: hire.date_from,
  until: add(hire.date_from, hire.days - 1),
  at: hoursOf(hire, [hire.date_from])[0]?.from,
});

/** The booking that is nearest to it by its hour, else the one that was ordered next to it. */
function itsBooking({ orders }: Town, { person, beside, from, until, at, made }: Wanted): string | undefined {
  const hoursApart = (one: KeptOrder): number => (at && one.time ? Math.abs(beginsAt(one) - at) : 0);
  const isIts = (one: KeptOrder): boolean =>
    one.person === person && one.item.id === beside && isOpen(one) && Boolean(one.date_for);
  return orders
    .filter(one => isIts(one) && one.date_for! <= until && lastDay(one) >= from)
    .sort(
      (one, other) =>
        hoursApart(one) - hoursApart(other) || Math.abs(one.made - made) - Math.abs(other.made - made),
    )[0]?.code;
}

export const goesWithTimes: Happening = {
  tend(town) {
    const look = (one: Added, isSettled: boolean, wanted: () => Wanted): void => {
      if (one.beside && !(one.goes_with && isSettled))
        one.goes_with = itsBooking(town, wanted()) ?? one.goes_with;
    };
    for (const order of openOrders(town)) look(order, isBought(order), () => ofOrder(order));
    for (const hire of hiresOf(town))
      if (canCome(hire)) look(hire, hire.status !== 'new', () => ofHire(hire));
  },
};
