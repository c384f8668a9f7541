import { ordersSeen } from '../../places/orders/my-orders';
import { isHad, isUnderWay } from '../../places/orders/states';
import { townDay } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { storedText } from '../../shell/storage/stored';
import type { Order } from '../types';

/** What the guest has booked for today stands over the sheet from its first picture on: the phone knows it already. */

export const hidden = storedText('qz37-trip-x');

export const tripToday = {
  /** The trip whose card stands there. While undefined the next drawing of the sheet looks for it. */
  order: undefined as Order | null | undefined,
  /** It was called off, or its day is over: until somebody comes back to the sheet, its place stays empty. */
  over: false,
  /** Codes of the trips whose card was closed. */
  closed: undefined as Set<string> | undefined,
};

/** A meal comes to the guest. */
const isToday = (order: Order): boolean =>
  order.date_for === townDay() && !order.stage && isUnderWay(order) && !tripToday.closed?.has(order.code);

/** What is still to be had stands first in the order of its hours, then what has none, then what is over, the latest first. */
function soonestFirst(one: Order, other: Order): number {
  const rank = (order: Order): number => (isHad(order) ? 2 : order.time ? 0 : 1);
  const [a, b] = [one.time ?? '', other.time ?? ''];
  return rank(one) - rank(other) || (isHad(one) ? b.localeCompare(a) : a.localeCompare(b));
}

export function nextToday(): Order | null {
  tripToday.closed ??= new Set(hidden.get().split(' '));
  return ordersSeen().filter(isToday).sort(soonestFirst)[0] ?? null;
}

export const tripCard = (order: Order): Html =>
  html`<article id="v37Trip" class="trip" ${tripToday.over && 'inert'}><button class="trip-t" ${tap('go', 'trips')}><small>Your trip today</small><b>${order.item.title}</b><small>${dotted(order.time, order.provider?.name, html`Ref ${order.code}`)}</small></button><button aria-label="Show me the way" ${tap('tripWay', order.code)}>${ki(
    'walk',
  )}</button><button aria-label="Close" ${tap('tripHide', order.code)}>${ki('close')}</button></article>`;

export function withTripToday(blocks: Block[]): Block[] | undefined {
  if (XS.mode !== 'home') {
    tripToday.order = undefined;
    return;
  }
  if (tripToday.order === undefined) Object.assign(tripToday, { order: nextToday(), over: false });
  return tripToday.order ? [{ name: 'trip today', markup: tripCard(tripToday.order) }, ...blocks] : undefined;
}
