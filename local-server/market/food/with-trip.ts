import { tripFoodTime } from '../../../src/market/food/kitchen-hours';
import { isOpen, isUnderWay } from '../../../src/places/orders/states';
import { momentOf, nice } from '../../../src/shell/calendar/dates';
import { happened } from '../../concerned/tell';
import type { Town } from '../../store/town';
import { whyNot } from '../booking/rooms';
import { deliveriesOf } from '../delivery/kept-deliveries';
import { foodOff } from '../orders/ending';
import { type KeptOrder, listingOf } from '../orders/kept-order';
import { cooksFrom } from './stages';
import type { KitchenOrder } from './work';

/** What was ordered for a trip moves with it; how it is called off with it: orders/leaning/where-to.ts. */

/** What a guest has ordered from kitchens for a trip. */
const foodWith = (town: Town, { code, person }: Pick<KeptOrder, 'code' | 'person'>): KitchenOrder[] =>
  town.orders.filter(
    (order): order is KitchenOrder =>
      order.food !== undefined &&
      order.food.trip === code &&
      order.person === person &&
      order.food.stage !== 'declined' &&
      isOpen(order),
  );

/** Somebody has taken it in hand in the kitchen. */
export const isBegun = ({ food }: Pick<KeptOrder, 'food'>): boolean =>
  food !== undefined && food.stage !== 'new' && food.stage !== 'accepted';

/** Shopping that is handed over there comes on the new day, too. */
function shoppingMoves(town: Town, { code, date_for, time }: KeptOrder): void {
  const when_at = tripFoodTime(date_for!, time);
  for (const delivery of deliveriesOf(town)) {
    if (delivery.trip !== code || !['awaiting_payment', 'packing'].includes(delivery.status)) continue;
    Object.assign(delivery, { when_at, by: momentOf(when_at), round: undefined });
    // What is packed leaves later; what is not is still to be packed.
    if (delivery.packed.length) delete delivery.due;
  }
}

/** The kitchen cooks on the trip's new day, or the money goes back. */
export function foodMoves(town: Town, trip: KeptOrder): void {
  shoppingMoves(town, trip);
  for (const order of foodWith(town, trip)) {
    const { food, qty, made, code } = order;
    const slot = tripFoodTime(trip.date_for!, trip.time);
    if (slot === food.slot) continue;
    const item = listingOf(town, order);
    const wish = { qty, made, food: { slot }, day: trip.date_for! };
    if (!item || isBegun(order) || whyNot(town, item, wish, Date.now(), code)) {
      foodOff(town, order, Date.now(), `The kitchen cannot cook it for ${nice(trip.date_for!)}`);
      continue;
    }
    food.slot = slot;
    [order.date_for, order.time] = slot.split(' ');
    if (food.stage === 'accepted' && order.answers) order.answers = Math.max(Date.now(), cooksFrom(food));
    if (!isUnderWay(order)) continue;
    const sellers = 'Your guest’s trip has moved: cook this for another day';
    const says = { guests: 'Your food comes on the new day of your trip', sellers, does: '', brings: '' };
    happened(town, ['order', order], 'moved', says);
  }
}
