import { now } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { S } from '../../shell/state';
import { drawNav } from '../../shell/views/nav';
import { rerender } from '../../shell/views/views';
import { api } from '../requests/api';
import { SV } from '../state';

const CLOSED = ['completed', 'cancelled', 'refunded', 'failed'];
const MINUTE = 60_000;

/** Counts the person's open orders for the Me button, at most once a minute; without signal those last seen. */
export async function xOrdersCount(): Promise<void> {
  if (!SV.user || now() - XS.ordAt < MINUTE) return;
  XS.ordAt = now();
  const orders = await api<{ status: string }[]>('GET', 'orders').catch(() => undefined);
  if (Array.isArray(orders)) countOrders(orders);
}

/** Shows how many of these orders are open, on the Me button and on the Me tab. */
export function countOrders(orders: { status: string }[]): void {
  XS.ordAt = now();
  const open = orders.filter(({ status }) => !CLOSED.includes(status)).length;
  if (open === XS.orders) return;
  XS.orders = open;
  if (S.tab === 'mimi') rerender();
  else drawNav();
}
