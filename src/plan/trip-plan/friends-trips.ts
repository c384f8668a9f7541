/*
 * Adds what friends have booked to the end of a list of trips. A booking noted under a shared
 * thing is matched with one of the guest's own sail picks, which gives it a day and a name, while
 * a friend's order brings its own listing. Both then go through one function that gives them the
 * shape of a trip.
 */
import { bookedFor } from '../../market/orders/order-row';
import type { OtherTrip } from '../../market/trips/other-trips';
import { lastDay } from '../../places/orders/states';
import { sharedCarts } from '../../places/sharing/shared-carts';
import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { byText, friendsBooked, friendsOrders } from '../booked';
import { dayPicks, nameOfPick } from '../my-days/picks';
import { party } from '../party';
import { thingOf } from './paid';
import { thePlan } from './plan';
import type { PlanBooking } from './types';

/** What friends have booked of the plan or the cart that we share, among My trips: nobody looks for it, or pays for it, again. */

type What = Pick<OtherTrip, 'icon' | 'title' | 'action'>;

function asTrip(key: string, order: PlanBooking & { cat?: string; date_for: string }, what: What): OtherTrip {
  // Without a head count the party on this device stands in; without an amount the row shows no
  // price.
  const { date_for: day, time, qty = 1, amount, people = party().people } = order;
  const to = lastDay(order);
  // A trip whose last day is today still has tab 0, and tab 1 from tomorrow.
  return {
    ...what,
    code: `friend-${key}`,
    day,
    to,
    at: time ?? undefined,
    when: bookedFor({ ...order, qty, people }),
    tab: to < townDay() ? 1 : 0,
    status: byText(order),
    lines: [amount !== undefined && money(amount)],
  };
}

export function withFriends(trips: OtherTrip[]): OtherTrip[] {
  if (!thePlan()?.token && !sharedCarts().length) return trips;
  // Nobody waits for this: the rows below are made of what is known already.
  void import('./stored').then(({ planFriends }) => planFriends());
  const sails = Object.entries(friendsBooked()).flatMap(([entry, booking]) => {
    // The entry `a#3` is compared as `a`; a booking without such a pick gets no row.
    const pick = dayPicks().find(({ k, kind }) => kind === 'sail' && k === thingOf(entry));
    return pick ? [{ entry, booking, pick }] : [];
  });
  return [
    ...trips,
    ...friendsOrders().map(({ key, listing: { id, name: title }, ...order }) =>
      asTrip(key, order, { icon: '👥', title, action: call('openDetail', id) }),
    ),
    ...sails.map(({ entry, booking, pick }) => {
      const about = {
        icon: '⛵',
        title: nameOfPick(pick),
        action: call('k23Open', String(pick.ref)),
      };
      return asTrip(entry, { ...booking, date_for: pick.d }, about);
    }),
  ];
}
