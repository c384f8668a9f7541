import { bookedFor } from '../../market/orders/order-row';
import { type OtherTrip, tripsChanged } from '../../market/trips/other-trips';
import { lastDay } from '../../places/orders/states';
import { sharedCarts } from '../../places/sharing/shared-carts';
import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { byText, friendsBooked, friendsOrders } from '../booked';
import { k29Picks } from '../my-days/picks';
import { party } from '../party';
import { thePlan } from './plan';
import type { PlanBooking } from './types';

/** What friends have booked of the plan or the cart that we share, among My trips: nobody looks for it, or pays for it, again. */

type What = Pick<OtherTrip, 'icon' | 'title' | 'action'>;

function asTrip(key: string, order: PlanBooking & { cat?: string; date_for: string }, what: What): OtherTrip {
  const { date_for: day, time, qty = 1, amount, people = party().people } = order;
  const to = lastDay(order);
  return {
    ...what,
    ...{ code: `friend-${key}`, day, to, at: time ?? undefined, when: bookedFor({ ...order, qty, people }) },
    ...{ tab: to < townDay() ? 1 : 0, status: byText(order) },
    lines: [amount !== undefined && money(amount)],
  };
}

export function withFriends(trips: OtherTrip[]): OtherTrip[] {
  if (!thePlan()?.token && !sharedCarts().length) return trips;
  void import('./stored').then(({ planFriends }) => planFriends(tripsChanged));
  const booked = friendsBooked();
  const sails = k29Picks().filter(({ k, kind }) => kind === 'sail' && booked[k]);
  return [
    ...trips,
    ...friendsOrders().map(({ key, listing: { id, name: title }, ...order }) =>
      asTrip(key, order, { icon: '👥', title, action: call('openDetail', id) }),
    ),
    ...sails.map(({ k, d, t: title, ref }) =>
      asTrip(k, { ...booked[k]!, date_for: d }, { icon: '⛵', title, action: call('k23Open', String(ref)) }),
    ),
  ];
}
