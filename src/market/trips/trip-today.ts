import type { MySailSeat } from '../../boats/sails/types';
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

/** An order, or seats that are paid on a sail. */
export type Trip = Order | MySailSeat;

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

const ofSeat = ({ token, title, day, at, jetty, captain }: MySailSeat): Shown => ({
  code: `sail-${token}`,
  title: wholeText(title),
  at,
  isOver: isHad({ status: 'paid', date_for: day, time: at }),
  about: html`${dotted(at, wholeText(jetty), captain)}`,
  opens: call('k23Open', token),
});

const shown = (trip: Trip): Shown => ('token' in trip ? ofSeat(trip) : ofOrder(trip));

/** A meal comes to the guest. */
const isToday = (order: Order): boolean => order.date_for === townDay() && !order.stage && isUnderWay(order);

const sailsToday = ({ day, paid, off, refund }: MySailSeat): boolean =>
  day === townDay() && paid && !off && !refund;

/** Where the phone keeps the person's seats on sails. */
export const seatsKey = (): string | undefined => copyKey('me/sails');

function seatsSeen(): MySailSeat[] {
  const key = seatsKey();
  return (key && (offlineCopy(key) as { seats?: MySailSeat[] } | null)?.seats) || [];
}

const allToday = (): Trip[] => [...ordersSeen().filter(isToday), ...seatsSeen().filter(sailsToday)];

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
