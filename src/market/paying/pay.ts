import { lookAtOrders } from '../../places/orders/my-orders';
import { isAsked, unpaid } from '../../places/orders/states';
import { asRead } from '../../places/orders/terms';
import { newKey } from '../../server/requests/outbox';
import { k29T } from '../../shell/text/words';
import { leaveCart, stayInCart } from '../cart/cart';
import type { Refusal } from '../checkout/types';
import { referral } from '../referral';
import type { Order, OrderRequest, Payment } from '../types';
import { type Attempt, placed, sendAgain, sendOrder, settle } from './last-try';
import { type Problem, Stopped, send } from './send';
import { fate } from './to-pay';
import { keepTry, ONE, readTry } from './try';
import type { PaymentRequest } from './ways';

/** What somebody wants to have and to pay when they tap Pay. */
export interface Wish {
  /** What is to be ordered, each for a line of the cart or, alone, for `ONE`; `needs` is the line without which it is of no use. */
  items: { line: string; name: string; body: OrderRequest; needs?: string }[];
  /** What was wanted with them and cannot be had: the end of the try names it, too. */
  without?: Refusal[];
  /** Orders that exist already and wait for their money. */
  codes?: string[];
  /** The sum that the button showed. */
  total?: number;
  /** Each friend pays a part later: it is ordered, and nobody is asked for money now. */
  friends?: boolean;
  /** How the money is asked for; a later way serves when the server refuses the one before. */
  ways?(payable: Order[]): PaymentRequest[];
}

export interface Outcome {
  /** Orders that wait for their money; the payment, if there is one, is for them. */
  payable: Order[];
  /** Orders for which nothing has to be paid now. */
  placed: Order[];
  /** Lines that are done with, and how many of each. */
  lines: Record<string, number>;
  refused: Refusal[];
  payment?: Payment;
  /** It stopped on its way; the next tap goes on from there. */
  problem?: Problem;
  /** What the server said to that, if it did. */
  said?: string;
}

/**
 * The one road by which anything is ordered and paid. It first settles what the last try left open, orders only what
 * is missing, and starts one payment. Gives nothing while another try is at work, also one in another page of the app.
 */
export const pay = (wish: Wish): Promise<Outcome | undefined> =>
  alone(async () => {
    const out: Outcome = { payable: [], placed: [], lines: {}, refused: [] };
    const attempt: Attempt = { kept: readTry(), wish, out, resent: false, without: {} };
    try {
      await sendAgain(attempt);
      await settle(attempt);
      await orderMissing(attempt);
      await startPayment(attempt);
      letGo(attempt);
    } catch (error) {
      if (!(error instanceof Stopped)) throw error;
      Object.assign(out, { problem: error.problem, said: error.said });
    }
    leaveCart(out.lines);
    stayInCart(attempt.without);
    nameEarlier(attempt);
    const { without = [] } = wish;
    out.refused.push(...without.filter(([name]) => !out.refused.some(([known]) => known === name)));
    void lookAtOrders();
    return out;
  });

/** What was sent or refused on an earlier tap belongs to the end of the same try. */
function nameEarlier({ kept, wish: { items }, out }: Attempt): void {
  if (!items.length || items[0]!.line === ONE) return;
  const { placed = [], refused = [] } = kept.settled ?? {};
  out.placed.unshift(...placed);
  out.refused.unshift(...refused.filter(([name]) => !items.some(item => item.name === name)));
  kept.settled = out.problem && { placed: out.placed, refused: out.refused };
  keepTry(kept);
}

let busy = false;

async function alone<T>(work: () => Promise<T>): Promise<T | undefined> {
  if (busy) return undefined;
  busy = true;
  try {
    if (!navigator.locks) return await work();
    const free = { ifAvailable: true };
    return await navigator.locks.request('qz-pay', free, lock => (lock ? work() : undefined));
  } finally {
    busy = false;
  }
}

/** All that is missing is written down before the first of it is sent, one after another. */
async function orderMissing(attempt: Attempt): Promise<void> {
  const { kept, wish, out } = attempt;
  const open = wish.items.filter(({ line }) => !(line in out.lines));
  for (const { line, body } of open)
    if (!kept.orders.some(entry => entry.line === line))
      kept.orders.push({ line, body: { ...body, ref: referral() }, key: newKey() });
  keepTry(kept);
  for (const { line, name, body, needs = '' } of open) {
    const why = attempt.without[needs];
    if (why) {
      out.refused.push([name, `${wish.items.find(one => one.line === needs)?.name}: ${why}`]);
      continue;
    }
    const entry = kept.orders.find(one => one.line === line)!;
    // One that could not be cancelled stands in the way of what replaces it.
    if (entry.order && fate(entry, body) === 'cancel') continue;
    const { refused, reason } = entry.order ? {} : await sendOrder(kept, entry);
    if (refused !== undefined) {
      // The cart shows what it is now before anything is asked for.
      if (reason === 'price' && line !== ONE) throw new Stopped('other total', refused);
      out.refused.push([name, refused, reason]);
      // A wrong gift code says nothing about the thing.
      if (reason !== 'code') attempt.without[line] = refused;
    } else if (!entry.order) throw new Stopped('no answer');
    else if (unpaid(entry.order) && !wish.friends) out.payable.push(entry.order);
    else placed(attempt, entry);
  }
}

const sum = (orders: Order[]): number => orders.reduce((total, { amount }) => total + amount, 0);
const codesOf = (orders: Order[]): string[] => orders.map(({ code }) => code);

async function startPayment(attempt: Attempt): Promise<void> {
  const { kept, wish, out, resent } = attempt;
  if (!out.payable.length) return resent ? paidMeanwhile(attempt) : undefined;
  const requests = out.placed.filter(isAsked);
  if (wish.total !== undefined && sum([...out.payable, ...requests]) !== wish.total)
    throw new Stopped('other total');
  const codes = codesOf(out.payable);
  const own = kept.orders.find(({ line, order }) => line === ONE && order && codes.includes(order.code));
  if (own?.payment) return started(attempt, { path: 'orders', body: own.body }, own.payment);
  for (const way of wish.ways?.(out.payable) ?? []) {
    const refused = await payBy(attempt, way);
    if (refused === undefined) return;
    out.refused.push([k29T('Payment'), refused, 'payment']);
  }
}

/** The payment whose answer was lost has already brought its money. */
function paidMeanwhile({ kept, out }: Attempt): void {
  const { codes, answer } = kept.payment!;
  out.payment = answer;
  out.payable = out.placed.filter(({ code }) => codes.includes(code));
  out.placed = out.placed.filter(({ code }) => !codes.includes(code));
}

type Sent = Pick<PaymentRequest, 'path' | 'body'>;

const samePayment = (a: Sent, b: Sent): boolean =>
  a.path === b.path && JSON.stringify(a.body) === JSON.stringify(b.body);

/** Starts a payment, or takes up the one that was started by this very request. Gives the reason when it is refused. */
async function payBy(attempt: Attempt, { path, terms, body }: PaymentRequest): Promise<string | undefined> {
  const way = { path, body: { ...body, ...(terms && asRead(...terms)) } };
  const { kept, out, resent } = attempt;
  const last = kept.payment && samePayment(kept.payment, way) ? kept.payment : undefined;
  if (last && resent) return void started(attempt, way, last.answer!);
  const entry = last && !last.answer ? last : { ...way, key: newKey(), codes: codesOf(out.payable) };
  kept.payment = entry;
  const { got, refused, reason } = await send<Payment>(kept, entry, way.path, way.body);
  if (got) return void started(attempt, way, got);
  if (refused === undefined) throw new Stopped('no answer');
  kept.payment = undefined;
  keepTry(kept);
  // No other way may ask for it either before the person has read what it is now.
  if (reason === 'price') throw new Stopped('other total', refused);
  return refused;
}

/** The payment is the server's business from here on; what remains is to follow it. */
function started({ kept, out }: Attempt, way: Sent, answer: Payment): void {
  const codes = codesOf(out.payable);
  const paidFor = kept.orders.filter(({ order }) => order && codes.includes(order.code));
  out.payment = answer;
  for (const { line, body } of paidFor) out.lines[line] = body.qty;
  kept.orders = kept.orders.filter(entry => !paidFor.includes(entry));
  kept.payment = answer.mode === 'mock' ? undefined : { ...way, key: '', codes, sent: true, answer };
  keepTry(kept);
}

/** What was booked beside the cart is shown now, and stands among the person's orders. */
function letGo({ kept }: Attempt): void {
  kept.orders = kept.orders.filter(({ line, order }) => line !== ONE || !order);
  keepTry(kept);
}
