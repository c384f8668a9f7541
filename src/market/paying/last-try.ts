import { unpaid } from '../../places/orders/states';
import type { Answer } from '../../server/requests/answer';
import type { Order, OrderAnswer, Payment } from '../types';
import type { Outcome, Wish } from './pay';
import { ask, Stopped, send } from './send';
import { type Fate, fate } from './to-pay';
import { keepTry, ONE, type OrderTry, type Try } from './try';

/** What the last try left open is settled before anything new is sent. */

/** A tap on Pay at work. */
export interface Attempt {
  kept: Try;
  wish: Wish;
  out: Outcome;
  /** The payment of the last try went out again and has its answer now. */
  resent: boolean;
  /** Why lines of the cart could not be had, by their keys. */
  without: Record<string, string>;
}

/** The orders of the last try that belong to what is paid now: those of the cart, or the one thing beside it. */
const ours = ({ kept, wish: { items } }: Attempt): OrderTry[] =>
  items.length ? kept.orders.filter(({ line }) => (line === ONE) === (items[0]!.line === ONE)) : [];

function forget(kept: Try, entry: OrderTry): void {
  kept.orders = kept.orders.filter(other => other !== entry);
  keepTry(kept);
}

/** Sends an order and gives what the server said to it. */
export async function sendOrder(kept: Try, entry: OrderTry): Promise<Answer<OrderAnswer>> {
  const answer = await send<OrderAnswer>(kept, entry, 'orders', entry.body);
  if (answer.refused !== undefined) forget(kept, entry);
  Object.assign(entry, answer.got);
  keepTry(kept);
  return answer;
}

/** First, what may have arrived without an answer goes out again as it was. */
export async function sendAgain(attempt: Attempt): Promise<void> {
  const { kept, wish } = attempt;
  for (const entry of ours(attempt)) if (entry.sent && !entry.order) await sendOrder(kept, entry);
  const { payment } = kept;
  const concerned = [...ours(attempt).flatMap(({ order }) => order?.code ?? []), ...(wish.codes ?? [])];
  if (!payment?.sent || payment.answer || !payment.codes.some(code => concerned.includes(code))) return;
  const { got, refused } = await send<Payment>(kept, payment, payment.path, payment.body);
  payment.answer = got;
  attempt.resent = got !== undefined;
  if (refused !== undefined) kept.payment = undefined;
  keepTry(kept);
}

/** How an order stands now; one that the server does not know is over. */
async function current(kept: Try, order: Pick<Order, 'code'>): Promise<Order> {
  const { got, refused } = await ask<Order>(kept, 'GET', `orders/${order.code}`);
  if (!got && refused === undefined) throw new Stopped('no answer');
  return got ?? ({ ...order, status: 'cancelled' } as Order);
}

/** Then its orders are held against what is wanted now. */
export async function settle(attempt: Attempt): Promise<void> {
  const { kept, wish, out } = attempt;
  const entries = ours(attempt);
  const refresh = async (entry: OrderTry): Promise<void> => {
    if (entry.order) entry.order = await current(kept, entry.order);
  };
  await Promise.all(entries.map(refresh));
  for (const entry of entries) {
    const wanted = wish.items.find(({ line }) => line === entry.line);
    await SETTLE[fate(entry, wanted?.body)](attempt, entry, wanted?.name);
  }
  // Nothing of the last try goes on: this is another one.
  if (entries.length && !ours(attempt).length) kept.settled = undefined;
  const known = await Promise.all((wish.codes ?? []).map(code => current(kept, { code })));
  for (const order of known) {
    if (order.gone) out.refused.push([order.item.title, order.message ?? '']);
    else out[unpaid(order) ? 'payable' : 'placed'].push(order);
  }
}

type Settle = (attempt: Attempt, entry: OrderTry, name?: string) => void | Promise<void>;

const SETTLE: Record<Fate, Settle> = {
  pay() {},
  leave() {},
  forget: ({ kept }, entry) => forget(kept, entry),
  placed,
  wait() {
    throw new Stopped('no answer');
  },
  async cancel({ kept, out }, entry, name) {
    const { code, item, mark } = entry.order!;
    // One that was paid a moment ago stays.
    const { got, refused } = await ask(kept, 'POST', `orders/${code}/status`, { status: 'cancelled', mark });
    if (got) return forget(kept, entry);
    if (refused === undefined) throw new Stopped('no answer');
    // It has moved on meanwhile: the next tap finds out where to.
    out.refused.push([name ?? item.title, refused]);
  },
};

/** Nothing has to be paid for it now. */
export function placed({ kept, out }: Attempt, entry: OrderTry): void {
  out.placed.push(entry.order!);
  out.lines[entry.line] = entry.body.qty;
  forget(kept, entry);
}
