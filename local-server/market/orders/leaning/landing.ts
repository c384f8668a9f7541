import { orderFacts } from '../../../../src/places/orders/booking-note';
import { isBought, isOff, isOpen } from '../../../../src/places/orders/states';
import { momentOf } from '../../../../src/shell/calendar/dates';
import { AIRPORT } from '../../../../src/town/boats/jetty-list';
import { isRunning } from '../../../../src/town/boats/ride-states';
import { type KeptRide, ridesOf, wayOf } from '../../../boats/taxi/rides';
import { isOther, isSame } from '../../../staff/planning/same-flight';
import type { Town } from '../../../store/town';
import { beginsAt } from '../begins';
import { bookingIs, unheard } from '../changes';
import type { KeptOrder } from '../kept-order';
import { ofLine } from './goes-with';

/**
 * Who lands is fetched by boats, asked for as rides or booked like any other listing, and a porter waits where they arrive.
 * Which of them belong together is settled once, soon after they were booked: no delay changes that.
 */

interface ForLanding {
  /** All that is for one landing has the same code. `at` is when it would come if nobody were late. */
  landing?: { code: string; at: number };
}

declare module '../kept-order' {
  interface KeptOrder extends ForLanding {}
}

declare module '../../../boats/taxi/rides' {
  interface KeptRide extends ForLanding {}
}

/** A boat that fetches somebody from their flight, or a porter. */
export interface ForFlight extends Pick<KeptOrder, 'code' | 'person'> {
  item: { title: string };
  /** Its own record. */
  of: ForLanding;
  isRide: boolean;
  flight?: string;
  comes: boolean;
  isPaid: boolean;
  /** It was called off. */
  isOff: boolean;
  at: number;
  /** The same if nobody were late. */
  planned: number;
  /** When its guests land: whoever waits further away comes later. */
  lands: number;
}

function ofRide(ride: KeptRide): ForFlight {
  const { code, person, flight, made, status, for_at: at = made, landing } = ride;
  const comes = isRunning(ride);
  return {
    code,
    person,
    item: { title: wayOf(ride) },
    of: ride,
    isRide: true,
    flight,
    comes,
    isPaid: true,
    isOff: !comes && status !== 'completed',
    at,
    planned: landing?.at ?? ride.planned ?? at,
    lands: at,
  };
}

function ofOrder(order: KeptOrder): ForFlight {
  const { code, person, item, date_for, landing } = order;
  const { flight, lands } = orderFacts(order);
  const at = beginsAt(order);
  return {
    code,
    person,
    item,
    of: order,
    isRide: false,
    flight,
    comes: isOpen(order),
    isPaid: isBought(order),
    isOff: isOff(order),
    at,
    planned: landing?.at ?? (order.planned ? momentOf(order.planned) : at),
    lands: momentOf(`${date_for} ${lands}`),
  };
}

const isTimed = (order: KeptOrder): boolean => orderFacts(order).lands !== undefined;
const isBoat = (order: KeptOrder): boolean => order.cat === 'transport' && isTimed(order);

const boatsIn = (town: Town): ForFlight[] => [
  ...ridesOf(town)
    .filter(({ from }) => from === AIRPORT)
    .map(ofRide),
  ...town.orders.filter(isBoat).map(ofOrder),
];

/** The boat that a change is about, if it fetches somebody from their flight. */
export const boatIn = (town: Town, { code }: Pick<ForFlight, 'code'>): ForFlight | undefined =>
  boatsIn(town).find(one => one.code === code && one.of.landing);

/** The other boats that come, of those that are meant. */
export const otherBoats = (
  town: Town,
  { code }: ForFlight,
  isMeant: (other: ForFlight) => boolean,
): ForFlight[] => boatsIn(town).filter(one => one.comes && one.code !== code && isMeant(one));

const isWith = ({ landing }: ForLanding, { of }: ForFlight): boolean =>
  landing !== undefined && landing.code === of.landing?.code;

/** All else that was ordered for the landing of a boat: other boats, and whoever waits where they arrive. */
export const forLanding = ({ orders }: Town, boat: ForFlight): KeptOrder[] =>
  orders.filter(order => order !== boat.of && isOpen(order) && isWith(order, boat));

/** Whoever waits where its boats arrive. */
export const waitsFor = (town: Town, boat: ForFlight): KeptOrder[] =>
  forLanding(town, boat).filter(({ cat }) => cat !== 'transport');

/** The same, once no other boat comes for that landing. */
export const waitsForNobody = (town: Town, boat: ForFlight): KeptOrder[] =>
  otherBoats(town, boat, one => isWith(one.of, boat)).length ? [] : waitsFor(town, boat);

/** The last of some boats is so late; nothing where none comes. */
const lateOf = (boats: readonly ForFlight[]): number | undefined => {
  const last = Math.max(...boats.map(({ at }) => at));
  const late = boats.flatMap(({ at, planned }) => (at === last ? at - planned : []));
  return late.length ? Math.max(...late) : undefined;
};

/** So late come all who wait for the landing of a boat: with the last one. */
export const lateFor = (town: Town, boat: ForFlight): number | undefined =>
  lateOf(boatsIn(town).filter(one => one.comes && isWith(one.of, boat)));

// ---- which belong together ----

const HOUR = 3_600_000;
/** Landings so far from one another are on different days. */
const DAYS_APART = 12 * HOUR;

/** How far their landings lie apart, as they are now or as they were planned. */
const apart = (one: ForFlight, other: ForFlight): number =>
  Math.min(
    Math.abs(one.lands - other.lands),
    Math.abs(one.lands - one.at + one.planned - (other.lands - other.at + other.planned)),
  );

/**
 * They wait for one flight: by its number, else by the hour, for others of a family may land later that day. Who orders a boat
 * or a porter names that hour. Of a ride only its own is known, and what is booked in place of something may be for a better one.
 */
function isOneFlight(one: ForFlight, other: ForFlight): boolean {
  if (isSame(one, other)) return apart(one, other) < DAYS_APART;
  const isNamed = !one.isRide && !other.isRide && other.comes;
  return !isOther(one, other) && apart(one, other) <= (isNamed ? 0 : HOUR);
}

/** The boat for the same flight, if there is one; first the one in whose place this may have been booked. */
const sameFlight = (one: ForFlight, boats: readonly ForFlight[]): ForFlight | undefined =>
  boats
    .filter(boat => boat.of.landing && boat.person === one.person && (boat.comes || boat.isOff))
    .filter(boat => isOneFlight(one, boat))
    .sort(
      (a, b) =>
        Number(isSame(one, b)) - Number(isSame(one, a)) ||
        Number(a.comes) - Number(b.comes) ||
        apart(one, a) - apart(one, b),
    )[0];

/** As it was before what nobody has heard yet. */
function before(town: Town, one: ForFlight): ForFlight {
  const change = unheard(town, one);
  const at = change?.was ? beginsAt(change.was) : one.at;
  const isLate = one.of.landing !== undefined || one.planned !== one.at;
  const comes = one.comes || change?.now === 'off';
  return { ...one, comes, at, planned: isLate ? one.planned : at, lands: one.lands - one.at + at };
}

const belongs = (one: ForFlight, code: string, at: number): void => {
  one.of.landing = { code, at };
  one.planned = at;
};

/** Notes for which landing they come who were booked since this was asked last. */
export function settleLandings(town: Town): void {
  const isNew = ({ of, comes }: ForFlight): boolean => comes && !of.landing;
  const boats = boatsIn(town).map(boat => before(town, boat));
  const joins = (one: ForFlight, boat: ForFlight): void => {
    const late = lateOf(boats.filter(other => other.comes && isWith(other.of, boat))) ?? 0;
    belongs(one, boat.of.landing!.code, one.at - late);
  };
  for (const boat of boats.filter(isNew)) {
    const other = sameFlight(boat, boats);
    if (!other) belongs(boat, boat.code, boat.planned);
    else if (other.comes) joins(boat, other);
    else if (boat.isPaid) {
      // Its guest has booked it in place of that one: whoever waited for that comes with this.
      belongs(boat, other.of.landing!.code, other.planned);
      delete other.of.landing;
      bookingIs(town, boat, 'sure');
    }
  }
  for (const order of town.orders) {
    if (order.landing || !isOpen(order) || !isTimed(order) || isBoat(order)) continue;
    const porter = before(town, ofOrder(order));
    const own = ofLine(town, order);
    const coming = boats.filter(({ comes }) => comes);
    const named = boats.find(({ of }) => of === own && of.landing);
    const boat = named && apart(porter, named) < DAYS_APART ? named : sameFlight(porter, coming);
    if (boat) joins(porter, boat);
  }
}
