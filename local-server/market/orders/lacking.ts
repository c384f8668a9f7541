import type { Order } from '../../../src/market/types';
import { isWithSeller } from '../../../src/places/orders/states';
import { untilWhen } from '../../../src/shell/calendar/deadline';
import { joined } from '../../../src/shell/text/text';
import type { KeptBoat } from '../../boats/kept-boats';
import { happened } from '../../concerned/tell';
import type { Happening } from '../../store/happenings';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { beginsAt, startsAt } from './begins';
import { bookingIs } from './changes';
import { isUnsure, type KeptOrder } from './kept-order';
import { openOrders } from './open-orders';

/**
 * A paid booking needs its boat, and a business that works. Whoever takes one of them away, and by which road, its guest and
 * its business read so; and when it does not come back in time, the booking ends with the money: order-waits.ts.
 */

type Lack = NonNullable<KeptOrder['lacks']>;

export const LACKS: Record<Lack['what'], string> = {
  boat: 'Its boat may not sail now',
  business: 'Its business is closed for now',
};

/** The boat that makes a trip; null when it is gone, and nothing where none is needed. */
function boatFor({ items, boats }: Town, { item }: KeptOrder): KeptBoat | null | undefined {
  const id = withId(items, item.id)?.boat_id;
  return id ? (withId(boats, id) ?? null) : undefined;
}

export function lackOf(town: Town, order: KeptOrder): Lack['what'] | undefined {
  const business = withId(town.businesses, order.business);
  if (business?.stopped) return 'business';
  const boat = boatFor(town, order);
  return boat === null || boat?.status === 'suspended' || boat?.status === 'pending' ? 'boat' : undefined;
}

/** Its owner has paused its boat, and means to sail by then. */
export const boatRests = (town: Town, order: KeptOrder): boolean =>
  Boolean(order.date_for) && boatFor(town, order)?.status === 'resting';

const DAY = 86_400_000;

/** A boat that rests has to work again half a day before: else it is too late to find another one. */
export const sailsBy = (order: Pick<KeptOrder, 'date_for' | 'time'>): number => beginsAt(order) - DAY / 2;

/** The guest has as much time again to find something else. */
export function lacksUntil(order: KeptOrder, { since }: Lack): number {
  const starts = startsAt(order) ?? Number.POSITIVE_INFINITY;
  return since + Math.min(DAY, (starts - since) / 2);
}

/** Why its guest chooses another day or the money. */
export const whyNotThen = ({ not_then }: Pick<KeptOrder, 'not_then'>): string =>
  not_then ? 'Not possible on that day' : 'Too windy';

const toldOf = (order: KeptOrder, lack: Lack): string =>
  joined(LACKS[lack.what], 'It goes ahead, or your money goes back', untilWhen(lacksUntil(order, lack)));

/** To whoever cooks, brings or comes for a booking that is not sure. */
export const WAIT = 'Wait: what this goes with may not take place';

/** What a guest reads in place of "Confirmed" while nobody knows whether it takes place. */
export function unsureOf(order: KeptOrder): Pick<Order, 'unsure' | 'message'> | undefined {
  const { lacks } = order;
  if (!isUnsure(order)) return undefined;
  if (lacks) return { unsure: 'waits', message: toldOf(order, lacks) };
  return {
    unsure: order.not_then ? 'choose' : 'windy',
    message: joined(whyNotThen(order), 'Choose another day or your money', untilWhen(beginsAt(order))),
  };
}

/** To whoever comes, and to whoever has to be there. */
function says(
  town: Town,
  order: KeptOrder,
  [guests, sellers]: readonly [string, string],
  more?: string,
): void {
  const said = { guests: { title: guests, more }, sellers: { title: sellers, more } };
  happened(town, ['order', order], 'moved', said);
}

export const lackingTimes: Happening = {
  tend(town) {
    const now = Date.now();
    for (const order of openOrders(town)) {
      // What has begun is had, or told of by those who are there.
      if (!isWithSeller(order) || (startsAt(order) ?? now + 1) <= now) continue;
      // Its guest chooses another day or the money already.
      if (order.blown_off && !order.lacks) continue;
      const what = lackOf(town, order);
      if (what === order.lacks?.what) continue;
      if (what) {
        const isKnown = isUnsure(order);
        const lack: Lack = { what, since: order.lacks?.since ?? now };
        order.lacks = lack;
        const titles = ['Your booking is not sure any more', 'This booking is not sure any more'] as const;
        says(town, order, titles, toldOf(order, lack));
        if (!isKnown) bookingIs(town, order, 'unsure', { by: 'seller' });
      } else {
        delete order.lacks;
        says(town, order, ['Your booking goes ahead', 'This booking goes ahead']);
        if (!isUnsure(order)) bookingIs(town, order, 'sure');
      }
    }
  },
};
