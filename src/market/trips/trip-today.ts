import type { Timeline, TimelineEvent } from '../../me/trips/types';
import { ordersSeen } from '../../places/orders/my-orders';
import { notAsBooked } from '../../places/orders/order-words';
import { isHad, isUnderWay } from '../../places/orders/states';
import { stepTitle } from '../../places/orders/step-title';
import { copyKey, offlineCopy } from '../../server/copies/offline-copies';
import { townDay } from '../../shell/calendar/dates';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { dotted, type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { storedText } from '../../shell/storage/stored';
import { wholeText } from '../../shell/text/words';
import type { Order } from '../types';

/** What the guest has booked for today stands over the sheet from its first picture on: the phone knows it already. */

export const hidden = storedText('qz37-trip-x');

/** Whatever somebody has booked, of each kind; the phone knows more of an order. */
export type Trip = TimelineEvent & { code: string; order?: Order };

export const tripToday = {
  /** The trip whose card stands there. While undefined the next drawing of the sheet looks for it. */
  trip: undefined as Trip | null | undefined,
  /** It was called off, or its day is over: until somebody comes back to the sheet, its place stays empty. */
  over: false,
  /** Codes of the trips whose card was closed. */
  closed: undefined as Set<string> | undefined,
};

const ofOrder = (order: Order): Trip => {
  const { code, item, time, provider } = order;
  return {
    order,
    code,
    kind: 'booking',
    title: item.title,
    as_written: true,
    at: `${townDay()} ${time ?? ''}`,
    who: provider?.name,
    status: '',
  };
};

const timeOf = ({ at, time_known }: Trip): string => (time_known === false ? '' : at.slice(11, 16));

const isOver = (trip: Trip): boolean =>
  isHad(trip.order ?? { status: 'paid', date_for: townDay(), time: timeOf(trip) });

/** A meal comes to the guest. */
const isToday = (order: Order): boolean => order.date_for === townDay() && !order.stage && isUnderWay(order);

/** Where the phone keeps the steps of the person's trip. */
export const stepsKey = (): string | undefined => copyKey('me/timeline');

function stepsToday(): Trip[] {
  const key = stepsKey();
  const { events = [] } = ((key && offlineCopy(key)) || {}) as Timeline;
  return events.flatMap(one =>
    one.code && !one.own_card && one.at.startsWith(townDay()) ? { ...one, code: one.code } : [],
  );
}

const allToday = (): Trip[] => [...ordersSeen().filter(isToday).map(ofOrder), ...stepsToday()];

export const tripWith = (code: string): Trip | undefined => allToday().find(trip => trip.code === code);

/** What is still to be had stands first in the order of its hours, then what has none, then what is over, the latest first. */
function soonestFirst(one: Trip, other: Trip): number {
  const rank = (trip: Trip): number => (isOver(trip) ? 2 : timeOf(trip) ? 0 : 1);
  const later = timeOf(one).localeCompare(timeOf(other));
  return rank(one) - rank(other) || (isOver(one) ? -later : later);
}

export function nextToday(): Trip | null {
  tripToday.closed ??= new Set(hidden.get().split(' '));
  const open = allToday().filter(({ code }) => !tripToday.closed!.has(code));
  return open.sort(soonestFirst)[0] ?? null;
}

/** What is known of it. */
export const opensTrip = ({ order, opens = '' }: Trip): Action =>
  order ? call('go', 'trips') : call('v38Go', opens);

export function tripCard(trip: Trip): Html {
  const { code, where = '', who, order } = trip;
  const isOther = order && notAsBooked(order);
  return html`<article id="v37Trip" class="trip" ${tripToday.over && 'inert'}><button class="trip-t" ${tap(opensTrip(trip))}><small>${isOther ? label(isOther) : html`Your trip today`}</small><b>${stepTitle(trip)}</b><small>${dotted(
    timeOf(trip),
    wholeText(where),
    who,
    order && html`Ref ${code}`,
  )}</small></button>${
    !isOther && html`<button aria-label="Show me the way" ${tap('tripWay', code)}>${ki('walk')}</button>`
  }<button aria-label="Close" ${tap('tripHide', code)}>${ki('close')}</button></article>`;
}

export function withTripToday(blocks: Block[]): Block[] | undefined {
  if (XS.mode !== 'home') {
    tripToday.trip = undefined;
    return;
  }
  if (tripToday.trip === undefined) Object.assign(tripToday, { trip: nextToday(), over: false });
  return tripToday.trip ? [{ name: 'trip today', markup: tripCard(tripToday.trip) }, ...blocks] : undefined;
}
