import { closedOn } from '../../../src/places/catalogue/opening';
import { isToPay } from '../../../src/places/orders/states';
import { comingTo } from '../../../src/places/who-comes';
import type { CountsOn, Way } from '../../../src/server/taken-away/types';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { type Ask, Refusal, refuse } from '../../asking/ask';
import { record } from '../../asking/fields';
import { type Called, type Party, business as partyOf } from '../../concerned/kind';
import { isAsAgreed, noPlace } from '../../market/booking/rooms';
import { fewerFit, roomIn } from '../../market/booking/same-thing';
import { deliveryWith } from '../../market/delivery/kept-deliveries';
import { leaves } from '../../market/delivery/under-way';
import { startsAt } from '../../market/orders/begins';
import { bookingIs } from '../../market/orders/changes';
import { handing } from '../../market/orders/handing-over';
import { guestOf, type KeptOrder, listingOf, wasHad } from '../../market/orders/kept-order';
import { boatRests, lackOf, sailsBy } from '../../market/orders/lacking';
import { guestGoesTo, isElsewhere } from '../../market/orders/leaning/where-routes';
import { comesBack } from '../../market/orders/money-back';
import { orderOff } from '../../market/orders/not-offered';
import { openOrders } from '../../market/orders/open-orders';
import { whichOrder } from '../../market/orders/order-notes';
import { wishOf } from '../../market/orders/orders';
import { mustGiveBack } from '../../market/orders/whose-order';
import { askedAway } from '../../market/trips/too-windy';
import { withId } from '../../store/lists';
import type { Business, Town } from '../../store/town';
import { allOwed } from '../owner/all-promises';

/**
 * Whatever a business takes away from what it sells goes through one question first: who has paid for it, or was promised
 * it? Its people read them before the change counts, and say for each what becomes of it.
 */

/** What will be different in the town. */
type Later = Partial<Pick<Town, 'businesses' | 'items' | 'boats'>>;

export const instead = <T extends { id: number }>(all: readonly T[], changed: T): T[] =>
  all.map(one => (one.id === changed.id ? changed : one));

interface Loss {
  /** In the town as it will be, or as it is; `now` is always that. */
  lost(town: Town, order: KeptOrder, now: Town): boolean;
  ways(order: KeptOrder): Way[];
}

/** What an order can lose, and what can become of it then. */
const LOSSES: Loss[] = [
  {
    lost: (town, order) => withId(town.businesses, order.business)?.status === 'suspended',
    // Who has paid is still seen through; nobody pays a closed business.
    ways: order => (isToPay(order) ? ['off'] : ['keep', 'off']),
  },
  { lost: (town, order) => lackOf(town, order) === 'boat', ways: () => ['off'] },
  {
    lost: boatRests,
    ways: order => (sailsBy(order) > Date.now() ? ['repair', ...movesOrEnds(order)] : movesOrEnds(order)),
  },
  {
    // Who has paid has it also when it is hidden; but a house may be hidden because somebody lives there for a year.
    lost: (town, order) =>
      (isToPay(order) || order.cat === 'stay') && listingOf(town, order)?.status !== 'live',
    ways: () => ['keep', 'off'],
  },
  {
    // It lies in its shop, and nobody is there before its guest would have their money back.
    lost: (town, order) => closedOn(withId(town.businesses, order.business)?.closed, leavesShop(town, order)),
    ways: () => ['keep', 'off'],
  },
  {
    // No other day has a larger boat.
    lost: (town, order) => isTooSmall(town, order),
    ways: () => ['off'],
  },
  {
    lost(town, order) {
      const item = listingOf(town, order);
      const isDated = order.date_for || order.food;
      return Boolean(item && isDated) && !isAsAgreed(town, item!, wishOf(order), Date.now(), order.code);
    },
    ways: order => ['keep', ...movesOrEnds(order)],
  },
  {
    // It leaves from elsewhere, or its shop has moved: who comes there knows the old place.
    lost: (town, order, now) => isElsewhere(guestGoesTo(town, order), guestGoesTo(now, order)),
    ways: () => ['keep', 'off'],
  },
];

/** Its boat does not take all of its guests. */
function isTooSmall(town: Town, order: KeptOrder): boolean {
  const item = listingOf(town, order);
  return Boolean(item?.boat_id) && fewerFit(town, item!, comingTo(order)) !== undefined;
}

/** Why it is called off, as its guest reads it. */
function whyOff(town: Town, later: Town, order: KeptOrder): string {
  const [before, now] = [town, later].map(one => {
    const item = listingOf(one, order);
    return item?.boat_id ? roomIn(one, item) : 0;
  });
  return now && now < before! ? 'The boat takes fewer people now' : 'The business cancelled it';
}

/** Of those who share a boat that gets smaller only so many can be kept as it takes. */
function mustFit(ask: Ask, later: Town, order: KeptOrder): void {
  const item = listingOf(later, order);
  if (!item?.boat_id || later.boats === ask.town.boats) return;
  const chosen = record(ask.body, 'promised');
  const orders = later.orders.filter(({ code }) => !chosen[code] || chosen[code] === 'keep');
  const full = (town: Town): string => noPlace(town, item, wishOf(order), Date.now(), order.code);
  if (full({ ...later, orders }) && !full(ask.town))
    refuse(
      409,
      `Not all whom you keep on ${nice(order.date_for ?? '')} fit on this boat: call some of them off`,
    );
}

/** Who has paid for a day chooses another one in the app. */
const movesOrEnds = (order: KeptOrder): Way[] =>
  isToPay(order) || order.food || !order.person ? ['off'] : ['day', 'off'];

/** The day on which shopping has to leave its shop at the latest; empty for everything else, and for what waits without end. */
function leavesShop(town: Town, order: KeptOrder): string {
  const delivery = deliveryWith(town, order);
  const at = delivery ? leaves(delivery) : handing(town, order)?.until;
  return at && Number.isFinite(at) ? townDay(0, at) : '';
}

/** The ways that are left for an order after all that it would lose; none when it loses nothing. */
function waysFor(town: Town, later: Town, order: KeptOrder): Way[] {
  const lost = LOSSES.filter(loss => loss.lost(later, order, town) && !loss.lost(town, order, town));
  const [first = [], ...others] = lost.map(({ ways }) => ways(order));
  return first.filter(way => others.every(ways => ways.includes(way)));
}

export interface Counting extends CountsOn {
  /** Makes sure that the person of a request may choose so. */
  may?(ask: Ask, way: Way): void;
  goes(way: Way): void;
}

const bookings = (town: Town, later: Town, { id }: Business): Counting[] =>
  openOrders(town)
    .filter(order => order.business === id && !wasHad(order) && !order.lacks)
    .sort((one, other) => (startsAt(one) ?? 0) - (startsAt(other) ?? 0))
    .flatMap(order => {
      const ways = waysFor(town, later, order);
      const { name, phone } = guestOf(town, order);
      const there = guestGoesTo(later, order);
      const where = isElsewhere(there, guestGoesTo(town, order)) ? there?.text : undefined;
      return ways.length
        ? {
            code: order.code,
            what: whichOrder(order),
            who: name,
            phone,
            back: isToPay(order) ? (order.shared ?? 0) : comesBack(town, order).back,
            ways,
            where,
            may: (ask, way) =>
              way === 'keep'
                ? mustFit(ask, later, order)
                : (way === 'day' || way === 'off') && !isToPay(order) && mustGiveBack(ask, order),
            goes(way) {
              if (way === 'day') askedAway(town, order);
              else if (way === 'off') orderOff(town, order, whyOff(town, later, order));
              else order.stays = order.date_for ?? '';
              if (way === 'keep' && where) bookingIs(town, order, 'at another place');
            },
          }
        : [];
    });

/** Whether a business is closed on a day by now, and was not before. */
function closing(later: Town, { id, closed }: Pick<Business, 'id' | 'closed'>): (day?: string) => boolean {
  const closes = withId(later.businesses, id)?.closed;
  return (day = '') => closedOn(closes, day) && !closedOn(closed, day);
}

/** How something that is no booking is listed. */
export function named(
  town: Town,
  { code, says }: Called,
  to: readonly number[] = [],
): Omit<CountsOn, 'ways'> {
  const people = town.people.filter(({ id }) => to.includes(id));
  return {
    code,
    what: says,
    who: joined(...people.map(({ name }) => name)),
    phone: people.length === 1 ? people[0]!.phone : '',
    back: 0,
  };
}

/**
 * Sails, rides and seats go to others with their boat; on a day that is closed, or with a boat that gets too small for all of
 * them, its business can still keep them.
 */
function besides(town: Town, later: Town, { id, closed }: Business, gone?: Party): Counting[] {
  const own = partyOf(id);
  const shuts = closing(later, { id, closed });
  return allOwed(town).flatMap(({ called, by, needs, to, off, keeps, allFit }) => {
    const isTooSmall = allFit !== undefined && !allFit(later) && allFit(town);
    const isGone = gone !== undefined && needs.includes(gone);
    const lacks = isGone || isTooSmall;
    const isShut = by.includes(own) && shuts(called?.day);
    if (!called || !(lacks || isShut)) return [];
    const ends = called.ends ? 'off' : 'others';
    return {
      ...named(town, called, to),
      ways: lacks && !keeps ? [ends] : off ? ['keep', ends] : ['keep'],
      // What goes with its boat ends, or is given to others, when that is gone.
      goes: way => (way !== 'keep' ? void (!isGone && off?.(own)) : lacks && keeps?.()),
    };
  });
}

/**
 * Ends a request that would take something from somebody, until it says what becomes of each of them; then that is done.
 * `gone` is a boat that does nothing more; `others` lose something that is no booking of the business.
 */
export function askFirst(
  ask: Ask,
  business: Business,
  changes: Later,
  gone?: Party,
  others: readonly Counting[] = [],
): void {
  const { town } = ask;
  const later: Town = { ...town, ...changes };
  asksAbout(ask, [...bookings(town, later, business), ...besides(town, later, business, gone), ...others]);
  const [own, shuts] = [partyOf(business.id), closing(later, business)];
  for (const { by, open_on, off } of allOwed(town)) if (by.includes(own) && shuts(open_on)) off?.(own);
}

/** The same for somebody who marks days off: who has booked them on one of those? */
export function daysAskedFirst(ask: Ask, gone: Party, days: readonly string[]): void {
  const { town } = ask;
  asksAbout(
    ask,
    allOwed(town).flatMap(({ called, needs, to, off }): Counting[] => {
      const [first, last] = called?.takes ?? [];
      if (!called || !first || !needs.includes(gone)) return [];
      if (!days.some(day => first <= day && day <= last!)) return [];
      const goes = (way: Way) => void (way === 'off' && off?.(gone));
      return [{ ...named(town, called, to), ways: ['keep', 'off'], goes }];
    }),
  );
}

/** Ends the request until it says for each which way it goes; then that is done. */
export function asksAbout(ask: Ask, all: readonly Counting[]): void {
  const chosen = record(ask.body, 'promised');
  const wayOf = ({ code, ways }: Counting): Way | undefined => ways.find(way => way === chosen[code]);
  if (!all.every(wayOf)) {
    const now = all.map(({ may: _, goes: __, ...shown }): CountsOn => shown);
    throw new Refusal(409, 'Somebody counts on this: say what becomes of it', { reason: 'promised', now });
  }
  for (const one of all) one.may?.(ask, wayOf(one)!);
  for (const one of all) one.goes(wayOf(one)!);
}
