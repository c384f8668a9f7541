/*
 * Fetches the records of one boat and shows them in a sheet: sums by month, a table of days and
 * the latest trips. The request comes first and the sheet opens once, with everything in it; table
 * and trip just turn rows of the answer into markup. Nothing is kept here between two openings.
 */
import type { RideStatus } from '../taxi/types';
import type { BoatRecords } from './types';
import './captains.css';
import { monthSums } from '../../places/orders/months';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { moment, nice } from '../../shell/calendar/dates';
import { type Html, html, label } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { staying } from '../../shell/views/staying';
import { wayText } from '../../town/boats/jetties';
import type { Word } from '../../words';

/** What a boat has carried and earned in the last 30 days. */

const LATEST = 15;

const STATUS: Record<RideStatus, Word> = {
  requested: 'requested',
  accepted: 'accepted',
  arriving: 'at the jetty',
  onboard: 'on board',
  completed: 'arrived',
  cancelled: 'cancelled',
  expired: 'no answer',
};

const table = (days: BoatRecords['days']): Html =>
  html`<table class="cp-days"><thead><tr><th>Day</th><th>Trips</th><th>Passengers</th><th>Takings</th></tr></thead><tbody>${days.map(
    ({ day, trips, passengers, takings }) =>
      html`<tr><td>${nice(day)}</td><td>${trips}</td><td>${passengers}</td><td>${money(takings)}</td></tr>`,
  )}</tbody></table>`;

const trip = ({
  created_at,
  from_name,
  to_name,
  seats,
  price,
  status,
  unpaid,
}: BoatRecords['trips'][number]): Html =>
  html`<li><b>${wayText(from_name, to_name)}</b><small>${moment(created_at)} · ${html`${seats} pax`} · ${money(price)} · ${label(
    STATUS[status] ?? html`${status}`,
  )}${unpaid && html` · ${html`Not paid yet`}`}</small></li>`;

export async function btRecords(boat: number): Promise<void> {
  // Has to be called before the wait: what it returns is asked after the answer, and a false there
  // keeps the sheet from opening.
  const still = staying();
  const records = await api<BoatRecords>('GET', `boats/${boat}/records`).catch(tell);
  if (!records || !still()) return;
  const { name, number } = records.boat;
  // Nothing is sorted here, so the order of the answer decides which trips count as the latest: of
  // 20, the first 15 are shown and the last 5 left out.
  const trips = records.trips.slice(0, LATEST);
  openSheet(
    html`${sheetHead(`${name} · ${number}`)}${monthSums(records.months)}<h3>Last 30 days</h3>${
      records.days.length ? table(records.days) : html`<p>No trips yet</p>`
    }${trips.length > 0 && html`<h3>Latest trips</h3><ul class="cp-trips">${trips.map(trip)}</ul>`}`,
    'sheet2',
  );
}
