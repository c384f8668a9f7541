/*
 * Sums up bookings as one group of rows for the Me tab, and holds the trip icon and seat line that
 * the Bookings view uses too. `liveRides` is empty until others add to it through its hook;
 * `entries` puts those rides ahead of the shared trips in `S.trips`, and `xMeBookings` shows the
 * first three with a count and the fixed rows below.
 */
import { XS } from '../../shell/explore/explore-state';
import { hookPoint } from '../../shell/hooks';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { type LocalTrip, S } from '../../shell/state';
import type { MeGroup, MeRow } from '../types';

/** What the person has booked, as the Me tab sums it up. */

const allBookings = call('openBookings');

export const tripIcon = ({ kind }: LocalTrip): string => (kind === 'plan' ? '🗓' : '🚤');
export const seatsText = ({ joined, seats }: LocalTrip): Html => html`Shared trip · ${joined}/${seats} seats`;

/** A ride that is under way now comes first; boats add it. */
export const liveRides = hookPoint('liveRides', (): MeRow[] => [], ['boat taxi']);

const entries = (): MeRow[] => [
  ...liveRides(),
  ...S.trips.map(trip => ({
    icon: tripIcon(trip),
    title: html`${trip.name}`,
    action: allBookings,
    sub: trip.kind === 'plan' ? html`Shared plan` : seatsText(trip),
  })),
];

const openOrders = (count: number): Html => html`${count} open [order|orders]`;

/**
 * With two shared trips, `XS.orders` 1 and `XS.others` 1, `count` is 4 while the "All bookings"
 * row says 2 open, as that row leaves the shared trips out. "No bookings yet" needs both an empty
 * list and a count of 0.
 */
export function xMeBookings(): MeGroup {
  const own = entries();
  const orders = XS.orders + XS.others;
  // A ride under way is among the others already.
  const count = S.trips.length + orders;
  return {
    title: 'Bookings & trips',
    count,
    rows: [
      ...own.slice(0, 3),
      !(own.length || count) && {
        icon: '🧳',
        title: 'No bookings yet',
        action: call('xHome'),
        sub: 'Sails, stays, food and boats you book show here',
      },
      {
        icon: '📋',
        title: 'All bookings',
        action: allBookings,
        sub: orders > 0 ? openOrders(orders) : 'Upcoming · Saved · Past',
      },
      {
        icon: '⛵',
        title: 'Boat taxi',
        action: call('openBoat'),
        sub: 'Book a boat, your rides and Boat Pass',
      },
    ],
  };
}
