import './group-trips.css';
import { api, img } from '../../server/requests/api';
import { SV } from '../../server/state';
import { dayIn } from '../../shell/calendar/dates';
import { type Html, html, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { tag } from '../../shell/parts/parts';
import { money } from '../../shell/text/money';
import { k29T } from '../../shell/text/words';
import { TRIPS } from './state';
import type { GroupTrip } from './types';

/** Open group trips as cards, for whoever plans a stay. */

type Counted = Pick<GroupTrip, 'joined' | 'min'>;

/** So many are still to come before it goes ahead. */
export const stillNeeded = ({ joined, min }: Counted): number => Math.max(0, min - joined);

const filled = ({ joined, min }: Counted): number =>
  Math.min(100, Math.round((100 * joined) / Math.max(1, min)));

export const bar = (trip: Counted): Html =>
  html`<span class="gt-bar" aria-hidden="true"><i style="width:${filled(trip)}%"></i></span>`;

export const dates = ({ starts, ends, from_city }: GroupTrip): Html =>
  html`${dayIn(starts, 'brief')}${ends > starts && html` – ${dayIn(ends, 'brief')}`}${
    from_city !== '' && html` · ${k29T('from {1}|city', from_city)}`
  }`;

function state(trip: GroupTrip): Html {
  const [more, { joined }] = [stillNeeded(trip), trip];
  return more
    ? html`<small>${joined} joined · needs ${more} more to go ahead</small>`
    : html`<small class="good">✓ Going ahead · ${joined} joined</small>`;
}

export const tripPicture = ({ img: picture }: GroupTrip, lazy = false): Html =>
  html`<span class="gt-pic"><i aria-hidden="true">⛵</i>${
    picture !== '' &&
    html`<img src="${img(picture)}" alt="" ${lazy && html`loading="lazy"`} data-lost="remove">`
  }</span>`;

const isHidden = ({ status }: GroupTrip): boolean => status !== undefined && status !== 'live';

const v30TripCard = (trip: GroupTrip): Html =>
  html`<button class="gt-c" ${tap('v30Trip', trip.slug)}>${tripPicture(trip, true)}<span class="gt-t"><b>${trip.title}</b><small>${dates(
    trip,
  )}</small><span><b>${money(trip.price_pp)}</b> <small>per person</small></span>${bar(trip)}${state(trip)}${
    trip.sponsor && html`<small>with ${trip.sponsor.name}</small>`
  }${isHidden(trip) && tag(html`Not public`, 'gold')}</span></button>`;

let reading = false;

/** Reads the open trips, once until somebody joins one, and has the screen drawn again with them. */
export async function readTrips(redraw: () => void): Promise<void> {
  if (TRIPS.list || reading || !SV.on) return;
  reading = true;
  TRIPS.list = await api<GroupTrip[]>('GET', 'trips').catch(() => []);
  reading = false;
  if (TRIPS.list.length) redraw();
}

/** The open trips that were read, in a row; without any it gives nothing. */
export const openTripsRow = (): Html =>
  TRIPS.list?.length
    ? html`<h3>Open trips</h3><p class="mut">Go together and share the cost.</p><div class="hscroll gt-row">${TRIPS.list.map(
        v30TripCard,
      )}</div>`
    : nothing;
