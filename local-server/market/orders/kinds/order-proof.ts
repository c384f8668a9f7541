import {
  isBought,
  isOff,
  isShopping,
  isUnderWay,
  isWithSeller,
  lastDay,
} from '../../../../src/places/orders/states';
import { LATE, type Says } from '../../../../src/places/orders/took-place';
import { add, momentOf, townDay } from '../../../../src/shell/calendar/dates';
import type { Proof } from '../../../concerned/took-place/proof';
import { isUnsettled } from '../../../concerned/took-place/words';
import type { Town } from '../../../store/town';
import { BACK } from '../../../store/waiting';
import { deliveryWith, isForLater } from '../../delivery/kept-deliveries';
import { handOver } from '../../delivery/under-way';
import { errandHad } from '../../errands/errands';
import { errandWith } from '../../errands/kept-errands';
import { GOES_BACK } from '../../paying/sent-back';
import { cashBack, ended, OFF } from '../ending';
import { handedBy } from '../handing-over';
import { guestOf, isUnsure, type KeptOrder, wasHad } from '../kept-order';
import { byRule, canGoBack, cashFor, givePartBack } from '../money-back';
import { tellGuest, whichOrder } from '../order-notes';
import { done } from '../orders';
import { inVain, isMissing, isOverdue, isUnsaid } from './order-waits';

const NOT_HERE = 'Your guest did not come, and has not said otherwise';
const DID_NOT_COME = 'You did not come: by its rule nothing comes back';

/** When its guest is missing: half an hour after its time. Those of a house may come late at night. */
function missingFrom({ cat, date_for, time }: KeptOrder): number {
  const hour = cat !== 'stay' && time;
  return hour ? momentOf(`${date_for} ${hour}`) + LATE : momentOf(`${add(date_for!, 1)} 08:00`);
}

/** Nobody who has just paid is on the doorstep. */
const ON_THE_WAY = 3 * 3_600_000;

/** A bed is missed late in the evening; what else has no hour of its own should have begun by noon. */
function lateFrom({ cat, date_for, time, paid_at = 0 }: KeptOrder): number {
  const begins = cat === 'stay' ? '21:00' : time || '12:00';
  return Math.max(
    momentOf(`${date_for} ${begins}`) + LATE,
    time && cat !== 'stay' ? 0 : paid_at + ON_THE_WAY,
  );
}

/** Its business can say that nobody came, where its rule says what comes back then. */
const canMiss = (order: KeptOrder): boolean =>
  Boolean(order.date_for) &&
  isWithSeller(order) &&
  !order.food &&
  !isUnsure(order) &&
  byRule(order) !== undefined &&
  missingFrom(order) <= Date.now();

/** It should have taken place by now, or been handed over; nobody looks for it longer than a day after its end. */
function canLack(town: Town, order: KeptOrder): boolean {
  const { date_for, delivers, food, finished, status } = order;
  if (delivers || food) return isMissing(town, order);
  if (!isWithSeller(order) || isUnsure(order)) return false;
  if (date_for) return lateFrom(order) <= Date.now() && (status === 'paid' || lastDay(order) >= townDay(-1));
  return finished !== undefined || (handedBy(order) ?? Number.POSITIVE_INFINITY) <= Date.now();
}

/**
 * Things from the first minute, or from the day on which they are brought; errands from their hour; meals once they left or should
 * be there; and what has a day where its business gets no money before somebody says so.
 */
function canHave(town: Town, order: KeptOrder): boolean {
  if (!isUnderWay(order) || isUnsure(order)) return false;
  if (order.food) return order.food.stage === 'onway' || isOverdue(town, order);
  const errand = errandWith(town, order);
  if (errand) return errand.status === 'picked' || errand.pickup <= Date.now();
  const delivery = order.status === 'on_the_way' ? undefined : deliveryWith(town, order);
  return isShopping(order) ? !(delivery && isForLater(delivery)) : isUnsaid(order);
}

const guestMay = (town: Town, order: KeptOrder): Says[] => [
  ...(canHave(town, order) ? (['had'] as const) : []),
  ...(canLack(town, order) ? (['not had'] as const) : []),
];

/** Its guest has it: whatever of its way nobody has tapped is over, too. */
function had(town: Town, order: KeptOrder): void {
  const delivery = deliveryWith(town, order);
  if (order.food) order.food.stage = 'delivered';
  if (delivery) return handOver(town, delivery);
  const errand = errandWith(town, order);
  if (errand) return errandHad(town, errand);
  done(town, order);
}

/** Whether an order took place: what its guest and its business can say of it, and what becomes of the money then. */
export const orderProof: Proof<KeptOrder> = {
  may: (town, order, side) => (side === 'guest' ? guestMay(town, order) : canMiss(order) ? ['absent'] : []),
  had,
  missed(town, order, says) {
    if (says === 'absent' && isWithSeller(order))
      ended(town, order, Date.now(), DID_NOT_COME, byRule(order) ?? 100, NOT_HERE);
    return says === 'not had' && isBought(order) ? inVain(town, order, 'It did not take place') : '';
  },
  facts: (town, order) => ({
    title: whichOrder(order),
    amount: order.amount,
    status: order.status,
    receipt: order.receipt ?? null,
    client: guestOf(town, order),
    voucher_amt: order.gifted ?? 0,
    points_used: order.points ?? 0,
    donation: order.donation ?? 0,
    cash: order.cash,
    left: canGoBack(order),
  }),
  back(town, order, back) {
    const isAhead = isUnderWay(order) && (!wasHad(order) || isUnsettled(town, 'order', order.code));
    if (isAhead && back.amount === canGoBack(order)) {
      ended(town, order, back.at, back.reason, undefined, BACK, OFF);
      return true;
    }
    givePartBack(town, order, back);
    return false;
  },
  decided(town, order, isPaid) {
    if (isPaid) {
      // What has a day is over with it, unless it is brought.
      if (isUnderWay(order) && (!order.date_for || order.delivers || order.food)) had(town, order);
      return;
    }
    // All that was paid in the app is back by now.
    if (isOff(order)) return;
    if (isUnderWay(order)) ended(town, order, Date.now());
    else cashBack(town, order);
    if (order.cash) tellGuest(town, order, GOES_BACK, cashFor(order));
  },
};
