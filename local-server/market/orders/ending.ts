import { isOpen, isUnderWay } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import type { Town } from '../../store/town';
import { feesBack } from '../delivery/kept-deliveries';
import type { KitchenOrder } from '../food/work';
import { settleRest } from '../packages/settled';
import type { KeptOrder } from './kept-order';
import { comesBack, credit, creditBack, giveBack, leftOf, sumsBack } from './money-back';
import { tellBusiness, tellGuest } from './order-notes';
import { addPoints } from './points';

/** How an order ends: its money and points go back, and what was wanted for it ends with it. */

/** Where the money of an order went when it ended; what went back in several steps is named step by step. */
export function wentBack(order: KeptOrder): string {
  if (order.shared) return 'Everybody got back what they paid';
  const { sums_back } = sumsBack(order, order.fee_back) ?? { sums_back: [0] };
  return `${sums_back.map(money0).join(' + ')} was refunded`;
}

/**
 * Ends an order. Money and points that were paid for it and for bringing it go back, and those that it earned are gone.
 * Where its guest has wished it, `wished` is the percentage that the rule of the business gives back.
 */
export function ended(
  town: Town,
  order: KeptOrder,
  at: number,
  message: string | null = null,
  wished?: number,
): void {
  const { pct, back, rest } = comesBack(town, order, wished);
  const why = message ?? 'Cancelled';
  creditBack(town, order, at, pct);
  if (pct < 100) order.kept = leftOf(order) - back - rest + credit(order);
  if (order.status === 'confirmed')
    addPoints(town, order.person, -(order.earned ?? 0), 'Cancelled', order.code, at);
  if (wished !== undefined) settleRest(town, order, rest);
  giveBack(town, order, { amount: back, reason: why, by: 0, at });
  order.fee_back = (order.fee_back ?? 0) + feesBack(town, order) || undefined;
  const hadMoney = order.refunds !== undefined || order.fee_back !== undefined;
  order.status = hadMoney ? 'refunded' : 'cancelled';
  order.message = hadMoney ? `${why} · ${wentBack(order)}` : message;
  delete order.answers;
  for (const food of foodWith(town, order)) foodOff(town, food, at, `${order.item.title} does not go`);
  if (message) tellGuest(town, order, hadMoney ? 'Money sent back' : 'Your booking was cancelled', message);
}

/** What was ordered from kitchens for a trip. */
export const foodWith = (town: Town, { code }: KeptOrder): KitchenOrder[] =>
  town.orders.filter(
    (order): order is KitchenOrder =>
      order.food !== undefined &&
      order.food.trip === code &&
      order.food.stage !== 'declined' &&
      isOpen(order),
  );

/** Calls such food off. */
export function foodOff(town: Town, food: KitchenOrder, at: number, why: string): void {
  // A kitchen knows only what is paid.
  const known = isUnderWay(food);
  ended(town, food, at, why);
  if (known) tellBusiness(town, food, 'Do not cook this: your guest’s trip is off or on another day');
}
