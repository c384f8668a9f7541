import { lookAtOrders } from '../../places/orders/my-orders';
import { call, run } from '../../shell/operations-table';
import { QZV } from '../../town/living/state';
import type { Order } from '../types';
import { isComing } from './order-row';

/** What is on its way, on the living map. */

const inPractice = (order: Order): boolean => order.test === true && isComing(order);

/** For an order that was paid in test mode nobody walks: a figure does, as long as it is on its way. */
export function walkInPractice(orders: Order[]): void {
  const there = orders.filter(inPractice);
  if (!there.length && !QZV.temp.length) return;
  run(
    call(
      'practiceOrders',
      there.map(({ code, item }) => ({ code, item: item.id, label: item.title })),
    ),
  );
}

/** "Track": the map goes along with whoever brings the order. */
export async function trackOrder(code: string): Promise<void> {
  await lookAtOrders();
  await run(call('followCourier', code));
}
