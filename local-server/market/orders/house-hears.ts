import { isUnderWay } from '../../../src/places/orders/states';
import { nice } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { tellBusiness } from './order-notes';

declare module './kept-order' {
  interface KeptOrder {
    /** When the guests of a stay come by now, as its house was told: YYYY-MM-DD HH:MM. */
    comes_at?: string;
  }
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
