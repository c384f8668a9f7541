import type { Timeline, TimelineEvent } from '../../me/trips/types';
import { ordersSeen } from '../../places/orders/my-orders';
import { isHad, isUnderWay } from '../../places/orders/states';
import { copyKey, offlineCopy } from '../../server/copies/offline-copies';
import { townDay } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { storedText } from '../../shell/storage/stored';
import { wholeText } from '../../shell/text/words';
import type { Order } from '../types';

/** What the guest has booked for today stands over the sheet from its first picture on: the phone knows it already. */

export const hidden = storedText('qz37-trip-x');

/** An order, or whatever else somebody has booked, of each kind: a sail, a ride, a part of a trip, somebody who comes. */
export type Trip = Order | (TimelineEvent & { code: string });

export const tripToday = {
  /** The trip whose card stands there. While undefined the next drawing of the sheet looks for it. */
  trip: undefined as Trip | null | undefined,
  /** It was called off, or its day is over: until somebody comes back to the sheet, its place stays empty. */
  over: false,
  /** Codes of the trips whose card was closed. */
  closed: undefined as Set<string> | undefined,
};

interface Shown {
  code: string;
  title: string;
  at: string;
  isOver: boolean;
  about: Html;
  opens: Action;
}

const ofOrder = (order: Order): Shown => ({
  code: order.code,
  title: order.item.title,
  at: order.time ?? '',
  isOver: isHad(order),
  about: html`${dotted(order.time, order.provider?.name, html`Ref ${order.code}`)}`,
  opens: call('go', 'trips'),
});

function ofStep({
  code,
  kind,
  title,
  at,
  time_known,
  where = '',
  who,
  opens = '',
}: Exclude<Trip, Order>): Shown {
  const time = time_known === false ? '' : at.slice(11, 16);
  return {
    code,
    title: kind === 'booking' ? title : wholeText(title),
    at: time,
    isOver: isHad({ status: 'paid', date_for: townDay(), time }),
    about: html`${dotted(time, wholeText(where), who)}`,
    opens: call('v38Go', opens),
  };
}

export const isOrder = (trip: Trip): trip is Order => 'item' in trip;

const shown = (trip: Trip): Shown => (isOrder(trip) ? ofOrder(trip) : ofStep(trip));

/** A meal comes to the guest. */
const isToday = (order: Order): boolean => order.date_for === townDay() && !order.stage && isUnderWay(order);

/** Where the phone keeps the steps of the person's trip. */
export const stepsKey = (): string | undefined => copyKey('me/timeline');

function stepsToday(): Trip[] {
  const key = stepsKey();
  const { events = [] } = ((key && offlineCopy(key)) || {}) as Timeline;
  return events.flatMap(one => (one.code && one.at.startsWith(townDay()) ? { ...one, code: one.code } : []));
}

const allToday = (): Trip[] => [...ordersSeen().filter(isToday), ...stepsToday()];

export const tripWith = (code: string): Trip | undefined =>
  allToday().find(trip => shown(trip).code === code);

/** What is still to be had stands first in the order of its hours, then what has none, then what is over, the latest first. */
function soonestFirst(one: Shown, other: Shown): number {
  const rank = ({ isOver, at }: Shown): number => (isOver ? 2 : at ? 0 : 1);
  return (
    rank(one) - rank(other) || (one.isOver ? other.at.localeCompare(one.at) : one.at.localeCompare(other.at))
  );
}

export function nextToday(): Trip | null {
  tripToday.closed ??= new Set(hidden.get().split(' '));
  const open = allToday().filter(trip => !tripToday.closed!.has(shown(trip).code));
  return open.sort((one, other) => soonestFirst(shown(one), shown(other)))[0] ?? null;
}

export function tripCard(trip: Trip): Html {
  const { code, title, about, opens } = shown(trip);
  return html`<article id="v37Trip" class="trip" ${tripToday.over && 'inert'}><button class="trip-t" ${tap(opens)}><small>Your trip today</small><b>${title}</b><small>${about}</small></button><button aria-label="Show me the way" ${tap('tripWay', code)}>${ki(
    'walk',
  )}</button><button aria-label="Close" ${tap('tripHide', code)}>${ki('close')}</button></article>`;
}

export function withTripToday(blocks: Block[]): Block[] | undefined {
  if (XS.mode !== 'home') {
    tripToday.trip = undefined;
    return;
  }
  if (tripToday.trip === undefined) Object.assign(tripToday, { trip: nextToday(), over: false });
  return tripToday.trip ? [{ name: 'trip today', markup: tripCard(tripToday.trip) }, ...blocks] : undefined;
}
