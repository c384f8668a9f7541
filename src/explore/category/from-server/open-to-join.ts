import { goOutOn } from '../../../market/booking/day-out';
import { itemBySrv } from '../../../places/catalogue/find';
import { api } from '../../../server/requests/api';
import { SV } from '../../../server/state';
import { nice } from '../../../shell/calendar/dates';
import { now } from '../../../shell/clock';
import { dotted, type Html, html } from '../../../shell/markup';
import { call, run, tap } from '../../../shell/operations-table';
import { v341H } from '../../../shell/parts/section-head';
import { money } from '../../../shell/text/money';
import { goOn } from '../../../shell/views/go-on';
import { v341Tell } from '../../for-you/learn';
import type { JoinableDeparture } from '../../types';
import { v341Area } from '../entry-facts';
import type { PageBlock } from '../page-block';
import { V341 } from '../state';
import { place } from './place';

/** Trips that others have booked and that can still be joined. */

let departures: JoinableDeparture[] | undefined;
let asked = Number.NEGATIVE_INFINITY;

/** They are asked for again after so long, ms. */
const FRESH = 120_000;

/** Reads them, unless that was done just now; those that are known stay until others come. */
export async function v341Open(): Promise<void> {
  if (!SV.on || now() - asked < FRESH) return;
  asked = now();
  departures = await api<JoinableDeparture[]>('GET', 'shared/open').catch(() => departures ?? []);
  void run(call('v341Refresh'));
}

const seats = ({ taken, seats }: JoinableDeparture): Html =>
  seats ? html`${taken} of ${seats} seats taken` : html`${taken} [seat|seats] taken`;

/** A departure whose listing is known and lies in the chosen area. */
function line(departure: JoinableDeparture): Html[] {
  const { id, title, date, need, price } = departure;
  const item = itemBySrv(id);
  if (!item || (V341.area && v341Area({ t: 'item', id: item.id }) !== V341.area)) return [];
  const goes = need ? html`${need} more and it goes ahead` : html`going ahead`;
  const facts = dotted(nice(date), seats(departure), goes);
  return [
    html`<li><b>${title}</b><button class="btn gold" aria-label="Book ${title}" ${tap('v341Join', item.id, date)}>${dotted(
      price && money(price),
      html`Book`,
    )}</button><small>${facts}</small></li>`,
  ];
}

const SHARED = ['boats', 'stay', 'exp'];
const MOST = 6;

export function openToJoin(category: string): PageBlock | false {
  if (!SHARED.includes(category)) return false;
  void v341Open();
  return (
    (departures !== undefined || SV.on) &&
    place({
      name: 'open to join',
      category,
      heading: v341H('Open to join'),
      parts: departures?.flatMap(line).slice(0, MOST),
      list: lines => html`<ul class="k11open hscroll">${lines}</ul>`,
    })
  );
}

/** Books a seat on a departure: its day is chosen already. */
export function v341Join(id: string, date: string): void {
  goOutOn(date);
  v341Tell(V341.k, '', V341.area, 'cart');
  void goOn(call('v42Book', id, date));
}
