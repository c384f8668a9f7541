/*
 * Puts the person's next paid seats, and cancelled ones that still await a choice, in a section
 * above their list of trips. Each call reads the seats afresh, keeps them in K27 and replaces the
 * section drawn before, so it can be called again after any change to a seat.
 */
import type { MySailSeat } from './types';
import './sails.css';
import { K27 } from '../../market/state';
import { forecastLine } from '../../places/orders/boat-forecast';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { wholeText } from '../../shell/text/words';
import { seatsText } from '../taxi/ride-words';
import { k23Nice } from './days';
import { comingUp } from './in-trips';
import { seatOrMoney } from './my-seats';

/** Paid seats stand among the bookings that are ahead. */

const row = ({ token, title, day, at, jetty, seats, care, forecast, refund }: MySailSeat): Html =>
  html`<li class="x-box so"><div><b>${wholeText(title)}</b><small>${k23Nice(day)} · ${at} · ${wholeText(jetty)} · ${seatsText(
    seats,
    care,
  )}</small>${
    refund
      ? html`<small class="bad">This sail is cancelled</small></div>${seatOrMoney(token)}`
      : html`<small class="good">Paid: your seat is secure</small>${forecast && html`<small>${forecastLine(forecast)}</small>`}</div><span class="so-b"><button class="btn" ${tap('k27Cal', 's', token)}>Add to calendar</button><button class="btn" ${tap('k26Mine')}>See it</button></span>`
  }</li>`;

/** Puts paid seats on the next sails above the person's trips. */
export async function k27Up(): Promise<void> {
  // Asked twice, before and after the request, because the person may have turned to another list
  // meanwhile.
  const ahead = (): boolean => $('srvOrders')?.dataset.when === 'ahead';
  if (!SV.user || !ahead()) return;
  const answer = await api<{ seats: MySailSeat[] }>('GET', 'me/sails').catch(() => undefined);
  // A failed read leaves the seats of the last good one in place, and those are drawn.
  if (answer) K27.seats = answer.seats;
  const seats = comingUp(K27.seats);
  // The section goes after the .k27r element if there is one, else after the tabs.
  const place = $('tripsBody')?.querySelector('.k27r') ?? $('tripsBody')?.querySelector('.xtabs');
  if (!ahead()) return;
  // The old section goes before the check for an empty list; otherwise the last seat given up
  // would stay on the page.
  $('k27up')?.remove();
  if (!seats.length || !place) return;
  insert(
    place,
    'after',
    html`<section id="k27up"><h3>Coming up</h3><ul class="so-l">${seats.map(row)}</ul></section>`,
  );
}
