import { whose } from '../../server/account/person';
import { SENT_AGAIN } from '../../server/requests/write-life';
import { now } from '../../shell/clock';
import { heldJson } from '../../shell/storage/stored';
import type { Done, Refusal } from '../checkout/types';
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

/** The town may ask for the money together with what it has ordered itself, such as an extra dish: this is followed, too. */
export function keepPayment({ code }: Order, answer: Payment): void {
  const kept = readTry();
  if (kept.payment?.codes.includes(code) || unanswered(kept)) return;
  keepTry({ ...kept, payment: { path: '', body: {}, key: '', codes: [code], sent: true, answer } });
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
