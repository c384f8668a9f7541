import { isOpen, lastDay } from '../../../../src/places/orders/states';
import { comesAt } from '../../../hire/states';
import { hiredOn, hiredWith, hireGoesOn, hireOff, stillHired } from '../../../hire/with-booking';
import type { Town } from '../../../store/town';
import { STAY } from '../../../store/waiting';
import { beginsAt, startsAt } from '../begins';
import { type Booking, becomes, type Change, type Leans } from '../changes';
import { ended, OFF } from '../ending';
import { isUnsure, type KeptOrder } from '../kept-order';
import { boatIn, forLanding, waitsForNobody } from './landing';
import { goesAhead, loses, stillWanted } from './losses';

/**
 * What somebody has booked for one occasion: a package, the rooms of a family, the boat and the porter for one landing. When a
 * part of it falls away and its guest has not wished so, they choose what becomes of the rest: it stands, or all of its money
 * comes back.
 */

const HOUR = 3_600_000;

const isDated = ({ date_for, food, cat }: KeptOrder): boolean => Boolean(date_for) && !food && cat !== 'shop';

const daysMeet = (one: KeptOrder, other: KeptOrder): boolean =>
  one.date_for! <= lastDay(other) && other.date_for! <= lastDay(one);

/** What is not sure itself has a question of its own. */
const isAhead = (order: KeptOrder): boolean =>
  isOpen(order) && !isUnsure(order) && (startsAt(order) ?? Number.POSITIVE_INFINITY) > Date.now();

/** What was added to a booking, such as a guide. */
const addedTo = ({ orders }: Town, { code }: Booking): KeptOrder[] =>
  orders.filter(one => one.goes_with === code && isAhead(one));

/** Whoever waits for a boat. */
function waitingFor(town: Town, booking: Booking): KeptOrder[] {
  const boat = boatIn(town, booking);
  return boat ? waitsForNobody(town, boat).filter(isAhead) : [];
}

/** All else of the same occasion. */
function bookedWith(town: Town, { was, ...change }: Change, order: KeptOrder): KeptOrder[] {
  const boat = boatIn(town, change);
  const boats = boat ? forLanding(town, boat).filter(({ cat }) => cat === 'transport') : [];
  const isBeside = (one: KeptOrder): boolean =>
    isDated(order) && isDated(one) && order.business === one.business && daysMeet({ ...order, ...was }, one);
  return town.orders.filter(
    one =>
      one !== order &&
      one.person === order.person &&
      one.person > 0 &&
      isAhead(one) &&
      (order.together?.includes(one.code) || boats.includes(one) || isBeside(one)),
  );
}

/** What its guest wants only as long as they have this. */
export const onlyWith = (town: Town, booking: Booking): KeptOrder[] => [
  ...addedTo(town, booking),
  ...waitingFor(town, booking),
];

/** A friend may have paid for what somebody's porter waits for, and has cancelled it: not they themselves. */
const readBy = ({ person }: Pick<KeptOrder, 'person'>, change: Change): Change =>
  change.person === person || change.by !== 'guest' ? change : { ...change, by: 'nobody' };

function askAboutRest(town: Town, change: Change, order?: KeptOrder): void {
  const { by, title, was } = change;
  // Who waits for a ride comes at its new hour: late-boat.ts.
  if (was && (!order || was.date_for === order.date_for)) return;
  // Nobody has counted on what was never paid.
  if (by === 'nobody' && !order?.paid_at) return;
  const rest = new Set(onlyWith(town, change));
  if (by === 'seller' && order) for (const one of bookedWith(town, change, order)) rest.add(one);
  for (const one of rest) {
    const hasMovedAlong = was && one.date_for === order?.date_for;
    if (hasMovedAlong) continue;
    // Of two bookings of the same the hour tells which one it was.
    const isAlike = one.item.title === title && order?.time;
    const told = isAlike ? { ...change, title: `${title} (${order.time})` } : change;
    if (by === 'seller') loses(town, one, told);
    // Who has cancelled a boat may have forgotten the porter who waits for it.
    else stillWanted(town, one, becomes(readBy(one, told)));
  }
  for (const hire of hiredWith(town, change))
    if (!was || !hiredOn(town, hire, order!.date_for!, title))
      stillHired(town, hire, becomes(readBy(hire, change)), by);
}

/** It would begin then, or with its booking; an hour before somebody sets out. */
const setsOut = ({ date_for, time }: KeptOrder, booking: Booking): number =>
  beginsAt({ date_for, time: time || booking.time || null }) - HOUR;

/** What else belongs to the occasion: its guest says whether they still want it. */
export const restOfOccasion: Leans = {
  off: askAboutRest,
  unsure: askAboutRest,
  'at another time': askAboutRest,
  sure(town, change) {
    for (const hire of hiredWith(town, change)) hireGoesOn(town, hire);
    goesAhead(town, change.code);
  },
  hangs: (town, booking) => [
    ...addedTo(town, booking).map(one => ({
      orders: [one],
      waits: {
        until: setsOut(one, booking),
        off(why: string) {
          ended(town, one, Date.now(), why, 100, STAY);
        },
      },
    })),
    // Who lands needs a porter with any boat.
    ...waitingFor(town, booking).map(one => ({ orders: [one] })),
    ...hiredWith(town, booking).map(hire => ({
      orders: [],
      hire,
      waits: {
        until: comesAt(hire, booking.time || undefined) - HOUR,
        off: (why: string) => hireOff(town, hire, { title: OFF, more: why }),
      },
    })),
  ],
};
