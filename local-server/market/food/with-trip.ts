import { tripFoodTime } from '../../../src/market/food/kitchen-hours';
import { isOpen, isUnderWay } from '../../../src/places/orders/states';
import { nice } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { tellBusiness, tellGuest } from '../orders/order-notes';
import { ended, listingOf } from '../orders/orders';
import { kitchenRefuses } from './kitchens';
import { cooksFrom } from './stages';
import type { KitchenOrder } from './work';

/** Food that was ordered for a trip goes with it: it is called off with it, and moved with it. */

const foodFor = (town: Town, { code }: KeptOrder): KitchenOrder[] =>
  town.orders.filter(
    (order): order is KitchenOrder =>
      order.food !== undefined &&
      order.food.trip === code &&
      order.food.stage !== 'declined' &&
      isOpen(order),
  );

function off(town: Town, food: KitchenOrder, at: number, why: string): void {
  // A kitchen knows only what is paid.
  const known = isUnderWay(food);
  ended(town, food, at, why);
  if (known) tellBusiness(town, food, 'Do not cook this: your guest’s trip is off or on another day');
}

export function foodOff(town: Town, trip: KeptOrder, at: number): void {
  for (const food of foodFor(town, trip)) off(town, food, at, `${trip.item.title} does not go`);
}

/** The kitchen cooks on the trip's new day, or the money goes back. */
export function foodMoves(town: Town, trip: KeptOrder): void {
  for (const order of foodFor(town, trip)) {
    const { food, qty, made, code } = order;
    const slot = tripFoodTime(trip.date_for!, trip.time);
    if (slot === food.slot) continue;
    const item = listingOf(town, order);
    const begun = food.stage !== 'new' && food.stage !== 'accepted';
    const wish = { qty, made, food: { slot } };
    if (!item || begun || kitchenRefuses(town, item, wish, Date.now(), code)) {
      off(town, order, Date.now(), `The kitchen cannot cook it for ${nice(trip.date_for!)}`);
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
