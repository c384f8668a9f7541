import type { Order } from '../../market/types';
import { copyKey, copyTime, keepOfflineCopy, offlineCopy } from '../../server/copies/offline-copies';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now } from '../../shell/clock';
import { hookPoint } from '../../shell/hooks';

/** The orders of the person who is signed in: read in one place, and kept once for all screens. */

/** `of` is the session in which they were read. */
let kept: { of: string; orders: Order[]; at: number } | undefined;

const ours = () => (kept?.of === SV.token ? kept : undefined);

/** As they were last read; none until then. Another order than before makes it another list. */
export const myOrders = (): Order[] | null => ours()?.orders ?? null;
/** When they were last read, ms. */
export const ordersAt = (): number => ours()?.at ?? 0;

export const ordersWith = (codes: string[]): Order[] =>
  (myOrders() ?? []).filter(({ code }) => codes.includes(code));

/** The orders as this phone last saw them, also before the app was closed. */
export function ordersSeen(): Order[] {
  const key = copyKey('orders');
  return myOrders() ?? (key ? (offlineCopy(key) as Order[] | null) : null) ?? [];
}

export const orderSeen = (code: string): Order | undefined => ordersSeen().find(order => order.code === code);

/** Something has become of the person's orders. */
export const ordersChanged = hookPoint('ordersChanged', (_orders: Order[]): void => {}, [
  'open orders',
  'screens',
]);

let asked = 0;
let answered = 0;

/** Whatever was asked for before these came is older. */
export function keepOrders(orders: Order[], at = now()): void {
  answered = asked;
  const same = JSON.stringify(orders) === JSON.stringify(myOrders());
  kept = { of: SV.token, orders: same ? myOrders()! : orders, at };
  if (!same) ordersChanged(orders);
}

/** What the server has just said of one of them holds at once, also at the next start without signal. */
function keepOrder(said: Order): void {
  const orders = ordersSeen();
  const at = orders.findIndex(({ code }) => code === said.code);
  // Some servers answer with no more than its state.
  if (at < 0 || !said.item?.title) return;
  // Only the list knows whether it was reviewed.
  const all = orders.with(at, { ...said, reviewed: orders[at]!.reviewed });
  const key = copyKey('orders');
  if (key) keepOfflineCopy(key, all, copyTime(key));
  keepOrders(all, ordersAt());
}

/** Another tab has read them as they are by now: paid there, nobody is asked for the money here. */
export function ordersElsewhere({ key }: StorageEvent): void {
  if (!key || key !== copyKey('orders')) return;
  const orders = offlineCopy(key) as Order[] | null;
  if (orders) keepOrders(orders);
}

let reading: { of: string; orders: Promise<Order[]> } | undefined;

/** Reads them as they are now; fails when that cannot be done. */
export function readOrders(): Promise<Order[]> {
  const mine = { of: SV.token, orders: read() };
  reading = mine;
  return mine.orders.finally(() => {
    if (reading === mine) reading = undefined;
  });
}

async function read(): Promise<Order[]> {
  const turn = ++asked;
  const session = SV.token;
  const orders = await api<Order[]>('GET', 'orders', undefined, inTime());
  // A later question was answered first, or somebody else has signed in.
  if (turn > answered && SV.token === session) {
    keepOrders(orders);
    answered = turn;
  }
  return myOrders() ?? [];
}

const MINUTE = 60_000;

/** Those that were read within the last minute, else read now; without signal those last seen. */
export async function recentOrders(within = MINUTE): Promise<Order[]> {
  const asks = reading?.of === SV.token ? reading.orders : undefined;
  if (SV.user && now() - ordersAt() >= within) await (asks ?? readOrders()).catch(() => {});
  return myOrders() ?? [];
}

/**
 * Looks whether something has become of them, where the screen already shows something. What was `said` of one, as the
 * answer to a change, stands there also when the signal has gone since.
 */
export async function lookAtOrders(said?: Order): Promise<void> {
  if (said) keepOrder(said);
  if (SV.on && SV.user) await readOrders().catch(() => {});
}
