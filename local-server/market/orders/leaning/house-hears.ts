import { orderFacts } from '../../../../src/places/orders/booking-note';
import { isUnderWay } from '../../../../src/places/orders/states';
import { nice, townDay, townTime } from '../../../../src/shell/calendar/dates';
import { AIRPORT } from '../../../../src/town/boats/jetty-list';
import { type KeptRide, ridesOf } from '../../../boats/taxi/rides';
import type { Town } from '../../../store/town';
import { beginsAt } from '../begins';
import type { Change, Hears } from '../changes';
import type { KeptOrder } from '../kept-order';
import { tellBusiness } from '../order-notes';

declare module '../kept-order' {
  interface KeptOrder {
    /** When the guests of a stay come by now, as its house was told: YYYY-MM-DD HH:MM; empty where nobody knows any more. */
    comes_at?: string;
  }
}

/** The boat that fetches them from their flight comes at another hour, or not at all. */
export const houseOfGuest: Hears = {
  off(town, change, order) {
    const at = fetchedAt(town, change, order);
    const boat = order ?? landingWith(town, change);
    // Of a storm the house hears by itself, and nobody has counted on a boat that was never paid.
    if (!at || boat?.kept_in || (order && !order.paid_at)) return;
    houseHears(town, change.person, townDay(0, at), '');
  },
  'at another time'(town, change, order) {
    const at = fetchedAt(town, change, order);
    if (at && change.was?.date_for) houseHears(town, change.person, change.was.date_for, townTime(at));
  },
};

const landingWith = (town: Town, { code }: Change): KeptRide | undefined =>
  ridesOf(town).find(ride => ride.code === code && ride.from === AIRPORT);

/** When a boat fetches somebody who lands: one that was booked, or one that was asked for. */
export function fetchedAt(town: Town, change: Change, order?: KeptOrder): number | undefined {
  if (order) return order.cat === 'transport' && orderFacts(order).lands ? beginsAt(order) : undefined;
  const ride = landingWith(town, change);
  return ride && (ride.for_at ?? ride.made);
}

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
