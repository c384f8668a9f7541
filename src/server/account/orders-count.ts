import type { Order } from '../../market/types';
import { myOrders, recentOrders } from '../../places/orders/my-orders';
import { tabOf } from '../../places/orders/order-tabs';
import { now } from '../../shell/clock';
import { XS } from '../../shell/explore/explore-state';
import { S } from '../../shell/state';
import { drawNav } from '../../shell/views/nav';
import { rerender } from '../../shell/views/views';
import { SV } from '../state';

const MINUTE = 60_000;

/** Counts the person's open orders for the Me button, at most once a minute; without signal those last seen. */
export async function xOrdersCount(): Promise<void> {
  if (!SV.user || now() - XS.ordAt < MINUTE) return;
  XS.ordAt = now();
  await recentOrders();
  const orders = myOrders();
  if (orders) countOrders(orders);
}

/** In which session they were counted: until then nobody knows whether there are none. */
let countedIn = '';

/** Shows how many of these orders are ahead, on the Me button and on the Me tab. */
export function countOrders(orders: readonly Order[]): void {
  XS.ordAt = now();
  const open = orders.filter(order => tabOf(order) === 0).length;
  if (open === XS.orders && countedIn === SV.token) return;
  countedIn = SV.token;
  XS.orders = open;
  if (S.tab === 'mimi') rerender();
  else drawNav();
}
