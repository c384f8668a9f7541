import { type OtherTrip, tripsChanged } from '../../market/trips/other-trips';
import { itemBySrv } from '../../places/catalogue/find';
import { townDay } from '../../shell/calendar/dates';
import { call } from '../../shell/operations-table';
import { peopleText } from '../../shell/parts/parts';
import { byText, friendsBooked } from '../booked';
import { partySize } from '../cost';
import { thePlan } from './plan';

/** What friends have booked of the plan that we share, among My trips: nobody looks for it, or pays for it, again. */
export function withFriends(trips: OtherTrip[]): OtherTrip[] {
  const plan = thePlan();
  if (!plan?.token) return trips;
  void import('./stored').then(({ planFriends }) => planFriends(tripsChanged));
  const theirs = Object.entries(friendsBooked()).flatMap(([key, booking]): OtherTrip[] => {
    const [srvId = '', day = ''] = key.split('@');
    const item = day ? itemBySrv(srvId) : undefined;
    if (!item) return [];
    return [
      {
        ...{ code: `friend-${key}`, day, at: booking.time, icon: '👥', title: item.name },
        ...{ tab: day < townDay() ? 1 : 0, status: byText(booking), lines: [peopleText(partySize(plan))] },
        action: call('k29More2', 'it', item.id),
      },
    ];
  });
  return [...trips, ...theirs];
}
