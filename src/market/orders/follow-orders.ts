import { countOrders } from '../../server/account/orders-count';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Action, call, run } from '../../shell/operations-table';
import { readTry, settled, unpaid } from '../paying/try';
import { forWhom, K27, V42 } from '../state';
import type { Order, OrderStatus } from '../types';
import { walkInPractice } from './track';

/**
 * The person's orders are read here, for all screens. When one of them has changed, every place that shows orders is
 * drawn again, also where another screen lies over it: back brings it out as it stands.
 */

/** The places, and what draws each of them again. */
const PLACES: Record<string, Action> = {
  '#k42tBody': call('tripsRedraw'),
  '.dn, .ck-open': call('ckRedraw'),
  '#srvOrders': call('ordersRedraw'),
  '.k27r, #k27o': call('k27Redraw'),
  '#ordS': call('orderRedraw'),
  '#ordPay': call('payRedraw'),
  '#ctPaid': call('paidRedraw'),
  '#splitS': call('splitRedraw'),
};

export function drawOrders(): void {
  for (const [place, again] of Object.entries(PLACES)) if (document.querySelector(place)) void run(again);
}

let asked = 0;
let answered = 0;

/** Reads the orders into `V42.trips.L`; fails when that cannot be done. */
export async function readOrders(): Promise<void> {
  forWhom();
  followOrders();
  const turn = ++asked;
  const { user } = SV;
  const orders = await api<Order[]>('GET', 'orders', undefined, inTime());
  // A later question was answered first, or somebody else has signed in.
  if (turn < answered || SV.user?.id !== user?.id) return;
  answered = turn;
  const changed = JSON.stringify(orders) !== JSON.stringify(V42.trips.L);
  V42.trips.L = orders;
  if (!changed) return;
  K27.ordAt = 0;
  countOrders(orders);
  walkInPractice(orders);
  const { payment } = readTry();
  if (payment?.answer && ['paid', 'over'].includes(moneyOf(payment.codes)!)) settled(payment.answer.code);
  drawOrders();
}

/** The same, where the screen already shows something. */
export const lookAtOrders = async (): Promise<void> => {
  if (SV.on && SV.user) await readOrders().catch(() => {});
};

// ---- what others do to an order ----

/** Orders that a business, another phone or money that comes late may move on at any moment. */
const MOVING: OrderStatus[] = ['requested', 'awaiting_payment', 'failed', 'paid', 'on_the_way'];
const EVERY = 15_000;
let following = false;

const seen = (): boolean =>
  [...document.querySelectorAll(Object.keys(PLACES).join())].some(place =>
    place.checkVisibility({ visibilityProperty: true }),
  );

/** From now on the orders are looked at for as long as a screen shows them and one of them may change. */
export function followOrders(): void {
  if (following) return;
  following = true;
  setInterval(() => {
    const moving = V42.trips.L?.some(({ status }) => MOVING.includes(status)) ?? true;
    if (moving && !document.hidden && seen()) void lookAtOrders();
  }, EVERY);
}

// ---- their money ----

const OVER: OrderStatus[] = ['cancelled', 'refunded'];
export const isOver = ({ status }: Order): boolean => OVER.includes(status);

export const ordersWith = (codes: string[]): Order[] =>
  (V42.trips.L ?? []).filter(({ code }) => codes.includes(code));

/** How the money for some orders stands, whichever payment has brought it; nothing while it may be on its way. */
export function moneyOf(codes: string[]): 'paid' | 'failed' | 'over' | undefined {
  const orders = ordersWith(codes);
  if (!orders.length || orders.length < codes.length) return undefined;
  const open = orders.filter(unpaid);
  if (!open.length) return orders.every(isOver) ? 'over' : 'paid';
  return open.some(({ status }) => status === 'failed') ? 'failed' : undefined;
}
