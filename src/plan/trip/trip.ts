import { hasLeft, inTownFrom } from '../../market/trips/hours';
import { flightSaid, partySaid, sayVisit, visitDays } from '../../places/visit';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { add, daysBetween, from, townDay, v346Fmt, v346Hm } from '../../shell/calendar/dates';
import { BEFORE_FLIGHT } from '../../town/boats/timetable';
import { movedTo } from '../other-dates';
import { SHARED, unlisted } from '../outings';
import { guestTrip, stayOf } from '../stay';
import { datesSaid } from './dates';
import type { GuestTrip, TripItem } from './types';

/** The visit as it is planned: its days, and what stands on them. */

const NIGHTS = 3;

const NEW: Omit<GuestTrip, 'arrive' | 'leave' | 'days'> = {
  by: 'fly',
  area: '',
  adults: 2,
  kids: 0,
  older: false,
  wheel: false,
  budget: 0,
  airline: '',
  flight: '',
  land: '',
  fly: '',
  boat: '',
  saved: 0,
  step: 0,
};

export function k32TripNew(given: Partial<GuestTrip> = {}): GuestTrip {
  const { from: arrive, to: leave } = given.arrive
    ? { from: given.arrive, to: add(given.arrive, NIGHTS) }
    : (visitDays() ?? { from: townDay(), to: townDay(NIGHTS) });
  return { ...NEW, arrive, leave, days: {}, ...given };
}

/** The flights of these days, as they were last spoken of on any screen. */
function flown({ arrive, leave }: GuestTrip): Partial<GuestTrip> {
  const [into, out] = [flightSaid('arrive'), flightSaid('depart')];
  return {
    ...(into?.at.startsWith(arrive) && { flight: into.flight, land: into.at.slice(11) }),
    ...(out?.at.startsWith(leave) && { fly: out.at.slice(11) }),
  };
}

/** What has a date of its own goes to no other day, nor does what belongs to it. */
const isDated = ({ key, for: of = key }: TripItem): boolean => /^ev\d/.test(of);

/**
 * The trip on other dates. What stood on a day that is left out goes to the same day of the new ones, from the second to
 * the second; what cannot waits for its date.
 */
function onDates(trip: GuestTrip, arrive: string, leave: string): GuestTrip {
  const [before, after] = [k32Days(trip), k32Days({ arrive, leave })];
  const next = { ...trip, arrive, leave, days: {} as GuestTrip['days'] };
  const items = Object.entries(trip.days).flatMap(([day, on]) => on.map(item => ({ day, item })));
  for (const { day, item } of items) {
    const same = isDated(item) ? day : (movedTo(day, before, after) ?? day);
    const at = (key: string): string => key.replace(day, same);
    put(next, same, { ...item, key: at(item.key), for: item.for && at(item.for) });
  }
  if (items.some(({ item }) => isTravel(item))) travel(next);
  return next;
}

/** The visit that is planned now, on the days that were said last; one that is over makes room for the next. */
export function planned(): GuestTrip {
  const trip = stayOf() ?? k32TripNew();
  const dates = datesSaid(trip);
  const its = dates === trip ? trip : onDates(trip, dates.arrive, dates.leave);
  return { ...its, ...partySaid(), ...flown(its) };
}

/** What was planned for days on which nobody is in town any more. */
export const leftOut = (trip: GuestTrip): TripItem[] =>
  Object.entries(trip.days).flatMap(([day, items]) =>
    day < townDay() || k32Days(trip).includes(day) ? [] : items.filter(item => !item.for && !isTravel(item)),
  );

/** Keeps the visit, on the phone and for whoever is signed in also with the town. */
export function k32Keep(changed: GuestTrip): void {
  const before = planned();
  const { arrive, leave } = changed;
  const isSame = arrive === before.arrive && leave === before.leave;
  const trip = isSame
    ? changed
    : onDates({ ...changed, arrive: before.arrive, leave: before.leave }, arrive, leave);
  if (Object.values(trip.days).flat().some(isTravel)) travel(trip);
  if (!isSame) sayVisit({ from: arrive, to: leave });
  guestTrip.set(trip);
  if (!SV.on || !SV.user) return;
  const people = (trip.adults || 1) + trip.kids;
  // The phone has it; the next change sends all of it again.
  api('POST', 'me/trip', { trip: { ...trip, people } }).catch(() => undefined);
}

const MOST_DAYS = 30;

/** The days of the stay. */
export const k32Days = ({ arrive, leave }: Pick<GuestTrip, 'arrive' | 'leave'>): string[] =>
  from(arrive, Math.min(MOST_DAYS, Math.max(0, daysBetween(arrive, leave) + 1)));

/** The first of them on which something can still be done. */
export const firstAhead = ({ arrive }: GuestTrip): string => [arrive, townDay()].sort()[1]!;

/** When the sunset sails leave. */
export const AT_SUNSET = '17:00';

/** Whether who comes or leaves that day can sail into its sunset. */
export const hasSunset = (day: string): boolean =>
  inTownFrom(day) <= AT_SUNSET && !hasLeft(day, unlisted(AT_SUNSET, SHARED).ends);

/** Nobody sails on the day on which they arrive, unless it is the only one. */
export const secondDay = (trip: GuestTrip): string =>
  k32Days(trip)
    .slice(1)
    .find(day => day >= townDay() && hasSunset(day)) ?? firstAhead(trip);

/** What is planned for the stay, day by day. What lies outside of it waits until the dates change again. */
export const itemsOf = (trip: GuestTrip): { day: string; item: TripItem }[] =>
  k32Days(trip).flatMap(day => (trip.days[day] ?? []).map(item => ({ day, item })));

// ---- what stands on a day ----

/** Who arrives does so before everything else, with the boat after it; what has no time comes last. */
const order = ({ key, kind, at }: TripItem): string =>
  kind === 'arrive' ? '00' : at || (key === 'arrboat' ? '01' : '99');

function put(trip: GuestTrip, day: string, item: TripItem): boolean {
  const items = trip.days[day] ?? [];
  if (items.some(({ key }) => key === item.key)) return false;
  trip.days[day] = [...items, item].sort((a, b) => order(a).localeCompare(order(b)));
  return true;
}

/** Adds something to a day of the visit; tells whether it is new there. */
export function k32Put(day: string, ...items: TripItem[]): boolean {
  const trip = planned();
  const fresh = items.filter(item => put(trip, day, item));
  if (fresh.length) k32Keep(trip);
  return fresh.length > 0;
}

/** Takes something off a day, with all that was there only because of it. */
export function takeOff(day: string, key: string): void {
  const trip = planned();
  trip.days[day] = (trip.days[day] ?? []).filter(item => item.key !== key && item.for !== key);
  k32Keep(trip);
}

// ---- coming and leaving ----

/** These follow the flight, the dates and the way of coming, so nobody takes them off by hand. */
const TRAVEL = ['arr', 'arrboat', 'lvboat'];
export const isTravel = ({ key }: TripItem): boolean => TRAVEL.includes(key);

const NOT_SURE = 'Not sure';

/** Where the guest stays, as far as it is known. */
export const areaOf = ({ area }: GuestTrip): string => (area === NOT_SURE ? '' : area);

const MINUTES = 24 * 60;

/** A clock time so many minutes later; empty when there is none. */
function k32Min(time: string, by: number): string {
  const minutes = v346Hm(time);
  return time && !Number.isNaN(minutes) ? v346Fmt((minutes + by + MINUTES) % MINUTES) : '';
}

/** After landing it takes so long to the jetty, minutes. */
const TO_JETTY = 20;

/** Writes anew how the guest comes and leaves. */
export function travel(trip: GuestTrip): void {
  for (const [day, items] of Object.entries(trip.days))
    trip.days[day] = items.filter(item => !isTravel(item));
  const { by, arrive, leave, flight, land, fly, boat } = trip;
  if (by === 'road')
    return void put(trip, arrive, { key: 'arr', t: 'Boat from Mokowe jetty', at: '', kind: 'arrive' });
  const landed = flight ? `Land at Manda · ${flight}` : 'Land at Manda';
  put(trip, arrive, { key: 'arr', t: landed, at: land, kind: 'arrive' });
  if (!boat) return;
  const area = areaOf(trip);
  const over = k32Min(land, TO_JETTY);
  put(trip, over < land ? add(arrive, 1) : arrive, {
    key: 'arrboat',
    at: over,
    kind: 'logistics',
    t: area ? `Airport boat to ${area}` : 'Airport boat to your stay',
  });
  if (boat !== 'return') return;
  const out = k32Min(fly, -BEFORE_FLIGHT);
  // A flight soon after midnight means leaving the evening before.
  put(trip, out > fly ? add(leave, -1) : leave, {
    key: 'lvboat',
    t: 'Boat to the airport',
    at: out,
    kind: 'logistics',
  });
}
