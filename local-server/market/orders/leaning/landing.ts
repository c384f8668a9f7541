import { orderFacts } from '../../../../src/places/orders/booking-note';
import { isOpen } from '../../../../src/places/orders/states';
import { momentOf } from '../../../../src/shell/calendar/dates';
import { AIRPORT } from '../../../../src/town/boats/jetty-list';
import { isRunning } from '../../../../src/town/boats/ride-states';
import { type KeptRide, ridesOf } from '../../../boats/taxi/rides';
import { isOther, isSame } from '../../../staff/planning/same-flight';
import type { Town } from '../../../store/town';
import { beginsAt } from '../begins';
import type { Change } from '../changes';
import type { KeptOrder } from '../kept-order';

/** Who lands is fetched by boats, asked for as rides or booked like any other listing, and a porter waits where they arrive. */

export interface ForFlight {
  code: string;
  flight?: string;
  at: number;
  /** The same before there was any delay: by that it is known which belong together. */
  planned: number;
}

const ofRide = ({ code, flight, made, for_at = made, planned }: KeptRide, was = for_at): ForFlight => ({
  code,
  flight,
  at: for_at,
  planned: planned ?? was,
});

/** Of a booking the moment of landing counts: whoever waits further away comes later. */
function ofOrder(order: KeptOrder, was = beginsAt(order)): ForFlight {
  const { flight, lands } = orderFacts(order);
  const { code, date_for, planned } = order;
  const at = beginsAt(order);
  const late = at - (planned ? momentOf(planned) : was);
  return { code, flight, at, planned: momentOf(`${date_for} ${lands}`) - late };
}

const isTimed = (order: KeptOrder): boolean => orderFacts(order).lands !== undefined;
const isBoat = (order: KeptOrder): boolean => order.cat === 'transport' && isTimed(order);

/** The boat that a change is about, if it fetches somebody from their flight. */
export function boatIn(town: Town, { code, was }: Pick<Change, 'code' | 'was'>): ForFlight | undefined {
  const before = was && beginsAt(was);
  const order = town.orders.find(one => one.code === code);
  if (order) return isBoat(order) ? ofOrder(order, before) : undefined;
  const ride = ridesOf(town).find(one => one.code === code && one.from === AIRPORT);
  return ride && ofRide(ride, before);
}

/** The other boats that come for somebody. */
const otherBoats = (town: Town, person: number, { code }: ForFlight): ForFlight[] =>
  [
    ...ridesOf(town)
      .filter(ride => ride.person === person && ride.from === AIRPORT && isRunning(ride))
      .map(ride => ofRide(ride)),
    ...town.orders
      .filter(order => order.person === person && isOpen(order) && isBoat(order))
      .map(order => ofOrder(order)),
  ].filter(one => one.code !== code);

/** When it and the others that are meant come, before a change and since. */
export function boatTimes(
  town: Town,
  { now, was, person }: Change,
  boat: ForFlight,
  isMeant: (other: ForFlight) => boolean,
): Record<'before' | 'since', number[]> {
  const others = otherBoats(town, person, boat)
    .filter(isMeant)
    .map(({ at }) => at);
  return {
    before: now === 'sure' ? others : [...others, was ? beginsAt(was) : boat.at],
    since: now === 'off' ? others : [...others, boat.at],
  };
}

const HOUR = 3_600_000;

/** They wait for one flight: by its number, else by the hour, for others of a family may land later that day. */
export function isOneFlight(one: ForFlight, other: ForFlight): boolean {
  const apart = Math.abs(one.planned - other.planned);
  return isSame(one, other) ? apart < 12 * HOUR : !isOther(one, other) && apart <= HOUR;
}

/** All else that somebody has booked for the flight of a boat: other boats, and whoever waits where they arrive. */
export const forFlight = ({ orders }: Town, person: number, boat: ForFlight): KeptOrder[] =>
  orders.filter(
    order =>
      order.person === person &&
      order.code !== boat.code &&
      isOpen(order) &&
      isTimed(order) &&
      isOneFlight(ofOrder(order), boat),
  );

/** Whoever waits where its boats arrive. */
export const waitsFor = (town: Town, person: number, boat: ForFlight): KeptOrder[] =>
  forFlight(town, person, boat).filter(({ cat }) => cat !== 'transport');

/** The same, once no other boat comes for that flight. */
export const waitsForNobody = (town: Town, person: number, boat: ForFlight): KeptOrder[] =>
  otherBoats(town, person, boat).some(one => isOneFlight(one, boat)) ? [] : waitsFor(town, person, boat);
