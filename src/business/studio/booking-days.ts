import { countsOn, isUnderWay } from '../../places/orders/states';
import { townDay } from '../../shell/calendar/dates';
import type { BusinessOrder } from '../types';

/** Guests who are in the house belong to today; whoever has not paid by their first day did not come. */
const dayOf = (order: BusinessOrder): string =>
  (isUnderWay(order) || !order.date_for) && countsOn(order, townDay()) ? townDay() : (order.date_for ?? '');

/** Bookings by their days: today and what is ahead, then what is over, the latest first. */
export function byDay(orders: readonly BusinessOrder[]): [day: string, orders: BusinessOrder[]][] {
  const byDate = new Map<string, BusinessOrder[]>();
  for (const order of orders) byDate.set(dayOf(order), [...(byDate.get(dayOf(order)) ?? []), order]);
  const days = [...byDate];
  const today = townDay();
  const isAhead = ([day]: (typeof days)[number]): boolean => day >= today;
  return [
    ...days.filter(isAhead).sort(([a], [b]) => a.localeCompare(b)),
    ...days.filter(day => !isAhead(day)).sort(([a], [b]) => b.localeCompare(a)),
  ];
}
