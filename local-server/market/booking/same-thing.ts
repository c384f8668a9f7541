import { atTable } from '../../../src/places/catalogue/buying';
import { takesThem } from '../../../src/places/in-person';
import { workGroup } from '../../../src/places/manner';
import {
  isBed,
  isLetWhole,
  isPersonal,
  isWholeBoat,
  daysOf as nightsOf,
  v42Person,
} from '../../../src/places/prices/price';
import {
  type Coming,
  comingTo,
  howManyCome,
  howManyFit,
  placesOf,
  tooFewFor,
} from '../../../src/places/who-comes';
import { add, townDay, townMoment } from '../../../src/shell/calendar/dates';
import { isRunning } from '../../../src/town/boats/ride-states';
import { isBack, leaves, sailsOf } from '../../boats/sails/kept-sails';
import { departures } from '../../boats/taxi/departures';
import { placesHeld } from '../../plan/group-trips/places';
import { sharing, withId } from '../../store/lists';
import type { Listing, Town } from '../../store/town';
import { soldAs } from '../food/kitchens';
import { ordersOf } from './stock';

declare module '../../store/town' {
  interface Details {
    /** Houses, seats or hours that a day has: 0 for no limit, absent for what is usual in its category. */
    per_day?: number;
    /** A package with a house: it takes that house for so many nights. */
    lets?: { house: number; nights: number };
  }
}

/**
 * What several listings sell is taken once: a boat with all its trips, a house with its rooms and packages. Whoever has
 * something of it has it from one moment to another, and either some of its places or all of it.
 */

/** What somebody wants of a listing: pieces, people or nights, from which day, and who comes. */
export interface Wish extends Coming {
  day: string;
  /** When a trip leaves, or a boat is wanted. */
  time?: string | null;
}

export interface Stretch {
  from: number;
  until: number;
  /** Nobody has named an hour: it may be any of the day. */
  anyHour?: boolean;
}

const MINUTE = 60_000;
const daysFrom = (day: string, days: number): Stretch => ({
  from: townMoment(day),
  until: townMoment(add(day, days)),
  anyHour: true,
});

// ---- boats ----

/** It goes to and fro, and nobody knows which boat comes. */
const TO_AND_FRO = ['boats.taxi', 'boats.airport', 'boats.cargo'];

/** A listing of one boat: that boat can be at one place at a time. */
export const isOneBoat = ({ boat_id, kind, cat, unit }: Listing): boolean =>
  Boolean(boat_id) ||
  (kind?.startsWith('boats.') === true && !TO_AND_FRO.includes(kind)) ||
  isWholeBoat({ cat, unit });

/** Whoever comes at the same start goes along in one group, and it is said how many that takes. */
export const isGroup = (item: Listing): boolean =>
  item.cat === 'experience' &&
  !isOneBoat(item) &&
  v42Person(item) &&
  Boolean(item.max_people && item.more?.times?.length);

/** For how long a booking has somebody who comes, or receives, in person; nothing where others can have them beside it. */
const takesSomebody = (item: Listing) => takesThem({ ...soldAs(item), unit: item.unit ?? undefined });
export const isInPerson = (item: Listing): boolean => takesSomebody(item) !== undefined;

/** Whoever brings somebody or something is free again afterwards, and so is a table: their hours are booked, not their days. */
export const byHour = (item: Listing): boolean =>
  isOneBoat(item) ||
  isGroup(item) ||
  isInPerson(item) ||
  (item.unit !== 'day' && (item.cat === 'transport' || workGroup(soldAs(item)) === 'move')) ||
  atTable(soldAs(item));

/** Strangers sit side by side; else the boat is one party's. */
export const isJoined = (item: Listing): boolean => v42Person(item) && item.shared !== false;

const tripOf = ({ id, parent_id }: Listing): number => parent_id ?? id;
/** A boat that nobody has named is that of its trip. */
const boatOf = (item: Listing): string => (item.boat_id ? `boat ${item.boat_id}` : `trip ${tripOf(item)}`);
const byBoat = sharing(boatOf);
const byBusiness = sharing(({ business }: Listing) => business);

const asked = (item: Listing) => ({ ...soldAs(item), unit: item.unit, guests: item.guests ?? undefined });
const boatOn = ({ boats }: Town, { boat_id }: Listing) => (boat_id ? withId(boats, boat_id) : undefined);

/** So many people come to it. */
export const peopleIn = (item: Listing, coming: Coming): number => howManyCome(asked(item), coming);

/** For how many there is room at once; without end where nobody has said it. */
export const roomIn = (town: Town, item: Listing): number => howManyFit(asked(item), boatOn(town, item));

/** What a day has of a listing that doesn't say: one house, twelve seats. */
const A_DAY: Record<string, number> = { stay: 1, experience: 12, service: 6, transport: 12, event: 40 };

/** Eight kilos are washed at once. */
const MEASURED = /^(?:kg|metre|load)/;

/** So many people of a business can be at work at once; who has not said it works alone. */
export const workersIn = (town: Town, item: Listing): number =>
  Math.max(1, ...kinOf(town, item).map(({ more }) => Math.trunc(Number(more?.attrs?.at_once)) || 1));

/** A house without a limit is let once all the same; at a table there are its seats. */
export function aDay(item: Listing): number {
  const { cat, more, unit, max_people: seats } = item;
  if (atTable(soldAs(item))) return seats || Number.POSITIVE_INFINITY;
  const isFree = MEASURED.test(unit ?? '') || (more?.per_day === 0 && cat !== 'stay');
  const usual = isFree ? undefined : A_DAY[cat];
  return more?.per_day || (usual ?? Number.POSITIVE_INFINITY);
}

/** Where each pays for a place on a trip, no more go together than a day has places. */
function placesOn(item: Listing, said: number): number {
  const isTrip = ['experience', 'transport'].includes(item.cat) && isJoined(item);
  return isTrip && (item.more?.per_day || !Number.isFinite(said)) ? aDay(item) : said;
}

/** The same as its guests read it; nothing where nobody has said it. */
export function mostIn(town: Town, item: Listing): number | undefined {
  const said = howManyFit({ ...asked(item), cat: '' }, boatOn(town, item));
  const most = Math.min(said, placesOn(item, said));
  return Number.isFinite(most) ? most : undefined;
}

/** For how many there is room, where more come than that; nothing while all fit. */
export const fewerFit = (town: Town, item: Listing, wish: Coming): number | undefined =>
  tooFewFor({ ...asked(item), maxPeople: mostIn(town, item) }, wish);

/** Until when a boat is out, or a table taken, where its listing doesn't tell. */
const USUAL = 60;
const A_MEAL = 120;

function sailing(item: Listing, { qty, day, time }: Wish): Stretch {
  const { times = [] } = item.more ?? {};
  const takes = takesSomebody(item);
  const leaves = takes === 'days' ? undefined : time || (times.length === 1 ? times[0] : undefined);
  const days = takes === 'days' || item.unit === 'day' ? qty - 1 : 0;
  if (!leaves) return daysFrom(day, days + 1);
  const from = townMoment(day, leaves);
  const usual = item.cat === 'food' ? A_MEAL : USUAL;
  // Of a couple, one has their massage after the other.
  const turns = takes && isPersonal(soldAs(item)) ? qty : 1;
  // Groups that begin at other hours are not counted, however long the first one takes.
  const minutes = isGroup(item) ? 1 : item.unit === 'hour' ? qty * 60 : (item.minutes || usual) * turns;
  return { from, until: townMoment(add(day, days), leaves) + minutes * MINUTE };
}

// ---- houses ----

const isHouseOf = (house: Listing, room: Listing): boolean =>
  room.parent_id === house.id && isLetWhole(house.kind) && (house.more?.per_day || 1) === 1;
/** The listings by what they are part of, and the packages by their house. */
const partsOf = sharing(({ parent_id }: Listing) => parent_id ?? undefined);
const packagesOf = sharing(({ more }: Listing) => more?.lets?.house);

/** The house of a package; everything else is what it is. */
export const houseOf = ({ items }: Town, item: Listing): Listing =>
  (item.more?.lets && withId(items, item.more.lets.house)) || item;

/** Whoever has a whole house has its rooms as well, and while somebody has a room, the house is not free. */
export function letWith({ items }: Town, house: Listing): Listing[] {
  const whole = house.parent_id && withId(items, house.parent_id);
  const rooms = partsOf(items, house.id).filter(room => isHouseOf(house, room));
  return whole && isHouseOf(whole, house) ? [whole, ...rooms] : rooms;
}

// ---- all of them ----

/** The days that a booking fills: a stay its nights, everything else one. */
export const daysOf = ({ cat, more }: Listing, { qty, day: date }: Wish): string[] =>
  more?.lets ? nightsOf({ date, qty: more.lets.nights }, 'stay') : nightsOf({ date, qty }, cat);

/** Each part of a wish that needs a place: every night by itself. */
export const stretchesOf = (item: Listing, wish: Wish): Stretch[] =>
  byHour(item) ? [sailing(item, wish)] : daysOf(item, wish).map(day => daysFrom(day, 1));

/** What a wish takes of what is there at once: a bed or a seat for each, else the whole of it. */
export function placesFor(item: Listing, wish: Coming): number {
  if (isBed(item)) return wish.people ?? 1;
  if (item.cat === 'stay' || isInPerson(item) || (byHour(item) && ['day', 'hour'].includes(item.unit ?? '')))
    return 1;
  return placesOf(asked(item), wish);
}

export interface Taken extends Stretch {
  /** The day for which it was booked. */
  day: string;
  places: number;
  /** Nothing is left beside it. */
  all: boolean;
  /** Others can come along only at the same moment: people who share a boat leave together. */
  together: boolean;
  /** It was booked as this very listing. */
  own: boolean;
}

/** The listings that sell the same thing; a catch stands in no list. */
export function kinOf(town: Town, item: Listing): Listing[] {
  const { items } = town;
  if (isOneBoat(item)) {
    const kin = byBoat(items, boatOf(item)).filter(isOneBoat);
    return kin.length ? kin : [item];
  }
  // The same people do all work of a kind that a business offers.
  if (isInPerson(item))
    return byBusiness(items, item.business).filter(one => one.kind === item.kind && isInPerson(one));
  const house = houseOf(town, item);
  const houses = [house, ...letWith(town, house)];
  const sold = houses.flatMap(one => [one, ...packagesOf(items, one.id)]);
  return [...new Set(sold)].filter(one => houses.includes(houseOf(town, one)));
}

const out = (day: string, from: number, until: number): Taken => ({
  day,
  from,
  until,
  places: 1,
  all: true,
  together: true,
  own: false,
});

/** The sails of guests who have found each other, and what leaves at fixed times. */
const sailings = (town: Town, boat_id: number): Taken[] => [
  ...sailsOf(town)
    .filter(({ boat, off }) => boat === boat_id && !off)
    .map(sail => out(sail.day, leaves(sail), isBack(sail))),
  ...departures(town, boat_id).map(({ day, at }) => out(day, at, at + USUAL * MINUTE)),
];

/** When a boat has to carry people across from now on. */
const ridesAhead = ({ rides = [] }: Town, boat_id: number): number[] =>
  rides.flatMap(ride => (ride.boat === boat_id && isRunning(ride) ? (ride.for_at ?? ride.made) : []));

/** What a boat does beside its trips. */
const besides = (town: Town, { boat_id }: Listing): Taken[] =>
  boat_id
    ? [
        ...sailings(town, boat_id),
        ...ridesAhead(town, boat_id).map(at => out(townDay(0, at), at, at + USUAL * MINUTE)),
      ]
    : [];

/** What trips of several businesses take, from the first guest on: as many places as let them go, or as have joined. */
const onTrips = (town: Town, item: Listing, kin: readonly Listing[]): Taken[] =>
  (town.partner_trips ?? []).flatMap(trip =>
    trip.parts.flatMap(part => {
      const one = part.off
        ? undefined
        : kin.find(({ id, boat_id = 0 }) => id === part.item && boat_id !== part.instead);
      const qty = one ? placesHeld(town, trip) : 0;
      return one && qty
        ? takes(town, item, one, { qty, day: add(trip.starts, part.day - 1), time: part.time })
        : [];
    }),
  );

/** What a wish for one listing takes from another one that sells the same thing. */
export function takes(town: Town, item: Listing, one: Listing, wish: Wish): Taken[] {
  const together = isOneBoat(item);
  const all = together
    ? !(isJoined(item) && isJoined(one) && tripOf(item) === tripOf(one))
    : letWith(town, houseOf(town, item)).includes(houseOf(town, one));
  const about = { day: wish.day, places: placesFor(one, wish), all, together, own: one === item };
  // Earlier versions of the app ask for no hour: business and guest find one, and until then it takes none.
  const isOpen = takesSomebody(one) === 'visit' && !wish.time;
  return stretchesOf(one, wish).map(({ from, until, anyHour }) => ({
    ...about,
    from,
    until: isOpen ? from : until,
    anyHour,
  }));
}

/** What others have of the thing that a listing sells. */
export function takenOf(town: Town, item: Listing, at: number, except?: string): Taken[] {
  const kin = kinOf(town, item);
  const booked = kin.flatMap(one =>
    ordersOf(town, one, at, except).flatMap(order =>
      order.date_for
        ? takes(town, item, one, { ...comingTo(order), day: order.date_for, time: order.time })
        : [],
    ),
  );
  return [...booked, ...besides(town, item), ...onTrips(town, item, kin)];
}

/** Whether a boat is out with its guests at some time between two moments. Its rides see to each other by themselves. */
export function isOut(town: Town, boat: number, { from, until }: Stretch, at: number): boolean {
  const trips = byBoat(town.items, `boat ${boat}`).filter(isOneBoat);
  const booked = trips.flatMap(trip => [
    ...ordersOf(town, trip, at).flatMap(order =>
      order.date_for ? stretchesOf(trip, { ...order, day: order.date_for }) : [],
    ),
    ...onTrips(town, trip, [trip]),
  ]);
  return [...booked, ...sailings(town, boat)].some(one => one.from < until && from < one.until);
}

/** How many of so many places are left from one moment to another. */
export function leftOf(places: number, { from, until, anyHour }: Stretch, taken: readonly Taken[]): number {
  const beside = taken.filter(one => one.from < until && from < one.until);
  const apart = (one: Taken): boolean => one.together && !one.anyHour && !anyHour && one.from !== from;
  if (beside.some(one => one.all || apart(one))) return 0;
  // The most that are taken at one moment.
  const takenAt = (moment: number): number =>
    beside.reduce((sum, one) => sum + (one.from <= moment && moment < one.until ? one.places : 0), 0);
  return places - Math.max(0, ...beside.map(one => takenAt(Math.max(one.from, from))));
}
