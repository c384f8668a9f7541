import { isOff, isUnderWay, lastDay } from '../../places/orders/states';
import { townDay } from '../../shell/calendar/dates';
import type { Order } from '../types';

/** The tab of an order: 0 upcoming, 1 past, 2 cancelled. What can still be paid is ahead. */
export function tabOf(
  order: Pick<Order, 'status'> & Parameters<typeof lastDay>[0],
  today = townDay(),
): 0 | 1 | 2 {
  if (isOff(order)) return 2;
  const past = order.date_for && lastDay(order) < today && isUnderWay(order);
  return order.status === 'completed' || past ? 1 : 0;
}
