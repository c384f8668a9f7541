import { newKey } from '../server/outbox';
import { ask, type Problem, Stopped, send } from './send';
import { type Fate, fate, keepTry, ONE, type OrderTry, readTry, type Try, unpaid } from './try';
import type { Order, OrderAnswer, OrderRequest, Payment } from './types';

/** What somebody wants to have and to pay when they tap Pay. */
export interface Wish {
  /** What is to be ordered, each for a line of the cart or, alone, for `ONE`. */
  items: { line: string; name: string; body: OrderRequest }[];
  /** Orders that exist already and wait for their money. */
  codes?: string[];
  /** The sum that the button showed. */
  total?: number;
  /** How the money is asked for; a later way serves when the server refuses the one before. */
  ways?(payable: Order[]): PaymentRequest[];
}

export interface PaymentRequest {
  path: string;
  body: object;
}

export interface Outcome {
  /** Orders that wait for their money; the payment, if there is one, is for them. */
  payable: Order[];
  /** Orders for which nothing has to be paid now. */
  placed: Order[];
  /** Lines that are done with. */
  lines: string[];
  refused: [name: string, reason: string][];
  payment?: Payment;
  /** It stopped on its way; the next tap goes on from there. */
  problem?: Problem;
}

/**
 * The one road by which anything is ordered and paid. It first settles what the last try left open, orders only what
 * is missing, and starts one payment. Gives nothing while another try is at work, also one in another page of the app.
 */
export function pay(wish: Wish): Promise<Outcome | undefined> {
  return alone(async () => {
    const kept = readTry();
    const out: Outcome = { payable: [], placed: [], lines: [], refused: [] };
    try {
      const resent = await sendAgain(kept, wish);
      await settle(kept, wish, out);
      await orderMissing(kept, wish, out);
      await startPayment(kept, wish, out, resent);
      letGo(kept);
    } catch (error) {
      if (!(error instanceof Stopped)) throw error;
      out.problem = error.problem;
    }
    return out;
  });
}

/** What was booked beside the cart is shown now, and stands among the person's orders. */
function letGo(kept: Try): void {
  kept.orders = kept.orders.filter(({ line, order }) => line !== ONE || !order);
  keepTry(kept);
}

let busy = false;

async function alone<T>(work: () => Promise<T>): Promise<T | undefined> {
  if (busy) return undefined;
  busy = true;
  try {
    if (!navigator.locks) return await work();
    return await navigator.locks.request('qz-pay', { ifAvailable: true }, lock => (lock ? work() : undefined));
  } finally {
    busy = false;
  }
}

/** The orders of the last try that belong to what is paid now: those of the cart, or the one thing beside it. */
const ours = ({ orders }: Try, { items }: Wish): OrderTry[] =>
  items.length ? orders.filter(({ line }) => (line === ONE) === (items[0]!.line === ONE)) : [];

const codesOf = (entries: OrderTry[]): string[] => entries.flatMap(({ order }) => order?.code ?? []);

function forget(kept: Try, entry: OrderTry): void {
  kept.orders = kept.orders.filter(other => other !== entry);
  keepTry(kept);
}

/** First, what may have arrived without an answer goes out again as it was. Tells whether the payment did. */
async function sendAgain(kept: Try, wish: Wish): Promise<boolean> {
  for (const entry of ours(kept, wish)) if (entry.sent && !entry.order) await sendOrder(kept, entry);
  const { payment } = kept;
  const concerned = [...codesOf(ours(kept, wish)), ...(wish.codes ?? [])];
  if (!payment?.sent || payment.answer || !payment.codes.some(code => concerned.includes(code))) return false;
  const { got, refused } = await send<Payment>(kept, payment, payment.path, payment.body);
  payment.answer = got;
  if (refused !== undefined) kept.payment = undefined;
  keepTry(kept);
  return got !== undefined;
}

/** Sends an order and gives the reason when it is refused. */
async function sendOrder(kept: Try, entry: OrderTry): Promise<string | undefined> {
  const { got, refused } = await send<OrderAnswer>(kept, entry, 'orders', entry.body);
  if (refused !== undefined) forget(kept, entry);
  Object.assign(entry, got);
  keepTry(kept);
  return refused;
}

/** How an order stands now; one that the server does not know is over. */
async function current(kept: Try, order: Order): Promise<Order> {
  const { got, refused } = await ask<Order>(kept, 'GET', `orders/${order.code}`);
  if (!got && refused === undefined) throw new Stopped('no answer');
  return got ?? { ...order, status: 'cancelled' };
}

/** Then the orders of the last try are held against what is wanted now. */
async function settle(kept: Try, wish: Wish, out: Outcome): Promise<void> {
  const entries = ours(kept, wish);
  await Promise.all(
    entries.map(async entry => {
      if (entry.order) entry.order = await current(kept, entry.order);
    }),
  );
  for (const entry of entries) {
    const wanted = wish.items.find(({ line }) => line === entry.line);
    await SETTLE[fate(entry, wanted?.body)](kept, entry, out, wanted?.name ?? '');
  }
  const known = await Promise.all((wish.codes ?? []).map(code => current(kept, { code } as Order)));
  for (const order of known) out[unpaid(order) ? 'payable' : 'placed'].push(order);
}

type Settle = (kept: Try, entry: OrderTry, out: Outcome, name: string) => void | Promise<void>;

const SETTLE: Record<Fate, Settle> = {
  pay() {},
  leave() {},
  forget,
  placed,
  wait() {
    throw new Stopped('no answer');
  },
  async cancel(kept, entry, out, name) {
    const path = `orders/${entry.order!.code}/status`;
    const { got, refused } = await ask(kept, 'POST', path, { status: 'cancelled' });
    if (got) return forget(kept, entry);
    if (refused === undefined) throw new Stopped('no answer');
    // It has moved on meanwhile: the next tap finds out where to.
    out.refused.push([name || entry.order!.item.title, refused]);
  },
};

function placed(kept: Try, entry: OrderTry, out: Outcome): void {
  out.placed.push(entry.order!);
  out.lines.push(entry.line);
  forget(kept, entry);
}

/** All that is missing is written down before the first of it is sent, one after another. */
async function orderMissing(kept: Try, { items }: Wish, out: Outcome): Promise<void> {
  const open = items.filter(({ line }) => !out.lines.includes(line));
  for (const { line, body } of open)
    if (!kept.orders.some(entry => entry.line === line)) kept.orders.push({ line, body, key: newKey() });
  keepTry(kept);
  for (const { line, name, body } of open) {
    const entry = kept.orders.find(one => one.line === line)!;
    // One that could not be cancelled stands in the way of what replaces it.
    if (entry.order && fate(entry, body) === 'cancel') continue;
    const refused = entry.order ? undefined : await sendOrder(kept, entry);
    if (refused !== undefined) out.refused.push([name, refused]);
    else if (!entry.order) throw new Stopped('no answer');
    else if (unpaid(entry.order)) out.payable.push(entry.order);
    else placed(kept, entry, out);
  }
}

const sum = (orders: Order[]): number => orders.reduce((total, { amount }) => total + amount, 0);

async function startPayment(kept: Try, wish: Wish, out: Outcome, resent: boolean): Promise<void> {
  const { payable, placed } = out;
  const requests = placed.filter(({ status }) => status === 'requested');
  if (payable.length && wish.total !== undefined && sum([...payable, ...requests]) !== wish.total)
    throw new Stopped('other total');
  const codes = payable.map(({ code }) => code);
  const own = kept.orders.find(({ line, order }) => line === ONE && order && codes.includes(order.code));
  if (own?.payment) return started(kept, codes, out, { path: 'orders', body: own.body }, own.payment);
  for (const way of codes.length ? (wish.ways?.(payable) ?? []) : []) {
    const refused = await payBy(kept, codes, out, way, resent);
    if (refused === undefined) return;
    out.refused.push(['Payment', refused]);
  }
}

const samePayment = (a: PaymentRequest, b: PaymentRequest): boolean =>
  a.path === b.path && JSON.stringify(a.body) === JSON.stringify(b.body);

/** Starts a payment, or takes up the one that was started by this very request. Gives the reason when it is refused. */
async function payBy(
  kept: Try,
  codes: string[],
  out: Outcome,
  way: PaymentRequest,
  resent: boolean,
): Promise<string | undefined> {
  const last = kept.payment;
  const same = last && samePayment(last, way);
  if (same && resent) {
    started(kept, codes, out, way, last.answer!);
    return undefined;
  }
  const entry = same && !last.answer ? last : { ...way, key: newKey(), codes };
  kept.payment = entry;
  const { got, refused } = await send<Payment>(kept, entry, way.path, way.body);
  if (got) started(kept, codes, out, way, got);
  else if (refused === undefined) throw new Stopped('no answer');
  else {
    kept.payment = undefined;
    keepTry(kept);
  }
  return refused;
}

/** The payment is the server's business from here on; what remains is to follow it. */
function started(kept: Try, codes: string[], out: Outcome, way: PaymentRequest, answer: Payment): void {
  out.payment = answer;
  const paidFor = kept.orders.filter(({ order }) => order && codes.includes(order.code));
  out.lines.push(...paidFor.map(({ line }) => line));
  kept.orders = kept.orders.filter(entry => !paidFor.includes(entry));
  const follow = answer.mode !== 'mock' && !answer.redirect_url;
  kept.payment = follow ? { ...way, key: '', codes, sent: true, answer } : undefined;
  keepTry(kept);
}
