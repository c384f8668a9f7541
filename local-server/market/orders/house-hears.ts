import { orderFacts } from '../../../src/places/orders/booking-note';
import { isUnderWay } from '../../../src/places/orders/states';
import { nice, townTime } from '../../../src/shell/calendar/dates';
import { AIRPORT } from '../../../src/town/boats/jetty-list';
import { ridesOf } from '../../boats/taxi/rides';
import type { Town } from '../../store/town';
import { beginsAt } from './begins';
import type { Change, Hears } from './changes';
import type { KeptOrder } from './kept-order';
import { tellBusiness } from './order-notes';

declare module './kept-order' {
  interface KeptOrder {
    /** When the guests of a stay come by now, as its house was told: YYYY-MM-DD HH:MM. */
    comes_at?: string;
  }
}

/** The boat that fetches them from their flight comes at another hour. */
export const houseOfGuest: Hears = {
  'at another time'(town, change, order) {
    const at = fetchedAt(town, change, order);
    if (at && change.was?.date_for) houseHears(town, change.person, change.was.date_for, townTime(at));
  },
};

/** When a boat fetches somebody who lands: one that was booked, or one that was asked for. */
export function fetchedAt(town: Town, { code }: Change, order?: KeptOrder): number | undefined {
  if (order) return order.cat === 'transport' && orderFacts(order).lands ? beginsAt(order) : undefined;
  return ridesOf(town).find(ride => ride.code === code && ride.from === AIRPORT)?.for_at;
}

/** Somebody who was to come on a day comes at another hour: the house where they sleep hears it, and opens. */
export function houseHears(town: Town, person: number, date: string, comes_at: string): void {
  const stays = town.orders.filter(
    order => order.person === person && order.cat === 'stay' && order.date_for === date && isUnderWay(order),
  );
  for (const stay of stays) {
    if (stay.comes_at === comes_at) continue;
    stay.comes_at = comes_at;
    const [day = '', time] = comes_at.split(' ');
    tellBusiness(town, stay, 'Your guest comes at another hour', `${nice(day)} ${time}`);
  }
}
