import { bookedFor } from '../../market/orders/order-row';
import { type OtherTrip, tripsChanged } from '../../market/trips/other-trips';
import { itemBySrv } from '../../places/catalogue/find';
import { lastDay } from '../../places/orders/states';
import { sharedCarts } from '../../places/sharing/shared-carts';
import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import { byText, friendsBooked } from '../booked';
import { k29Picks } from '../my-days/picks';
import { party } from '../party';
import { thePlan } from './plan';
import type { PlanBooking } from './types';

/** What friends have booked of the plan or the cart that we share, among My trips: nobody looks for it, or pays for it, again. */

type Thing = Pick<OtherTrip, 'day' | 'title' | 'icon' | 'action'> & { cat?: string };

/** A listing on its day, or a shared sail that was picked. */
function thingOf(key: string): Thing | undefined {
  const pick = k29Picks().find(({ k, kind }) => k === key && kind === 'sail');
  if (pick) return { day: pick.d, title: pick.t, icon: '⛵', action: call('k23Open', String(pick.ref)) };
  const [srvId = '', day = ''] = key.split('@');
  const item = day ? itemBySrv(srvId) : undefined;
  return (
    item && { day, title: item.name, cat: item.cat, icon: '👥', action: call('k29More2', 'it', item.id) }
  );
}

function asTrip(key: string, booking: PlanBooking): OtherTrip[] {
  const thing = thingOf(key);
  if (!thing) return [];
  const { cat, ...its } = thing;
  const { time, qty = 1, amount } = booking;
  const people = booking.people ?? party().people;
  const order = { cat, date_for: its.day, time, qty, people };
  return [
    {
      ...its,
      ...{ code: `friend-${key}`, at: time ?? undefined, when: bookedFor(order) },
      ...{ tab: lastDay(order) < townDay() ? 1 : 0, status: byText(booking) },
      lines: [amount !== undefined && money(amount)],
    },
  ];
}

export function withFriends(trips: OtherTrip[]): OtherTrip[] {
  if (!thePlan()?.token && !sharedCarts().length) return trips;
  void import('./stored').then(({ planFriends }) => planFriends(tripsChanged));
  return [...trips, ...Object.entries(friendsBooked()).flatMap(([key, booking]) => asTrip(key, booking))];
}
