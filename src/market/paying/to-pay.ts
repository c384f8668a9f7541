import { comesToGuest } from '../../places/orders/booking-note';
import { ordersWith } from '../../places/orders/my-orders';
import { isBought, isOff, unpaid } from '../../places/orders/states';
import { sumOf, type Terms, termsOf, termsOfDelivery } from '../../places/orders/terms';
import type { Split } from '../split/types';
import type { Order, OrderRequest } from '../types';
import { ONE, type OrderTry } from './try';

/** What is still to be paid for an order, and what becomes of one that was tried before. */

type Field = keyof OrderRequest;

const without = (body: OrderRequest, fields: Field[]): string =>
  JSON.stringify(
    Object.entries(body)
      .filter(([field, value]) => value !== undefined && value !== '' && !fields.includes(field as Field))
      .sort(),
  );

/**
 * Phone number and referral do not make it another order, nor its place in the cart, nor what was read of it: the payment
 * brings its own. What it holds stands in its note, too.
 */
const ANYWAY: Field[] = ['phone', 'ref', 'terms', 'facts', 'line', 'along'];
/** Nor do these make it another thing. */
const PAID_HOW: Field[] = [...ANYWAY, 'pay_now', 'reserve', 'use_points', 'voucher', 'round_up', 'to_pay'];

export const sameOrder = (a: OrderRequest, b: OrderRequest): boolean =>
  without(a, ANYWAY) === without(b, ANYWAY);
const sameThing = (a: OrderRequest, b: OrderRequest): boolean =>
  without(a, PAID_HOW) === without(b, PAID_HOW);

/** What is paid with an order: a package is paid at once. */
export const paidWith = (order: Order): Order[] => {
  const open = ordersWith(order.together ?? []).filter(unpaid);
  return open.length ? open : [order];
};

/** Who comes to the guest is paid once they know where. */
const lacksPlace = (order: Order): boolean => order.where?.at === 'asked' && comesToGuest(order);

/** One order of a package asks for the money of all; what is gone asks for none. */
export const asksForMoney = (order: Order): boolean =>
  unpaid(order) && !order.gone && !lacksPlace(order) && paidWith(order)[0]!.code === order.code;

/** What somebody agrees to who pays an order, with all that is paid together with it. */
export const termsToPay = (order: Order): Terms[] => [
  ...paidWith(order).map(termsOf),
  ...(order.brings === undefined ? [] : [termsOfDelivery(order.brings)]),
];

/** What is still asked for it: friends may have paid a part. */
export const toPay = (order: Order): number => sumOf(termsToPay(order));

/** The same for several orders, each counted once. */
export const termsLeft = (codes: string[]): Terms[] =>
  ordersWith(codes).filter(asksForMoney).flatMap(termsToPay);
export const leftToPay = (codes: string[]): number => sumOf(termsLeft(codes));

export const paidShares = ({ shares }: Split): number => shares.filter(({ paid }) => paid).length;

/**
 * What becomes of an order of the last try:
 * - "pay" it is what is wanted and waits for its money;
 * - "placed" nothing has to be paid for it now, so what it was ordered for is done;
 * - "cancel" something else is wanted by now, or nothing, or its place is gone;
 * - "forget" it never left the phone, or is over, or it is paid and another thing is booked now;
 * - "wait" it is wanted, and nobody knows whether it arrived;
 * - "leave" the same, but it is not wanted any more: it is asked about again next time.
 */
export type Fate = 'pay' | 'placed' | 'cancel' | 'forget' | 'wait' | 'leave';

/** `wanted` is what would be ordered now for the same line; none when the line is gone or not ticked. */
export function fate({ line, sent, order, body }: OrderTry, wanted?: OrderRequest): Fate {
  if (!order) return !sent ? 'forget' : wanted ? 'wait' : 'leave';
  if (isOff(order)) return 'forget';
  if (isBought(order)) return line === ONE && wanted && !sameThing(body, wanted) ? 'forget' : 'placed';
  if (!wanted || order.gone || !sameOrder(body, wanted)) return 'cancel';
  return unpaid(order) ? 'pay' : 'placed';
}
