import { isOff, isToPay, isUnderWay } from '../../../src/places/orders/states';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';
import { closePayment } from '../paying/kept-payments';
import { splitOf } from '../split/kept-splits';
import { ended } from './ending';
import type { KeptOrder } from './kept-order';
import { lostPlace, notOffered } from './orders';

/** Its business ends an order. Whoever has paid gets it back, friends who have paid a part as well. */
export function orderOff(town: Town, order: KeptOrder, why: string): void {
  // It has ended with another one a moment ago.
  if (isOff(order)) return;
  const isCooked = isUnderWay(order);
  closePayment(town, order.code, why);
  ended(town, order, Date.now(), why);
  if (order.food && isCooked) order.food.stage = 'declined';
}

/**
 * What was only reserved ends at once when it is no longer offered, and what a business has agreed to when somebody else has
 * taken it since its time to pay; friends pay for nothing that is gone.
 */
export const notOfferedTimes: Happening = {
  tend(town) {
    const [at, today] = [Date.now(), townDay()];
    const waiting = town.orders.filter(order => isToPay(order) && (order.date_for ?? today) >= today);
    for (const order of waiting) {
      const canBeLost = splitOf(town, order) || (order.agreed && order.held < at);
      const why = canBeLost ? lostPlace(town, order, at) : notOffered(town, order);
      if (why) orderOff(town, order, why);
    }
  },
};
