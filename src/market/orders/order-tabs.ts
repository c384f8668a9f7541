import { townDay } from '../../shell/calendar/dates';
import type { Order, OrderStatus } from '../types';

const OVER: OrderStatus[] = ['cancelled', 'refunded', 'failed'];
const HELD: OrderStatus[] = ['paid', 'confirmed', 'on_the_way'];

/** The tab of an order: 0 upcoming, 1 past, 2 cancelled. */
export function tabOf(
  { status, date_for }: Pick<Order, 'status' | 'date_for'>,
  today = townDay(),
): 0 | 1 | 2 {
  if (OVER.includes(status)) return 2;
  const past = date_for && date_for < today && HELD.includes(status);
  return status === 'completed' || past ? 1 : 0;
}
