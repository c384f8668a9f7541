import { goesBack } from '../../../src/places/orders/gives-back';
import type { TripKind, TripStatus } from '../../../src/plan/group-trips/types';
import { add, momentOf, nice, townDay } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import type { Concerned } from '../../concerned/people';
import { except, happened, isGuest, isOverFor } from '../../concerned/tell';
import type { Held } from '../../concerned/took-place/words';
import type { KeptPrompt } from '../../market/paying/kept-prompts';
import { leftOn, paidOn, payBack } from '../../market/paying/paid';
import { type Happening, waits } from '../../store/happenings';
import { sharing } from '../../store/lists';
import { type Personal, stays } from '../../store/personal';
import type { Town } from '../../store/town';
import { endOver, halfway, untilSeen, type Waiting } from '../../store/waiting';

declare module '../../store/town' {
  interface Town {
    /** Places on group trips, each with its payment. */
    places?: KeptPlaces[];
  }
}

declare module '../../market/paying/kept-prompts' {
  interface Buys {
    places: { places: KeptPlaces };
  }
}

const DAY = 86_400_000;

/** Trips that strangers take together: a place is paid once, and a trip that does not fill gives all money back. */

export interface Filling {
  id: number;
  title: string;
  /** First day, and the last one where it takes several. */
  starts: string;
  ends?: string;
  /** So many let it go ahead; so many have room. */
  min: number;
  max: number;
  /** People who have no account here. */
  others: number;
  /** When it is settled whether it goes. */
  decides?: number;
  /** Everybody knows that it goes. */
  goes?: true;
  /** It did not fill. */
  off?: true;
  /** Where the team opens and closes it. */
  status?: TripStatus;
}

/** What somebody has paid for, or is about to. */
export interface KeptPlaces extends Held {
  trip: number;
  person: number;
  people: number;
  /** Shillings for all of it, and those of them that are paid. */
  amount: number;
  paid: number;
  /** What the app's address opens it with. */
  link: string;
  kind?: TripKind;
  /** Names the friends who came by one invitation. */
  group?: string;
  /** Keys of the parts that are private. */
  private?: string[];
  needs?: string;
  /** The money went back. */
  back?: true;
  /** These sums, where only the storm has called their trip off. */
  kept_in?: number[];
  /** The team has moved or closed the trip since they paid, and they have not said yet whether they come along. */
  asked?: true;
  /** When it was moved: who has not said by the day before that they still come has their money back. */
  moved?: number;
  /** The days and the state of the trip to which they have said yes, while they are asked about other ones. */
  agreed?: string;
  /** They were asked for the rest of their deposit. */
  reminded?: true;
  /** So many had joined with them when they paid for these: whoever has more by now has paid twice. */
  had?: number;
  /** A payment for the places that somebody has, not for new ones. */
  rest?: true;
}

/** The name of its trip, as its page is asked for. */
export const slugOf = ({ link }: Pick<KeptPlaces, 'link'>): string => link.split(/[=&]/)[1]!;

export const placesOn = (town: Town, trip: Pick<Filling, 'id'>): KeptPlaces[] =>
  placesFor(town, trip).filter(({ back }) => !back);

const byTrip = sharing(({ trip }: KeptPlaces) => trip);

/** All places that somebody has on a trip, or had. */
export const placesFor = ({ places = [] }: Town, { id }: Pick<Filling, 'id'>): readonly KeptPlaces[] =>
  byTrip(places, id);

/** Which trip it is, in a note: its name and its days. */
export function whichTrip({ title, starts, ends = starts }: Filling): string {
  return joined(title, [...new Set([starts, ends])].map(nice).join(' – '));
}

const sum = (places: readonly KeptPlaces[]): number => places.reduce((all, { people }) => all + people, 0);

export const joinedOn = (town: Town, trip: Filling): number => trip.others + sum(placesOn(town, trip));

/** So many people its businesses keep room for once somebody has paid: those who have joined, and at least as many as let it go. */
export const placesHeld = (town: Town, trip: Filling, more = 0): number =>
  !trip.off && (more || placesOn(town, trip).length) ? Math.max(trip.min, joinedOn(town, trip) + more) : 0;

/** Places for which a phone is being asked just now. */
export const askedFor = (town: Town, { id }: Filling): KeptPlaces[] =>
  (town.prompts ?? []).flatMap(({ status, pays }: KeptPrompt) =>
    status === 'waiting' && 'places' in pays && pays.places.trip === id && !pays.places.rest
      ? pays.places
      : [],
  );

/** So many are left for a person: those for which their own phone is being asked are among them. */
export function placesLeft(town: Town, trip: Filling, person?: { id: number }): number {
  const others = askedFor(town, trip).filter(one => one.person !== person?.id);
  return Math.max(0, trip.max - joinedOn(town, trip) - sum(others));
}

export const ownPlaces = (town: Town, trip: Filling, person?: { id: number }): KeptPlaces | undefined =>
  placesOn(town, trip).find(one => one.person === person?.id);

/** A day before it starts, at noon. */
export const decidesFor = (starts: string): number => momentOf(`${starts} 12:00`) - 86_400_000;

/** Nobody joins it any more. */
export const isOver = ({ starts, off }: Filling): boolean =>
  off === true || momentOf(`${starts} 00:00`) <= Date.now();

function restPaid(town: Town, trip: Filling, { person, paid }: KeptPlaces): string {
  const own = ownPlaces(town, trip, { id: person });
  if (!own) return trip.off ? 'This trip does not go' : 'You have given up your places';
  if (own.paid + paid > own.amount) return 'All of it is paid';
  own.paid += paid;
  return '';
}

/**
 * The trips that somebody has paid for stay, however long they are over; new ones stand beside them, each under an
 * address of its own.
 */
export function renewed<K extends string, T extends Filling & Record<K, string>>(
  town: Town,
  before: readonly T[] | undefined,
  fresh: readonly T[],
  address: K,
): T[] {
  const kept = (before ?? []).filter(({ id }) => town.places?.some(({ trip }) => trip === id));
  const isTaken = (trip: T): boolean => kept.some(one => one[address] === trip[address]);
  return [
    ...kept,
    ...fresh.map(trip => (isTaken(trip) ? { ...trip, [address]: `${trip[address]}-${trip.starts}` } : trip)),
  ];
}

/** The money for places has come. Gives why it goes back; nothing when they are theirs. */
export function placesPaid(town: Town, places: KeptPlaces): string {
  const trip = tripWithId(town, places.trip);
  if (places.rest) return restPaid(town, trip, places);
  const why = whyBack(town, trip, places);
  if (why) return why;
  const own = ownPlaces(town, trip, { id: places.person });
  if (own) moreCome(own, places);
  else town.places = [...(town.places ?? []), places];
  const guests = { title: 'You are on the trip', more: money0(places.paid) };
  // Its businesses hear of more guests once it is sure that they come.
  happened(town, ['trip', trip], 'paid', { guests, sellers: 'More guests come' }, one =>
    isGuest(one) ? one.person === places.person : trip.goes === true && notTeam(one),
  );
  if (!trip.goes && joinedOn(town, trip) >= trip.min) goesAhead(town, trip);
  return '';
}

/** They have paid for others as well. */
function moreCome(own: KeptPlaces, { people, amount, paid, needs }: KeptPlaces): void {
  own.people += people;
  own.amount += amount;
  own.paid += paid;
  own.needs = joined(own.needs, needs);
  delete own.reminded;
}

/** They are on it, with more than they knew of when they paid. */
export const isOnIt = (town: Town, trip: Filling, { person, had = 0 }: KeptPlaces): boolean =>
  (ownPlaces(town, trip, { id: person })?.people ?? 0) > had;

function whyBack(town: Town, trip: Filling, places: KeptPlaces): string {
  if (isOver(trip)) return 'This trip does not go';
  if (trip.status && trip.status !== 'live') return 'Nobody can join this trip any more';
  if (isOnIt(town, trip, places)) return 'You are on this trip already';
  return trip.max - joinedOn(town, trip) < places.people ? 'The last places were gone' : '';
}

export const allTrips = (town: Town): Filling[] => [
  ...(town.group_trips ?? []),
  ...(town.partner_trips ?? []),
];

export const tripWithId = (town: Town, id: number): Filling => allTrips(town).find(trip => trip.id === id)!;

/** The team has a list of who joins, and knows what it has changed itself. */
const notTeam = (one: Concerned): boolean => isGuest(one) || one.as === 'does' || one.of !== undefined;

function goesAhead(town: Town, trip: Filling): void {
  trip.goes = true;
  const says = { guests: 'Your trip goes ahead', sellers: 'A trip of yours goes ahead' };
  happened(town, ['trip', trip], 'confirmed', says, () => true);
}

/** After somebody has given up their places the trip may not be sure any more. */
function fewerCome(town: Town, trip: Filling): void {
  const isSure = joinedOn(town, trip) >= trip.min;
  if (!trip.goes || !trip.decides) return;
  trip.goes = isSure || undefined;
  const again = 'goes ahead once enough people have joined again';
  const says = {
    guests: `Places were given up: your trip ${again}`,
    sellers: isSure ? 'Fewer guests come' : `Places were given up: this trip ${again}`,
  };
  happened(town, ['trip', trip], 'fewer', says, one => !(isSure && isGuest(one)));
}

/** Somebody's places are given up, and all that they have paid for them goes back: so much. */
export function placesBack(town: Town, trip: Filling, places: KeptPlaces): number {
  places.back = true;
  fewerCome(town, trip);
  if (places.private?.length && !trip.off) groupLoses(town, trip, places);
  return moneyOf(town, places, whichTrip(trip));
}

/** They do not come along to the trip as it is now: so much goes back to them. */
export function comesNot(town: Town, trip: Filling, places: KeptPlaces): number {
  answered(town, trip, places, 'Cancelled');
  return placesBack(town, trip, places);
}

/** What they were asked is over. */
export const answered = (town: Town, trip: Filling, { person, link }: KeptPlaces, title: string): void =>
  isOverFor(town, trip, { as: 'pays', person, link }, title);

/** Friends have come for a private part that one of them has paid for all: it goes with them. */
function groupLoses(town: Town, trip: Filling, { group }: KeptPlaces): void {
  const friends = placesOn(town, trip).filter(one => one.group === group);
  if (friends.length) asksAgain(town, trip, 'Your group has no private part any more', undefined, friends);
}

const paymentsOf = (town: Town, { trip, person }: KeptPlaces): KeptPrompt[] =>
  paidOn(town, (pays, by) => 'places' in pays && pays.places.trip === trip && by === person);

/** What somebody has paid for their places and not got back. */
export const stillPaid = (town: Town, places: KeptPlaces): number =>
  places.back ? 0 : leftOn(town, ...paymentsOf(town, places));

/** What somebody has paid for their places goes back, or a part of it: so much. */
export const moneyOf = (town: Town, places: KeptPlaces, what: string, part?: number): number =>
  payBack(town, paymentsOf(town, places), { what, link: places.link }, part);

const isOneOf =
  (all: readonly KeptPlaces[]) =>
  ({ person }: Concerned): boolean =>
    all.some(one => one.person === person);

/** The team has changed what people have paid for: everybody says whether they still come, or has their money back. */
export function asksAgain(
  town: Town,
  trip: Filling,
  title: string,
  moved?: number,
  whom = placesOn(town, trip),
): void {
  for (const places of whom) Object.assign(places, { asked: true, moved: moved ?? places.moved });
  const guests = { title, more: 'Say whether you still come' };
  const says = { guests, sellers: 'A trip of yours has changed' };
  happened(town, ['trip', trip], 'moved', says, one => notTeam(one) && (!isGuest(one) || isOneOf(whom)(one)));
}

/** To what somebody says yes who joins a trip. */
export const standsAs = ({ starts, ends, status }: Filling): string =>
  joined(starts, ends, status === 'closed' && status);

/** A slip was put right: whoever had said yes to the trip as it is again has nothing to answer. Gives all others. */
export function asItWas(town: Town, trip: Filling, before: string): KeptPlaces[] {
  const all = placesOn(town, trip);
  // Whoever has nothing to answer is content with it as it was until now.
  for (const places of all) if (!places.asked) places.agreed = before;
  const settled = all.filter(({ agreed }) => agreed === standsAs(trip));
  for (const places of settled) stillCome(places);
  const says = { guests: 'Your trip is as it was: you need not answer', sellers: '' };
  if (settled.length)
    happened(town, ['trip', trip], 'moved', says, one => isGuest(one) && isOneOf(settled)(one));
  return all.filter(one => !settled.includes(one));
}

/** They come along to the trip as it is now. */
export function stillCome(places: KeptPlaces): void {
  Object.assign(places, { asked: undefined, moved: undefined, agreed: undefined });
}

/** The others wait until somebody says whether they still come to a trip that was moved. */
function comesAgain(town: Town, trip: Filling, places: KeptPlaces): Waiting {
  const { person, link, moved = 0 } = places;
  // Whoever hears of it late has half a day.
  const until = Math.min(
    momentOf(`${trip.starts} 00:00`),
    Math.max(decidesFor(trip.starts), moved + DAY / 2),
  );
  return {
    kind: 'places',
    code: `${trip.id} ${person}`,
    person,
    what: whichTrip(trip),
    since: moved,
    link,
    asked: [person],
    remind: halfway(moved, until),
    until,
    ends: () => goesBack(comesNot(town, trip, places)),
  };
}

export const placesWait = (town: Town, trip: Filling): Waiting[] =>
  placesOn(town, trip).flatMap(places => [
    ...(places.moved ? [comesAgain(town, trip, places)] : []),
    ...(places.paid < places.amount && (trip.ends ?? trip.starts) >= townDay()
      ? [restMissing(trip, places)]
      : []),
  ]);

/** The last day to join has passed: it goes, or everybody has their money back. */
function tripDecides(town: Town, trip: Filling): void {
  delete trip.decides;
  endOver(town, () => placesWait(town, trip));
  if (joinedOn(town, trip) >= trip.min) return trip.goes ? undefined : goesAhead(town, trip);
  const sellers = 'A trip of yours did not fill: nobody comes';
  nobodyGoes(town, trip, 'failed', {
    guests: 'Your trip did not fill: your money goes back to you',
    sellers,
  });
}

/** One of its businesses has called it off. */
export function tripOff(town: Town, trip: Filling, by: number): void {
  delete trip.decides;
  const guests = 'Your trip is off: your money goes back to you';
  const sellers = 'A trip of yours is off: nobody comes';
  nobodyGoes(town, trip, 'off by seller', { guests, sellers }, except(by));
}

function nobodyGoes(
  town: Town,
  trip: Filling,
  turn: 'failed' | 'off by seller',
  says: Record<'guests' | 'sellers', string>,
  concerns?: ReturnType<typeof except>,
): void {
  trip.off = true;
  happened(town, ['trip', trip], turn, says, concerns);
  for (const places of placesOn(town, trip)) placesBack(town, trip, places);
}

/** Who has paid a deposit is asked for the rest two days before it is settled whether the trip goes. */
export const restTimes: Happening = {
  due: town =>
    allTrips(town).flatMap(trip =>
      placesOn(town, trip)
        .filter(({ reminded, paid, amount }) => trip.decides && !reminded && paid < amount)
        .map(places => ({ at: trip.decides! - 2 * DAY, happen: () => askForRest(town, trip, places) })),
    ),
};

function askForRest(town: Town, trip: Filling, places: KeptPlaces): void {
  places.reminded = true;
  const guests = 'Pay the rest of your trip';
  happened(town, ['trip', trip], 'late', { guests }, ({ person }) => person === places.person);
}

/** When the rest of a deposit is not there on its last day, the team calls whoever owes it. */
function restMissing(trip: Filling, places: KeptPlaces): Waiting {
  const { person, link, amount, paid } = places;
  return {
    ...untilSeen({
      kind: 'rest',
      code: `${trip.id} ${person}`,
      person,
      what: joined(whichTrip(trip), money0(amount - paid)),
      link,
      asked: [person],
    }),
    remind: [momentOf(`${add(trip.starts, -1)} 12:00`)],
  };
}

export const groupTripTimes: Happening = waits(allTrips, ({ decides }) => decides, tripDecides);

/** Who has paid for a trip that is still ahead is counted on. */
export const placeRecords: Personal = {
  ...stays('places', { needs: '' }),
  loses: (town, person) =>
    allTrips(town).flatMap(trip => {
      const own = isOver(trip) ? undefined : ownPlaces(town, trip, { id: person });
      return own ? `You have paid ${money0(own.paid)} for a trip that is still ahead: ${trip.title}` : [];
    }),
};
