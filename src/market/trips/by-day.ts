import type { Html } from '../../shell/markup';
import type { Order } from '../types';
import { type OtherTrip, otherRow } from './other-trips';

/** Everything that somebody has booked in one list, in the order in which it happens. */

/** What has no day comes first; of what is over the latest. */
export function byDay(
  orders: readonly Order[],
  row: (order: Order) => Html,
  others: readonly OtherTrip[],
  latestFirst: boolean,
): Html[] {
  const rows = [
    ...orders.map(order => ({ when: `${order.date_for ?? ''} ${order.time ?? ''}`, markup: row(order) })),
    ...others.map(trip => ({ when: `${trip.day} ${trip.at ?? ''}`, markup: otherRow(trip) })),
  ].sort((a, b) => a.when.localeCompare(b.when));
  return (latestFirst ? rows.reverse() : rows).map(({ markup }) => markup);
}
