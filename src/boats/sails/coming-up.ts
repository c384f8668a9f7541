import './sails.css';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { serverText } from '../../shell/text/words';
import { seatsText } from '../taxi/ride-words';
import type { MySailSeat } from '../types';
import { k23D, k23Nice } from './days';

/** Paid seats stand among the bookings that are ahead. */

const MOST = 4;

const isAhead = ({ paid, off, refund, day }: MySailSeat): boolean =>
  paid && !off && !refund && day >= k23D(0);

const row = ({ title, day, at, jetty, seats }: MySailSeat): Html =>
  html`<li class="so"><div><b>${serverText(title)}</b><small>${k23Nice(day)} · ${at} · ${jetty} · ${seatsText(
    seats,
  )}</small><small class="good">Paid: your seat is secure</small></div><button class="btn plain" ${tap('k26Mine')}>See it</button></li>`;

export async function k27Up(): Promise<void> {
  const ahead = (): boolean => $('srvOrders')?.dataset.when === 'ahead';
  if (!SV.on || !SV.user || !ahead()) return;
  const answer = await api<{ seats: MySailSeat[] }>('GET', 'me/sails').catch(() => undefined);
  const seats = answer?.seats.filter(isAhead).slice(0, MOST) ?? [];
  const place = $('tripsBody')?.querySelector('.k27r') ?? $('tripsBody')?.querySelector('.xtabs');
  if (!seats.length || !place || !ahead()) return;
  $('k27up')?.remove();
  insert(
    place,
    'after',
    html`<section id="k27up"><h3>Coming up</h3><ul class="sos">${seats.map(row)}</ul></section>`,
  );
}
