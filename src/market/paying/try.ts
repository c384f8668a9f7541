import { comesToGuest } from '../../places/orders/booking-note';
import { ordersWith } from '../../places/orders/my-orders';
import { isBought, isOff, unpaid } from '../../places/orders/states';
import { sumOf, type Terms, termsOf, termsOfDelivery } from '../../places/orders/terms';
import { whose } from '../../server/account/person';
import { SENT_AGAIN } from '../../server/requests/write-life';
import { now } from '../../shell/clock';
import { heldJson } from '../../shell/storage/stored';
import type { Done, Refusal } from '../checkout/types';
import type { Split } from '../split/types';
import type { Order, OrderRequest, Payment } from '../types';

/**
 * One try to pay, as the phone keeps it: written down before its first request leaves, and kept until its money has
 * come or failed. A request whose answer was lost goes out again exactly as it was, so it can never count twice.
 */
export interface Try {
  /** Whose it is, also when their sign-in ends on the way. */
  who?: number;
  orders: OrderTry[];
  payment?: PaymentTry;
  /** What earlier taps have settled: the last screen names it too. */
  settled?: { placed: Order[]; refused: Refusal[] };
}

export interface OrderTry {
  /** What it is ordered for: the key of a line of the cart, or `ONE`. */
  line: string;
  body: OrderRequest;
  key: string;
  /** It may have reached the server. */
  sent?: boolean;
  /** When it was sent first. */
  at?: number;
  order?: Order;
  /** The payment that came with the order. */
  payment?: Payment | null;
}

interface PaymentTry {
  path: string;
  body: object;
  key: string;
  /** The orders that it pays. */
  codes: string[];
  sent?: boolean;
  at?: number;
  answer?: Payment;
  /** What the screen says about it, to say it again after a reload. */
  done?: Done;
}

/** Stands for the line of something that is booked on its own, beside the cart. */
export const ONE = 'one';

const NONE: Try = { orders: [] };
const LIKE = { orders: [{ line: '', body: {}, key: '' }] };

/** Each person who signs in on this phone has a try of their own. */
const place = (who = whose()) => heldJson<Try>(`qz-try:${who ?? ''}`, NONE, LIKE);

/** Its server still knows what it answered; later nobody may send it again. */
const isKnown = ({ at = now() }: { at?: number }): boolean => now() - at < SENT_AGAIN;

export function readTry(): Try {
  const kept = place().get();
  const { orders, payment } = kept;
  return {
    ...kept,
    who: whose(),
    orders: orders.filter(entry => entry.order || isKnown(entry)),
    payment: payment && (payment.answer || isKnown(payment)) ? payment : undefined,
  };
}

export function keepTry(kept: Try): void {
  const own = place(kept.who);
  if (!kept.orders.length && !kept.payment) own.remove();
  else own.set(kept);
}

export const forgetTry = (): void => place().remove();

/** A card pays one order after the other: these are paid in turn, and one that is refused can be tried again. */
export const inTurn = (payment: PaymentTry | undefined): Done | undefined => {
  const done = payment?.done;
  return done?.card && (done.again?.codes.length ?? 0) > 1 ? done : undefined;
};

/**
 * The payment with this code is over: nothing of it has to be followed after a reload. Those that are paid in turn are
 * over together, `all` of them.
 */
export function settled(code?: string, all = false): void {
  const kept = readTry();
  if (!kept.payment?.answer || kept.payment.answer.code !== code) return;
  if (inTurn(kept.payment) && !all) return;
  kept.payment = undefined;
  keepTry(kept);
}

/** Something of the try has left the phone, and it is not over. */
export const begun = (kept: Try): boolean => kept.orders.some(({ sent }) => sent) || unanswered(kept);

/** Requests of the last try may have arrived without an answer. */
const unanswered = ({ orders, payment }: Try): boolean =>
  orders.some(({ sent, order }) => sent && !order) || Boolean(payment?.sent && !payment.answer);

/** The same, of what was asked for in the cart: its next tap on Pay asks again. */
export const cartUnanswered = ({ orders, payment }: Try): boolean => {
  const ours = orders.filter(({ line }) => line !== ONE);
  const pays = ours.some(({ order }) => order && payment?.codes.includes(order.code));
  return unanswered({ orders: ours, payment: pays ? payment : undefined });
};

type Field = keyof OrderRequest;

const without = (body: OrderRequest, fields: Field[]): string =>
  JSON.stringify(
    Object.entries(body)
      .filter(([field, value]) => value !== undefined && value !== '' && !fields.includes(field as Field))
      .sort(),
  );

/**
 * Phone number and referral do not make it another order, nor what was read of it: the payment brings its own. What it
 * holds stands in its note, too.
 */
const ANYWAY: Field[] = ['phone', 'ref', 'terms', 'facts'];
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
