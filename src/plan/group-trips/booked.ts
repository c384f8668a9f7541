import type { OtherTrip } from '../../market/trips/other-trips';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { peopleText } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { BOOKED } from './state';
import { restText } from './trip-sheet';
import type { BookedTrip } from './types';

/** Trips that people take together, among My trips of whoever is on them. */

export const withBooked = (trips: OtherTrip[]): OtherTrip[] => [
  ...(BOOKED.get() ?? []).map(asTrip),
  ...trips,
];

function asTrip(trip: BookedTrip): OtherTrip {
  const { slug, title, starts, ends = starts, party, paid, amount, back, off = back } = trip;
  return {
    code: `trip-${slug}`,
    day: starts,
    to: ends > starts ? ends : undefined,
    icon: '⛵',
    title,
    // It is under way until its last day.
    tab: back ? 2 : ends >= townDay() ? 0 : 1,
    status: back
      ? off
        ? html`Your trip did not fill: your money is back`
        : html`You gave your place up: your money is back`
      : paid < amount
        ? html`Deposit paid`
        : html`Paid in full`,
    lines: [html`${peopleText(party)} · ${money(amount)}`, !back && starts > townDay() && restText(trip)],
    action: call('openAnyTrip', slug),
  };
}
