import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { call, run } from '../../shell/operations-table';
import { openWaiting } from '../../shell/sheets/sheet-stack';
import { closeSheet, stillOpen } from '../../shell/sheets/sheets';
import type { Order } from '../types';
import { orderSheet } from './order-sheet';

/** Shows the order that a link or a note names; when it cannot be had, says why and shows all of them. */
export async function openOrder(code: string): Promise<void> {
  const waiting = openWaiting();
  try {
    const order = await api<Order>('GET', `orders/${encodeURIComponent(code)}`, undefined, inTime());
    if (stillOpen(waiting)) orderSheet(order);
  } catch (error) {
    if (!stillOpen(waiting)) return;
    closeSheet();
    run(call('go', 'trips'));
    tell(error);
  }
}
