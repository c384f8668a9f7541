import { tripFoodTime } from '../../../src/market/food/kitchen-hours';
import { isUnderWay } from '../../../src/places/orders/states';
import { nice } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { foodOff, foodWith } from '../orders/ending';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import { tellBusiness, tellGuest } from '../orders/order-notes';
import { kitchenRefuses } from './kitchens';
import { cooksFrom } from './stages';

/** Food that was ordered for a trip goes with it: it is called off with it, and moved with it. */

/** The kitchen cooks on the trip's new day, or the money goes back. */
export function foodMoves(town: Town, trip: KeptOrder): void {
  for (const order of foodWith(town, trip)) {
    const { food, qty, made, code } = order;
    const slot = tripFoodTime(trip.date_for!, trip.time);
    if (slot === food.slot) continue;
    const item = listingOf(town, order);
    const begun = food.stage !== 'new' && food.stage !== 'accepted';
    const wish = { qty, made, food: { slot } };
    if (!item || begun || kitchenRefuses(town, item, wish, Date.now(), code)) {
      foodOff(town, order, Date.now(), `The kitchen cannot cook it for ${nice(trip.date_for!)}`);
      continue;
    }
    order.date_for = trip.date_for;
    food.slot = slot;
    if (food.stage === 'accepted' && order.answers) order.answers = Math.max(Date.now(), cooksFrom(food));
    if (!isUnderWay(order)) continue;
    tellGuest(town, order, 'Your food comes on the new day of your trip');
    tellBusiness(town, order, 'Your guest’s trip has moved: cook this for another day');
  }
}
