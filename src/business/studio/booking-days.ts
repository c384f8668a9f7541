import type { Order } from '../../market/types';
import { countsOn, isUnderWay } from '../../places/orders/states';
import { townDay } from '../../shell/calendar/dates';
import type { BusinessOrder } from '../types';

/** In which order a business sees its bookings; the server sends them page by page in the same. */

type Booked = Pick<BusinessOrder, 'status' | 'date_for' | 'last_day' | 'time' | 'wind'>;

/** Its guest has still to choose another day, or the money. */
export const isToMove = ({ wind }: Pick<BusinessOrder, 'wind'>): boolean =>
  wind === 'told' || wind === 'asked';

/** It waits for the business to say something: a request only until its day is over. */
export const toAnswer = ({
  status,
  date_for,
  wind,
}: Pick<Order, 'status'> & { date_for?: string | null } & Pick<BusinessOrder, 'wind'>): boolean =>
  (status === 'paid' && !isToMove({ wind })) ||
  (status === 'requested' && !(date_for && date_for < townDay()));

/** Guests who are in the house belong to today; whoever has not paid by their first day did not come. */
export const dayOf = (order: Booked): string =>
  (isUnderWay(order) || !order.date_for) && countsOn(order, townDay()) ? townDay() : (order.date_for ?? '');

/** Its day and hour. Who is in the house already comes at none, and what has no day can wait for those who come today. */
const whenOf = (booked: Booked): string => {
  const day = dayOf(booked);
  if (!booked.date_for) return `${day} 24:00`;
  return `${day} ${(day === booked.date_for && booked.time) || ''}`;
};

/** First what waits for an answer, of that what is ahead; then today and what is ahead by day and hour, then what is over, the latest first. */
export function inOrder<T>(orders: readonly T[], bookedAs: (order: T) => Booked): T[] {
  const today = townDay();
  const placed = orders.map(order => {
    const booked = bookedAs(order);
    const day = dayOf(booked);
    return { order, when: whenOf(booked), part: (toAnswer(booked) ? 0 : 2) + (day >= today ? 0 : 1) };
  });
  placed.sort((a, b) => a.part - b.part || (a.part === 3 ? -1 : 1) * a.when.localeCompare(b.when));
  return placed.map(({ order }) => order);
}
