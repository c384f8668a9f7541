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
  const { slug, title, starts, party, paid, amount, back } = trip;
  const ahead = starts > townDay();
  return {
    code: `trip-${slug}`,
    day: starts,
    icon: '⛵',
    title,
    tab: back ? 2 : ahead ? 0 : 1,
    status: back
      ? html`Your trip did not fill: your money is back`
      : paid < amount
        ? html`Deposit paid`
        : html`Paid in full`,
    lines: [html`${peopleText(party)} · ${money(amount)}`, !back && ahead && restText(trip)],
    action: call('openAnyTrip', slug),
  };
}
