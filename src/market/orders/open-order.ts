import { lookAtOrders, orderSeen } from '../../places/orders/my-orders';
import { unpaid } from '../../places/orders/states';
import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import type { RequestFailure } from '../../server/requests/failure';
import { tell } from '../../server/requests/send-form';
import { call, run } from '../../shell/operations-table';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { closeSheet, stillOpen } from '../../shell/sheets/sheets';
import type { Order } from '../types';
import { orderSheet } from './order-sheet';

async function read(code: string): Promise<Order> {
  try {
    return await api<Order>('GET', `orders/${encodeURIComponent(code)}`, undefined, inTime());
  } catch (error) {
    if ((error as RequestFailure).kind === 'refused') throw error;
    const seen = orderSeen(code);
    if (!seen) throw error;
    return seen;
  }
}

/** Shows the order that a link or a note names, without signal as the phone last saw it; when it cannot be had, says why and shows all of them. */
export async function openOrder(code: string): Promise<void> {
  const waiting = openWaiting();
  try {
    const order = await read(code);
    // Its button asks for the money as it stands among the others, with all that is paid together.
    if (unpaid(order) || order.together) await lookAtOrders();
    if (stillOpen(waiting)) orderSheet(order);
  } catch (error) {
    if (!stillOpen(waiting)) return;
    closeSheet();
    run(call('go', 'trips'));
    tell(error);
  }
}
