import { isOpen } from '../../places/orders/states';
import { townDay } from '../../shell/calendar/dates';
import type { BusinessOrder } from '../types';

/** The day on which a business has to do with a booking: shopping is wanted now, and guests who are there count today. */
function dayOf(order: BusinessOrder): string {
  const { date_for, last_day = date_for } = order;
  const today = townDay();
  const isNow = isOpen(order) && (!date_for || (date_for < today && last_day! >= today));
  return isNow ? today : (date_for ?? '');
}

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
