import type { MapPoint } from '../../map/types';
import { itemBySrv } from '../../places/catalogue/find';
import { recentOrders } from '../../places/orders/my-orders';
import { isHad, isUnderWay } from '../../places/orders/states';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { xsRender } from '../../shell/explore/explore-sheet';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { storedText } from '../../shell/storage/stored';
import { btJ } from '../../town/boats/jetties';
import { AIRPORT } from '../../town/boats/jetty-list';
import { xXY } from '../../town/streets/distance';
import { fetches } from '../booking/ride';
import type { Order } from '../types';
import { tripToday } from './trip-today';

const hidden = storedText('qz37-trip-x');
/** Codes of the trips whose card was closed. */
const closed = new Set(hidden.get().split(' '));
const KEEP = 20;
const FRESH = 10 * 60_000;

let shown = '';

/** Where somebody goes for it: the boat from the airport lies there, wherever its business is. */
function meetingPoint({ item }: Order): MapPoint | null {
  const listing = itemBySrv(item.id);
  const place = fetches(listing) ? btJ(AIRPORT) : listing;
  return place ? xXY(place) : null;
}

function card(order: Order): Html {
  const { code, item, provider, time } = order;
  const spot = meetingPoint(order);
  return html`<article class="trip"><button class="trip-t" ${tap('go', 'trips')}><small>Your trip today</small><b>${item.title}</b><small>${dotted(time, provider?.name, html`Ref ${code}`)}</small></button>${
    spot &&
    html`<button aria-label="Show me the way" ${tap('xRoute', Number(spot[0].toFixed(2)), Number(spot[1].toFixed(2)), item.title.replaceAll("'", ''))}>${ki(
      'walk',
    )}</button>`
  }<button aria-label="Close" ${tap('tripHide', code)}>${ki('close')}</button></article>`;
}

/** What is still to be had stands first in the order of its hours, then what has none, then what is over, the latest first. */
function soonestFirst(one: Order, other: Order): number {
  const rank = (order: Order): number => (isHad(order) ? 2 : order.time ? 0 : 1);
  const [a, b] = [one.time ?? '', other.time ?? ''];
  return rank(one) - rank(other) || (isHad(one) ? b.localeCompare(a) : a.localeCompare(b));
}

/** Shows what is next today over the map, until it is closed. */
export async function v37TripCard(): Promise<void> {
  const orders = SV.on && SV.user ? await recentOrders(FRESH) : [];
  const [trip] = orders
    // A meal comes to the guest.
    .filter(
      order => order.date_for === townDay() && !order.stage && isUnderWay(order) && !closed.has(order.code),
    )
    .sort(soonestFirst);
  if ((trip?.code ?? '') === shown) return;
  shown = trip?.code ?? '';
  tripToday.card = trip ? () => card(trip) : null;
  if (S.tab === 'ramani') xsRender();
}

export function tripHide(code: string): void {
  closed.add(code);
  hidden.set([...closed].slice(-KEEP).join(' '));
  void v37TripCard();
}
