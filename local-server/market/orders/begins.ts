import { momentOf } from '../../../src/shell/calendar/dates';
import { comesAt, isWork, type KitchenOrder } from '../food/work';
import type { KeptOrder } from './kept-order';

/** When an order is had. */

const HOUR = 3_600_000;

/** When it begins, or the end of its day where it has no hour. */
export const beginsAt = ({ date_for, time }: Pick<KeptOrder, 'date_for' | 'time'>): number =>
  momentOf(`${date_for} ${time || '23:59'}`);

/** When a meal was promised. */
export const mealAt = (order: KitchenOrder, since: number): number =>
  momentOf(comesAt(order) ?? order.food.slot ?? '') || since + 2 * HOUR;

/** The moment until which something can still be changed; none for what is only fetched or sent. */
export function startsAt(order: KeptOrder): number | undefined {
  if (isWork(order)) return mealAt(order, order.paid_at ?? order.made);
  return order.date_for ? beginsAt(order) : undefined;
}
