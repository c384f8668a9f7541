import { isUnderWay } from '../../../../src/places/orders/states';
import { nice, townDay, townTime } from '../../../../src/shell/calendar/dates';
import { ridesOf } from '../../../boats/taxi/rides';
import type { Town } from '../../../store/town';
import { beginsAt } from '../begins';
import type { Change, Leans } from '../changes';
import { tellBusiness } from '../order-notes';
import { boatIn, type ForFlight, otherBoats } from './landing';

declare module '../kept-order' {
  interface KeptOrder {
    /** When the guests of a stay come by now, as its house was told: YYYY-MM-DD HH:MM; empty where nobody knows any more. */
    comes_at?: string;
  }
}

const dayOf = ({ planned }: ForFlight): string => townDay(0, planned);

/** The first of the boats that fetch them from their flight comes at another hour, or none does any more. */
function firstBoat(town: Town, { code, now, was }: Change): void {
  const boat = boatIn(town, { code });
  if (!boat) return;
  const { person, at } = boat;
  const day = dayOf(boat);
  const others = otherBoats(town, boat, one => one.person === person && dayOf(one) === day).map(
    one => one.at,
  );
  const since = now === 'off' ? others : [...others, at];
  const first = Math.min(...since);
  if (first !== Math.min(...others, was ? beginsAt(was) : at))
    houseHears(town, person, day, since.length ? townTime(first) : '');
}

export const houseOfGuest: Leans = {
  off(town, change, order) {
    const boat = order ?? ridesOf(town).find(({ code }) => code === change.code);
    // Of a storm the house hears by itself, and nobody has counted on a boat that was never paid.
    if (!boat?.kept_in && !(order && !order.paid_at)) firstBoat(town, change);
  },
  'at another time': firstBoat,
};

/** Somebody who was to come on a day comes at another hour, or nobody knows when: the house where they sleep hears it. */
export function houseHears(town: Town, person: number, date: string, comes_at: string): void {
  const stays = town.orders.filter(
    order => order.person === person && order.cat === 'stay' && order.date_for === date && isUnderWay(order),
  );
  for (const stay of stays) {
    if (stay.comes_at === comes_at) continue;
    stay.comes_at = comes_at;
    const [day = '', time] = comes_at.split(' ');
    if (comes_at) tellBusiness(town, stay, 'Your guest comes at another hour', `${nice(day)} ${time}`);
    else tellBusiness(town, stay, 'Ask your guest when they come: their boat is off');
  }
}
