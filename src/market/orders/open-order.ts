import { inTime } from '../../server/requests/answer';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { call, run } from '../../shell/operations-table';
import type { Order } from '../types';
import { orderSheet } from './order-sheet';

/** Shows the order that a link or a note names; when it cannot be had, says why and shows all of them. */
export async function openOrder(code: string): Promise<void> {
  try {
    orderSheet(await api<Order>('GET', `orders/${encodeURIComponent(code)}`, undefined, inTime()));
  } catch (error) {
    run(call('go', 'trips'));
    tell(error);
  }
}
