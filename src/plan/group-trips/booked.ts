import type { OtherTrip } from '../../market/trips/other-trips';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { peopleText } from '../../shell/parts/parts';
import { money } from '../../shell/text/text';
import { BOOKED } from './state';
import { restText } from './trip-sheet';
import type { BookedTrip } from './types';

/** Trips that people take together, among My trips of whoever is on them. */

const FRESH = 60_000;

export function withBooked(trips: OtherTrip[]): OtherTrip[] {
  if (BOOKED.of !== SV.token || now() - BOOKED.at >= FRESH) void readBooked();
  return BOOKED.of === SV.token ? [...BOOKED.list.map(asTrip), ...trips] : trips;
}

async function readBooked(): Promise<void> {
  const before = BOOKED.of === SV.token ? BOOKED.list : [];
  Object.assign(BOOKED, { of: SV.token, at: now(), list: before });
  if (!SV.on || !SV.user) return;
  const list = await api<BookedTrip[]>('GET', 'me/trips').catch(() => before);
  if (BOOKED.of !== SV.token || JSON.stringify(list) === JSON.stringify(before)) return;
  BOOKED.list = list;
  if ($('k42tBody')) void run(call('tripsRedraw'));
}

function asTrip(trip: BookedTrip): OtherTrip {
  const { slug, title, starts, party, paid, amount, back } = trip;
  const ahead = starts > townDay();
  return {
    tab: back ? 2 : ahead ? 0 : 1,
    icon: '⛵',
    title: html`${title}`,
    status: back
      ? html`Your trip did not fill: your money is back`
      : paid < amount
        ? html`Deposit paid`
        : html`Paid in full`,
    lines: [
      html`${nice(starts)} · ${peopleText(party)} · ${money(amount)}`,
      !back && ahead && restText(trip),
    ],
    action: call('openAnyTrip', slug),
  };
}
