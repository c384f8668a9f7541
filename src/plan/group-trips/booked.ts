import type { OtherTrip } from '../../market/trips/other-trips';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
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
  const { slug, title, starts, ends = starts, party, paid, amount, back, off = back, due_back } = trip;
  return {
    code: `trip-${slug}`,
    day: starts,
    to: ends > starts ? ends : undefined,
    icon: '⛵',
    title,
    // It is under way until its last day.
    tab: back ? 2 : ends >= townDay() ? 0 : 1,
    status: back ? backText(off, due_back) : paid < amount ? html`Deposit paid` : html`Paid in full`,
    lines: [html`${peopleText(party)} · ${money(amount)}`, !back && starts > townDay() && restText(trip)],
    receipt: paid > 0 && slug,
    action: call('openAnyTrip', slug),
  };
}

function backText(off: boolean, due = false): Html {
  if (off)
    return due
      ? html`Your trip did not fill: your money goes back to you`
      : html`Your trip did not fill: your money was sent back`;
  return due
    ? html`You gave your place up: your money goes back to you`
    : html`You gave your place up: your money was sent back`;
}
