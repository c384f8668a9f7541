import type { Order } from '../../../../src/market/types';
import { orderFacts, waitsForFlight } from '../../../../src/places/orders/booking-note';
import { isToPay, isWithSeller } from '../../../../src/places/orders/states';
import { momentOf, townTime } from '../../../../src/shell/calendar/dates';
import { money0 } from '../../../../src/shell/text/money';
import { type Ask, refuse } from '../../../asking/ask';
import { flag, text } from '../../../asking/fields';
import type { Town } from '../../../store/town';
import { costOf } from '../../booking/day-price';
import { whyNot } from '../../booking/rooms';
import { closePayment } from '../../paying/kept-payments';
import { type Change, type Leans, moveBooking } from '../changes';
import { type KeptOrder, listingOf } from '../kept-order';
import { giveBack, leftOf } from '../money-back';
import { holdsNow } from '../order-facts';
import { wishOf } from '../orders';
import { boatIn, forLanding, lateFor, waitsFor } from './landing';
import { goesAhead, loses } from './losses';

/** A flight is late, and with it the boat that fetches its guests and the porter who waits at the jetty. */

const hourOf = ({ date_for, time }: KeptOrder): number => momentOf(`${date_for} ${time}`);

/** It was booked for a flight, at an hour that its guest named, and that hour is still ahead. */
const canWait = (town: Town, order: KeptOrder): boolean =>
  waitsForFlight(orderFacts(order)) &&
  (isToPay(order) || isWithSeller(order)) &&
  hourOf(order) > Date.now() &&
  !listingOf(town, order)?.more?.times?.length;

/** Whether the guest can have the boat come at another hour, and which hour they say. */
export function movesBy(town: Town, order: KeptOrder): Order['moves'] {
  if (order.cat !== 'transport' || !canWait(town, order)) return undefined;
  return orderFacts(order).lands ? 'lands' : 'comes';
}

/** Moves a boat, and whatever else was booked for the same landing by as much: all of it, or nothing. */
export function moveBoat({ town, body }: Ask, boat: KeptOrder): void {
  if (!movesBy(town, boat)) refuse(409, 'Your boat is on its way: call its captain');
  const at = momentOf(text(body, 'at'));
  if (Number.isNaN(at)) refuse(400, 'Pick the date first');
  if (at <= Date.now()) refuse(400, 'This time is over — pick a later one');
  const by = at - hourOf(boat);
  if (!by) return;
  const landing = boatIn(town, boat);
  const isOwn = (one: KeptOrder): boolean => one.person === boat.person && canWait(town, one);
  const others = landing ? forLanding(town, landing).filter(isOwn) : [];
  const moved = [boat, ...others].map(order => ({ order, change: hourAfter(order, by) }));
  const full = moved.map(one => whyNotThen(town, one)).find(Boolean);
  if (full) refuse(409, full);
  const dearer = moved.reduce((sum, { order, change }) => sum + Math.max(0, moreOn(town, order, change)), 0);
  if (dearer && !flag(body, 'dearer'))
    refuse(
      409,
      `On that day it costs ${money0(dearer)} more. Tap once more to have it all the same.`,
      'dearer',
    );
  for (const one of moved) move(town, one, by);
}

interface Move {
  order: KeptOrder;
  change: ReturnType<typeof hourAfter>;
}

/** Another hour may have no place for it. */
function whyNotThen(town: Town, { order, change }: Move): string {
  const item = listingOf(town, order);
  const wish = { ...wishOf(order), ...change, day: change.date_for };
  return item ? whyNot(town, item, wish, Date.now(), order.code) : 'It is not offered any more';
}

function move(town: Town, { order, change }: Move, by: number): void {
  const more = moreOn(town, order, change);
  if (change.date_for !== order.date_for) order.first_day ??= order.date_for!;
  const { lands } = orderFacts(order);
  const landsAt = lands && townTime(momentOf(`${order.date_for} ${lands}`) + by).slice(11);
  moveBooking(town, order, change, 'guest');
  holdsNow(order, { time: change.time, lands: landsAt });
  settle(town, order, more);
}

/** Whoever waits comes with the last boat of the flight. Where they cannot come later, their guest is asked. */
function withLastBoat(town: Town, change: Change, booked?: KeptOrder): void {
  const boat = boatIn(town, change);
  const late = boat && lateFor(town, boat);
  // When no boat comes, their guest says whether they still do: booked-with.ts.
  if (late === undefined) return;
  const moves = change.now === 'at another time';
  let allCome = true;
  for (const order of waitsFor(town, boat!)) {
    const by = order.landing!.at + late - hourOf(order);
    // With a boat that was booked like any other listing those of its own guest have moved already.
    if (!by || !canWait(town, order) || (moves && order.person === booked?.person)) continue;
    const one: Move = { order, change: hourAfter(order, by) };
    const fits = !whyNotThen(town, one) && moreOn(town, order, one.change) <= 0;
    if (fits) move(town, one, by);
    else if (by > 0) {
      loses(town, order, { ...change, why: `${change.title} is at another time` });
      allCome = false;
    }
  }
  if (moves && allCome && !booked) goesAhead(town, change.code);
}

export const porters: Leans = {
  off: withLastBoat,
  sure: withLastBoat,
  'at another time': withLastBoat,
};

/** What an order costs more on another day; less than nothing when that is a cheaper one. */
function moreOn(town: Town, order: KeptOrder, { date_for }: { date_for: string }): number {
  const item = listingOf(town, order);
  const { qty } = order;
  if (!item || !order.date_for || date_for === order.date_for) return 0;
  const on = (date: string): number => costOf(town, item, { qty, date });
  return on(date_for) - on(order.date_for);
}

/** What its new day costs more is still to be paid; what it costs less goes back. */
function settle(town: Town, order: KeptOrder, more: number): void {
  if (!more) return;
  if (isToPay(order)) {
    closePayment(town, order.code, 'The price has changed');
    order.amount = Math.max(0, order.amount + more);
    return;
  }
  const rest = (order.left ?? 0) + more;
  order.left = Math.max(0, rest) || undefined;
  const amount = Math.min(-rest, leftOf(order));
  giveBack(town, order, { amount, reason: 'Another day costs less', by: 0, at: Date.now() });
}

/** Each delay is counted from the flight's own hour, also the one that its guest has heard of first. */
function hourAfter(order: KeptOrder, by: number) {
  const before = hourOf(order);
  const [date_for = '', time = ''] = townTime(before + by).split(' ');
  const planned = order.planned ?? townTime(before);
  return {
    date_for,
    time,
    planned: `${date_for} ${time}` > planned ? planned : undefined,
  };
}
