import { isAsked, isOpen, isUnderWay } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import { doer, doneBy } from '../../concerned/doer';
import { except, happened, isGuest } from '../../concerned/tell';
import { settled } from '../../concerned/took-place/words';
import type { Town } from '../../store/town';
import { BACK, STAY } from '../../store/waiting';
import { bringsOthers, feesBack } from '../delivery/kept-deliveries';
import type { KitchenOrder } from '../food/work';
import { settleRest } from '../packages/settled';
import { GOES_BACK } from '../paying/sent-back';
import { becomes, bookingIs, type Change } from './changes';
import type { KeptOrder } from './kept-order';
import { comesBack, credit, creditBack, giveBack, leftOf, wentBack } from './money-back';
import { tellBusiness } from './order-notes';

/** How an order ends: its money and points go back, and what was wanted for it ends with it. */

/** Nothing else calls an order off. All that leans on it hears so, unless its guest has booked the same anew. */
export function calledOff(
  town: Town,
  order: KeptOrder,
  at: number,
  by: Change['by'] | 'booked anew',
  status: 'cancelled' | 'refunded' = 'cancelled',
): void {
  Object.assign(order, { status, ended_at: at, off_by: doer(), answers: undefined });
  if (by !== 'booked anew') bookingIs(town, order, 'off', { by });
}

/** To a guest whose booking has ended. */
export const OFF = 'Your booking was cancelled';

/**
 * Ends an order, and tells everybody but whoever has done it. Money and points that were paid for it and for bringing it go
 * back, and those that it earned are gone (earned-points.ts).
 * Where no seller has ended it, `wished` is the percentage that goes back: by the rule of the business when its guest wishes
 * it, and all of it when it ends with something else. Without a `message` whoever calls this tells of it; `sellers` and `guest`
 * are what its business and its guest read in place of the usual words: a `message` that somebody has typed need not say that
 * it is off.
 */
export function ended(
  town: Town,
  order: KeptOrder,
  at: number,
  message: string | null = null,
  wished?: number,
  sellers?: string | { title: string; more?: string },
  guest?: string,
): void {
  const { pct, back, rest } = comesBack(town, order, wished);
  const wasSure = isUnderWay(order);
  const by =
    wished === undefined ? (wasSure || isAsked(order) ? 'seller' : 'nobody') : message ? 'nobody' : 'guest';
  const why = message ?? 'Cancelled';
  creditBack(town, order, at, pct);
  if (pct < 100) order.kept = leftOf(order) - back - rest + credit(order);
  if (wished !== undefined) settleRest(town, order, rest);
  giveBack(town, order, { amount: back, reason: why, by: doer() ?? 0, at });
  order.fee_back = (order.fee_back ?? 0) + feesBack(town, order) || undefined;
  const hadMoney = order.refunds !== undefined || order.fee_back !== undefined;
  calledOff(town, order, at, by, hadMoney && !order.due_back ? 'refunded' : 'cancelled');
  order.message = message;
  cashBack(town, order, pct);
  settled(town, 'order', order.code);
  if (order.food) extrasOff(town, order, at, by);
  if (!message) return;
  // Of friends who share it some may not have paid.
  const title = guest ?? (hadMoney && !order.shared ? GOES_BACK : OFF);
  const guests = { title, more: message, money: wentBack(order) };
  const provides = sellers ?? (hadMoney && pct === 100 ? BACK : STAY);
  const says = { guests, comes: OFF, sellers: provides, does: sellers ?? STAY, brings: STAY };
  const isOthers = bringsOthers(town, order);
  happened(town, ['order', order], 'off by seller', says, one => {
    if (one.as === 'brings' && isOthers) return false;
    return isGuest(one) || (wasSure ? except()(one) : 'knows');
  });
}

/** What went from hand to hand goes back the same way, by the same rule as the rest. */
export function cashBack(town: Town, order: KeptOrder, pct = 100): void {
  const cash_back = Math.round(((order.cash ?? 0) * pct) / 100);
  if (!cash_back) return;
  Object.assign(order, { cash_back, cash_back_at: Date.now() });
  tellBusiness(town, order, 'Give your guest their cash back', money0(cash_back));
}

const NO_TRIP = 'Do not cook this: your guest’s trip is off or on another day';
const NO_MEAL = 'Do not cook this: the meal that it was added to is off';

/** Calls food off that was ordered for another booking, or added to another meal. */
export function foodOff(town: Town, food: KitchenOrder, at: number, why: string, news = NO_TRIP): void {
  ended(town, food, at, why, undefined, news);
}

/** What was added to a meal does not come without it: nobody has called that off, so its kitchen hears it in any case. */
function extrasOff(town: Town, { code, item: { title } }: KeptOrder, at: number, by: Change['by']): void {
  for (const one of town.orders)
    if (one.food?.extra_of === code && isOpen(one))
      doneBy(undefined, () =>
        foodOff(town, one as KitchenOrder, at, becomes({ now: 'off', title, by }), NO_MEAL),
      );
}
