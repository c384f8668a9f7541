import { now } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { drawNav } from '../../shell/views/nav';
import { api } from '../requests/api';
import { SV } from '../state';

const CLOSED = ['completed', 'cancelled', 'refunded', 'failed'];
const MINUTE = 60_000;

/** Counts the person's open orders for the Me button, at most once a minute. */
export async function xOrdersCount(): Promise<void> {
  if (!SV.on || !SV.user || now() - XS.ordAt < MINUTE) return;
  XS.ordAt = now();
  const orders = await api<{ status: string }[]>('GET', 'orders').catch(() => undefined);
  if (!Array.isArray(orders)) return;
  const open = orders.filter(({ status }) => !CLOSED.includes(status)).length;
  if (open === XS.orders) return;
  XS.orders = open;
  drawNav();
}
