import { itemBySrv } from '../../places/catalogue/merge';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { xsRender } from '../../shell/explore/explore-sheet';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { S } from '../../shell/state';
import { storedText } from '../../shell/storage/stored';
import { xXY } from '../../town/streets/distance';
import { lookAtOrders } from '../orders/follow-orders';
import { forWhom, V42 } from '../state';
import type { Order, OrderStatus } from '../types';
import { tripToday } from './trip-today';

const hidden = storedText('qz37-trip-x');
/** Codes of the trips whose card was closed. */
const closed = new Set(hidden.get().split(' '));
const KEEP = 20;
const FRESH = 10 * 60_000;
const GOES_ON: OrderStatus[] = ['paid', 'confirmed', 'on_the_way'];

let at = 0;
let shown = '';

/** Whatever other screens have read of the orders meanwhile serves here too. */
async function read(): Promise<void> {
  forWhom();
  if (V42.trips.L && now() - at < FRESH) return;
  at = now();
  await lookAtOrders();
}

function card({ code, item, provider }: Order): Html {
  const listing = itemBySrv(item.id);
  const spot = listing && xXY(listing);
  return html`<article class="trip"><button class="trip-t" ${tap('go', 'trips')}><small>Your trip today</small><b>${item.title}</b><small>${html`${provider && `${provider.name} · `}${html`Ref ${code}`}`}</small></button>${
    spot &&
    html`<button aria-label="Show me the way" ${tap('xRoute', Number(spot[0].toFixed(2)), Number(spot[1].toFixed(2)), item.title.replaceAll("'", ''))}>${ki(
      'walk',
    )}</button>`
  }<button aria-label="Close" ${tap('tripHide', code)}>${ki('close')}</button></article>`;
}

/** Shows what is booked for today over the map, until it is closed. */
export async function v37TripCard(): Promise<void> {
  const may = SV.on && SV.user;
  if (may) await read();
  const trip = may
    ? V42.trips.L?.find(
        // A meal comes to the guest.
        ({ date_for, status, stage, code }) =>
          date_for === townDay() && !stage && GOES_ON.includes(status) && !closed.has(code),
      )
    : undefined;
  if ((trip?.code ?? '') === shown) return;
  shown = trip?.code ?? '';
  tripToday.card = trip ? card(trip) : null;
  if (S.tab === 'ramani') xsRender();
}

export function tripHide(code: string): void {
  closed.add(code);
  hidden.set([...closed].slice(-KEEP).join(' '));
  void v37TripCard();
}
