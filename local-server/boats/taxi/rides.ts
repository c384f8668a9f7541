import type { BoatRide, RideKind, RidePay, RideStatus, SosPlace } from '../../../src/boats/taxi/types';
import { goesBack } from '../../../src/places/orders/gives-back';
import type { WhoComes } from '../../../src/places/orders/somebody-else';
import { nice, townClock, townDay, townTime } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { stuLocal } from '../../../src/shell/text/phone';
import { joined } from '../../../src/shell/text/text';
import { type BoatClass, carries, minutesAfloat } from '../../../src/town/boats/fares';
import { btKm } from '../../../src/town/boats/jetty-list';
import { keptIn } from '../../../src/town/boats/may-go';
import { inCash, isAwaited, isForLater, isRunning, owes } from '../../../src/town/boats/ride-states';
import { refuse } from '../../asking/ask';
import { except, happened, tell } from '../../concerned/tell';
import { type Held, say } from '../../concerned/took-place/words';
import { isBusy } from '../../concerned/whose-time';
import { isOut } from '../../market/booking/same-thing';
import { bookingIs, type Change, type Now } from '../../market/orders/changes';
import type { KeptPrompt } from '../../market/paying/kept-prompts';
import { leftOn, type Paid, payBack, staysPaid, sumsFor } from '../../market/paying/paid';
import { playing } from '../../market/paying/playing';
import { STAYS_PAID } from '../../market/paying/sent-back';
import { noteTo } from '../../me/notes/notes';
import { byDay } from '../../store/by-day';
import { type Happening, waits } from '../../store/happenings';
import { sharing, withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { BACK, halfway, keyOf, nobodyCame, STAY, type Waiting } from '../../store/waiting';
import { townSea } from '../../town/conditions/forecast';
import { aboard, answersFor, captainOf, type Sailor } from '../captains/sailors';
import { businessWith, isClosed } from '../fleet/belongs';
import {
  boatOf,
  isWithCaptain,
  jettyOf,
  type KeptBoat,
  liveBoats,
  sailsItself,
  sailTo,
  whereIs,
} from '../kept-boats';
import { FROM_PASS, onPass, spend } from './pass';

declare module '../../store/town' {
  interface Town {
    /** Absent until somebody asks for a boat. */
    rides?: KeptRide[];
  }
}

declare module '../../market/paying/kept-prompts' {
  interface Buys {
    ride: { ride: string };
  }
}

/** The moves of a ride. Nothing else sets its status. */

export interface KeptRide extends Held {
  code: string;
  /** Opens the ride to whoever follows it. */
  token: string;
  person: number;
  status: RideStatus;
  /** Jetty ids. */
  from: string;
  to: string;
  class: BoatClass;
  kind: RideKind;
  /** So many come, also where they have the whole boat. */
  seats: number;
  price: number;
  pay: RidePay;
  paid: boolean;
  /** How it was paid, so that the money can go back there. */
  paid_by?: RidePay;
  /** What a pass has paid for it. */
  from_pass?: Paid;
  boat: number | null;
  /** The captain who was chosen is asked alone at first. */
  captain: number | null;
  guardian_phone: string;
  /** Who sits in the boat, where somebody else has asked for it. */
  comes?: WhoComes;
  /** Whether the parent could be told; absent without a number. */
  parent_told?: boolean;
  note: string;
  stars?: number;
  made: number;
  /** When something happens to it by itself. */
  due?: number;
  /** Its boat comes no sooner, as its captain has said. */
  late?: number;
  /** When its boat is to come; absent for a ride that begins at once. */
  for_at?: number;
  /** When it would come without its flight's delay. */
  planned?: number;
  /** The flight that it waits for, or is to be in time for. */
  flight?: string;
  /** Boats that have given it back. */
  given_back?: number[];
  /** Where its rider is known to have been since they called for help. */
  sos?: SosPlace;
  /** When its rider called for help, where that came late. */
  sos_tapped?: string;
  /** When its guest wanted the same once more, and read that they have it. */
  wanted_again?: number;
  /** The ride of somebody who was asked to share the boat. */
  shares?: string;
  /** Since when its rider is on board, as its captain has said. */
  aboard?: number;
  /** The storm alone has called it off; with it these sums go back. */
  kept_in?: number[];
}

/** Refuses new guests on the boats of a business that is closed. */
export const CLOSED = 'Your business is closed: its boats take no new guests';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
/** A chosen captain is asked alone for so long. */
const ALONE = 3 * MINUTE;
/** A request that nobody takes ends after so long. */
const WAITS = 10 * MINUTE;
/** A boat that was promised can still come for so long. */
const COMES = 3 * HOUR;
/** Who is on board has arrived after the crossing and so long, also when the captain never says so. */
const LANDING = 30 * MINUTE;

/** What the practice town's captains need for it, in beats. */
const BEATS = { answer: 2, come: 10, board: 3, cross: 12 };

const UNDER_WAY: readonly RideStatus[] = ['accepted', 'arriving', 'onboard'];

export const ridesOf = (town: Town): KeptRide[] => town.rides ?? [];

export const rideWith = (town: Town, code = ''): KeptRide =>
  ridesOf(town).find(ride => ride.code === code) ?? refuse(404, 'There is no such ride');

/** The ride of somebody who has agreed to share one boat: whoever takes one of them takes both. */
export const partnerOf = (town: Town, { code, shares }: KeptRide): KeptRide | undefined =>
  shares
    ? ridesOf(town).find(one => one.code === shares && one.shares === code && isRunning(one))
    : undefined;

/** All that a boat has taken, also for later. */
export const takenBy = (town: Town, boat: KeptBoat): KeptRide[] =>
  ridesOf(town).filter(ride => ride.boat === boat.id && UNDER_WAY.includes(ride.status));

/** Those that keep it busy now. */
export const ridesOn = (town: Town, boat: KeptBoat, at = Date.now()): KeptRide[] =>
  takenBy(town, boat).filter(ride => !isForLater(ride, at));

/** When its boat has to be there. */
const begins = ({ for_at = 0 }: KeptRide, at: number): number => Math.max(for_at, at);

/** At the hour of a ride a boat has guests of its trips, or its captain is promised elsewhere: on another boat or ashore. */
function isAway(town: Town, boat: KeptBoat, ride: KeptRide, at: number): boolean {
  const from = begins(ride, at);
  const captain = aboard(town, boat);
  if (captain && isBusy(town, captain.id, { from, until: from + HOUR }, `boat ${boat.id}`)) return true;
  // A captain without an account is known by their number.
  const isTheirs = (one: KeptBoat): boolean =>
    one === boat || (one.captain_phone !== '' && one.captain_phone === boat.captain_phone);
  return town.boats
    .filter(isTheirs)
    .some(
      one =>
        isOut(town, one.id, { from, until: from + HOUR }, at) ||
        (one !== boat && takenBy(town, one).some(other => sailTogether(other, ride, at))),
    );
}

/** Whether a boat has both at the same time. */
export const sailTogether = (one: KeptRide, other: KeptRide, at = Date.now()): boolean =>
  Math.abs(begins(one, at) - begins(other, at)) < HOUR;

/** So many sit in one boat when it brings all these. */
export const aboardOf = (rides: readonly (KeptRide | undefined)[]): number =>
  rides.reduce((sum, ride) => sum + (ride?.seats ?? 0), 0);

/** Whether a ride still fits into a boat: beside others only when all share it and go the same way. */
function fits(town: Town, boat: KeptBoat, ride: KeptRide, at: number): boolean {
  const partner = partnerOf(town, ride);
  const others = takenBy(town, boat).filter(one => one !== partner && sailTogether(one, ride, at));
  const same = ({ kind, status, from, to }: KeptRide): boolean =>
    kind === 'shared' && status === 'accepted' && from === ride.from && to === ride.to;
  return (
    (!others.length || (ride.kind === 'shared' && others.every(same))) &&
    aboardOf([...others, partner, ride]) <= carries(boat)
  );
}

/** A boat could set out for a ride. */
const canTake = (town: Town, boat: KeptBoat, ride: KeptRide, at: number): boolean =>
  ride.class === boat.class &&
  !isClosed(town, boat) &&
  fits(town, boat, ride, at) &&
  !isAway(town, boat, ride, at);

/** The captain who was chosen, while nobody else is asked. One who cannot come now keeps nobody waiting. */
const askedFirst = (town: Town, ride: KeptRide, at = Date.now()): Sailor | undefined =>
  ride.status === 'requested' &&
  at < ride.made + ALONE &&
  liveBoats(town, at).some(boat => boat.captain === ride.captain && canTake(town, boat, ride, at))
    ? town.sailors.find(({ id }) => id === ride.captain)
    : undefined;

function isAsked(town: Town, ride: KeptRide, boat: KeptBoat, at: number): boolean {
  const first = askedFirst(town, ride, at);
  return !ride.given_back?.includes(boat.id) && (!first || first.id === boat.captain);
}

/** The requests that a boat may take now, the oldest first. */
export const ridesNear = (town: Town, boat: KeptBoat, at = Date.now()): KeptRide[] =>
  ridesOf(town).filter(
    ride => ride.status === 'requested' && canTake(town, boat, ride, at) && isAsked(town, ride, boat, at),
  );

/** A captain takes a ride; the first has it. */
export function acceptRide(town: Town, code: string, boat: KeptBoat, at = Date.now()): KeptRide {
  const ride = rideWith(town, code);
  const partner = partnerOf(town, ride);
  if (UNDER_WAY.includes(ride.status)) refuse(409, 'Another captain has taken this ride');
  if (ride.status !== 'requested') refuse(409, 'This ride is no longer asked for');
  if (isClosed(town, boat)) refuse(409, CLOSED);
  if (partner?.boat !== boat.id && !isAsked(town, ride, boat, at))
    refuse(409, 'The rider has asked another captain first');
  if (isAway(town, boat, ride, at)) refuse(409, 'You have promised something else for that time');
  if (!fits(town, boat, ride, at)) refuse(409, 'This boat has no room for the ride');
  const beside = ridesOn(town, boat, at)[0];
  Object.assign(ride, { status: 'accepted', boat: boat.id, due: undefined, late: undefined });
  const later = isForLater(ride, at);
  if (sailsItself(boat)) {
    const takes = BEATS.come * playing(town).beat;
    if (!beside && !later) sailTo(boat, ride.from, at, takes);
    ride.due = later ? setsOut(town, ride) : (beside?.due ?? at + takes);
  }
  const cash = inCash(ride) ? money0(inCash(ride)) : '';
  const guests = {
    title: later ? 'Your boat is booked' : 'Your boat is coming',
    more: cash && `${cash} in cash to the captain`,
  };
  const sellers = { title: 'You are booked', more: cash && `Collect ${cash} in cash` };
  happened(town, ['ride', ride], 'confirmed', { guests, sellers });
  if (partner?.status === 'requested') acceptRide(town, partner.code, boat, at);
  return ride;
}

/** The captain cannot come after all: others are asked, as if the ride had just been wished for. */
export function giveBackRide(town: Town, ride: KeptRide, at = Date.now()): void {
  if (ride.status !== 'accepted' && ride.status !== 'arriving')
    refuse(409, 'Only a ride that nobody has boarded can be given back');
  const { id } = boatOf(town, ride.boat!);
  const given = { ...ride };
  Object.assign(ride, {
    status: 'requested',
    boat: null,
    captain: null,
    made: at,
    due: firstLook(town, at),
    given_back: [...(ride.given_back ?? []), id],
  });
  const others = liveBoats(town, at).some(boat => ridesNear(town, boat, at).includes(ride));
  const more = others ? 'Other captains are being asked' : 'No other boat is free right now';
  const guests = { title: 'Your captain cannot come', more };
  const follows = { title: 'The boat that you follow cannot come', more };
  happened(town, ['ride', given], 'off by seller', { guests, follows, sellers: STAY });
  const partner = partnerOf(town, ride);
  if (partner?.boat === id && partner.status !== 'onboard') giveBackRide(town, partner, at);
}

/** A boat that goes offline fetches nobody any more. */
export function boatLeaves(town: Town, boat: KeptBoat): void {
  for (const ride of ridesOn(town, boat)) if (ride.status !== 'onboard') giveBackRide(town, ride);
}

/** Where a captain may take a ride from each of its states. */
const MOVES: Partial<Record<RideStatus, RideStatus[]>> = {
  accepted: ['arriving', 'onboard'],
  arriving: ['onboard'],
  onboard: ['completed'],
};

/** Where the phone on board has said lately that the boat is, this far off is not at the jetty. */
const NEAR = 1;

/** How long the boat is under way at least: it can be twice as fast as usual. */
const crosses = (ride: Pick<KeptRide, 'class' | 'from' | 'to'>): number =>
  (minutesAfloat(ride.class, jettyOf(ride.from), jettyOf(ride.to)) * MINUTE) / 2;

/** When whoever is on board has landed for certain. */
const landsBy = (ride: KeptRide, aboard: number): number =>
  aboard + minutesAfloat(ride.class, jettyOf(ride.from), jettyOf(ride.to)) * MINUTE + LANDING;

/** A boat that is near is at the jetty within so long. */
const COMING = 10 * MINUTE;

/** Its boat can have come and crossed by now, whatever its captain has tapped. */
export const canHaveCrossed = (ride: KeptRide): boolean =>
  (ride.for_at ?? ride.made) + COMING + crosses(ride) <= Date.now();

/** Why what a captain says of a ride cannot be true yet; empty when it can. */
export function whyNotYet(town: Town, ride: KeptRide, status: RideStatus): string {
  const boat = boatOf(town, ride.boat!);
  const here = isWithCaptain(boat) && whereIs(boat);
  if (status !== 'completed' && here && btKm(here, jettyOf(ride.from)) > NEAR)
    return 'Your boat is not at the jetty yet';
  const { aboard } = ride;
  return status === 'completed' && aboard && aboard + crosses(ride) > Date.now()
    ? 'Your boat cannot have crossed yet'
    : '';
}

/** The captain moves a ride on. */
export function moveRide(town: Town, code: string, status: RideStatus, at = Date.now()): KeptRide {
  const ride = rideWith(town, code);
  if (!MOVES[ride.status]?.includes(status)) refuse(409, 'This ride has moved on already');
  ride.status = status;
  ride.due = undefined;
  const boat = boatOf(town, ride.boat!);
  const { beat } = playing(town);
  if (sailsItself(boat) && status === 'arriving') ride.due = at + BEATS.board * beat;
  if (status === 'onboard') {
    ride.aboard = at;
    say(town, ['ride', ride], 'had', 'seller');
    ride.due = sailsItself(boat) ? at + BEATS.cross * beat : landsBy(ride, at);
    if (sailsItself(boat)) sailTo(boat, ride.to, at, BEATS.cross * beat);
  }
  if (boat.out) boat.out.passengers = passengers(town, boat);
  return ride;
}

/** Its rider has been on board, whatever was tapped: the fare is its captain's. */
export function fetched(_: Town, ride: KeptRide): void {
  Object.assign(ride, { status: 'completed', due: undefined });
}

/** Its rider has not been on board, as they say: the fare waits. */
export function notAboard(_: Town, ride: KeptRide): void {
  Object.assign(ride, { status: 'cancelled', due: undefined });
}

/** Its boat was promised, and nobody has said that it came or did not: its rider is asked before the fare goes back. */
function leftOpen(town: Town, ride: KeptRide): string {
  Object.assign(ride, { status: 'expired', due: undefined });
  if (ride.paid) say(town, ['ride', ride], 'not had', 'nobody');
  return '';
}

const passengers = (town: Town, boat: KeptBoat): number =>
  aboardOf(ridesOn(town, boat).filter(({ status }) => status === 'onboard'));

/** The number of whoever sails a boat: that of its business for an account without one. */
export const phoneOf = (town: Town, boat: KeptBoat): string | undefined =>
  boat.captain_phone || aboard(town, boat)?.phone || businessWith(town, boat)?.phone;

/** When a boat for later is wanted. */
const whenOf = ({ for_at }: KeptRide): string =>
  for_at ? `${nice(townDay(0, for_at))} ${townClock(for_at)}` : '';

export const wayOf = ({ from, to }: Pick<KeptRide, 'from' | 'to'>): string =>
  `${jettyOf(from).name} → ${jettyOf(to).name}`;

/** Which ride it is, in a note: its way, and its hour where it is for later. */
export const rideText = (ride: KeptRide): string => joined(wayOf(ride), whenOf(ride));

/** Whoever waits where it lands hears how it stands now. */
const rideIs = (town: Town, ride: KeptRide, now: Now, more?: Partial<Pick<Change, 'was' | 'by'>>): void =>
  bookingIs(town, { ...ride, item: { title: wayOf(ride) } }, now, more);

/** Ends a ride that nobody has boarded, and says where the money goes. */
function endRide(
  town: Town,
  ride: KeptRide,
  status: 'cancelled' | 'expired',
  by: Change['by'] = 'seller',
): string {
  Object.assign(ride, { status, due: undefined });
  rideIs(town, ride, 'off', { by });
  return fareBack(town, ride);
}

const byRide = sharing(({ pays }: KeptPrompt) => ('ride' in pays ? pays.ride : undefined));

/** All that was paid for a ride. Of the town's past nobody knows by which way that was. */
function faresOf(town: Town, { code, paid, person, price: total, from_pass }: KeptRide): Paid[] {
  const asked = byRide(town.prompts ?? [], code).filter(({ status }) => status === 'paid');
  const fares = from_pass ? [from_pass, ...asked] : asked;
  return fares.length || !paid ? fares : [{ person, phone: '', total, receipt: code }];
}

/** What was paid for it and has not gone back. */
export const paidFare = (town: Town, ride: KeptRide): number => leftOn(town, ...faresOf(town, ride));

/** Gives the money for a ride back to where it came from, or the part of it that is not its captain's, and says where that is. */
export function fareBack(town: Town, ride: KeptRide, part?: number): string {
  if (!ride.paid) return '';
  const about = { what: rideText(ride), link: `?ride=${ride.code}` };
  const back = payBack(town, faresOf(town, ride), about, part);
  ride.paid = paidFare(town, ride) > 0;
  return ride.paid_by === 'pass' ? onPass(back) : goesBack(back);
}

/** Until when somebody waits for a captain to take it. */
export const waitsUntil = ({ for_at, made }: KeptRide): number => (for_at ?? made) + WAITS;

/** Somebody waits for a captain to say yes, and then for the boat. */
export function rideWaits(town: Town, ride: KeptRide): Waiting {
  const { code, person, boat, status, made, for_at = made } = ride;
  const sails = town.boats.find(({ id }) => id === boat);
  const captain = sails && answersFor(town, sails);
  const asked = status === 'requested';
  return {
    kind: asked ? 'wanted boat' : ride.paid ? 'paid ride' : 'ride',
    code,
    person,
    what: rideText(ride),
    since: made,
    link: `?ride=${code}`,
    asked: captain && [captain.id],
    work: '?go=captain',
    // Rider and team hear the day before that nobody has taken it yet, and an hour before.
    remind: asked
      ? ride.for_at
        ? [Math.max(for_at - DAY, halfway(made, for_at)[0]!), Math.max(for_at - HOUR, made + HOUR / 4)].map(
            at => byDay(at, made, for_at),
          )
        : []
      : [for_at + HOUR],
    until: for_at + (asked ? WAITS : COMES),
    of: ['ride', ride],
    acts: ({ as }) => as === 'does',
    ends: () => (asked ? endRide(town, ride, 'expired') : leftOpen(town, ride)),
  };
}

/** No captain has taken it in time. */
function expire(town: Town, ride: KeptRide): void {
  const waiting = rideWaits(town, ride);
  nobodyCame(town, waiting, waiting.ends());
}

export function payByPass(town: Town, ride: KeptRide): void {
  const from_pass = spend(town, ride.person, ride.price);
  Object.assign(ride, { pay: 'pass', paid: true, paid_by: 'pass', from_pass });
}

/** The money for a ride has come; false when nobody waits for it any more. */
export function ridePaid(town: Town, code: string): boolean {
  const ride = rideWith(town, code);
  if (ride.paid || ride.status === 'cancelled' || ride.status === 'expired' || gaveCash(ride)) return false;
  Object.assign(ride, { paid: true, paid_by: 'mpesa' });
  return true;
}

/** The ride on this boat that somebody still has to pay: its fare is paid once, whichever way they choose. */
export const waitsForFare = (town: Town, person: number, { id }: KeptBoat): KeptRide | undefined =>
  ridesOf(town).find(
    ride =>
      ride.person === person &&
      ride.boat === id &&
      !ride.paid &&
      (owes(ride) || (isRunning(ride) && !isForLater(ride, Date.now()))),
  );

/** Their captain had it from hand to hand. */
export const gaveCash = (ride: KeptRide): boolean => ride.status === 'completed' && inCash(ride) > 0;

/** What was to be paid in the app their guest has given the captain, who says so. */
export function paidInBoat(town: Town, ride: KeptRide): void {
  if (!owes(ride)) refuse(409, 'This ride is paid already');
  ride.pay = 'cash';
  const paid = { title: 'Paid in cash', more: money0(ride.price) };
  tell(town, ['ride', ride], ({ as }) => (as === 'pays' ? paid : undefined));
}

export function cancelRide(town: Town, ride: KeptRide): void {
  if (!isAwaited(ride)) refuse(409, 'This ride can no longer be cancelled');
  // A captain who has forgotten to tap can still say that they were on board.
  if (ride.boat !== null && ride.paid && canHaveCrossed(ride)) {
    notAboard(town, ride);
    return say(town, ['ride', ride], 'not had', 'guest');
  }
  const money = endRide(town, ride, 'cancelled', 'guest');
  const says = { guests: { title: 'Ride cancelled', money }, sellers: 'Ride cancelled' };
  // Whoever has cancelled reads only where their money is.
  happened(town, ['ride', ride], 'off by guest', says, ({ as }) => as !== 'pays' || money !== '' || 'knows');
}

/** The team has given its fare back before it took place: nobody waits for anybody. */
export function rideOff(town: Town, ride: KeptRide, more: string): void {
  const guests = { title: 'Ride cancelled', more, money: endRide(town, ride, 'cancelled') };
  const follows = { title: 'The boat that you follow does not sail', more };
  happened(town, ['ride', ride], 'off by seller', { guests, follows, sellers: BACK });
}

/** Why no boat goes where it is wanted, and when one does; empty while one goes. */
export const staysInFor = (
  town: Town,
  { from, to, class: boat, for_at: at = Date.now() }: KeptRide,
): string => keptIn({ from: jettyOf(from), to: jettyOf(to), boat, at }, townSea(town));

/** No boat goes there then: nobody is asked any more, and nobody waits at the jetty. */
export function rideStaysIn(town: Town, ride: KeptRide, more: string): void {
  let money = '';
  const sums = sumsFor(town, () => {
    money = endRide(town, ride, 'cancelled');
  });
  ride.kept_in = sums.map(({ id }) => id);
  const guests = { title: 'Your boat does not sail', more, money };
  const follows = { title: 'The boat that you follow does not sail', more };
  happened(town, ['ride', ride], 'off by seller', { guests, follows, sellers: STAY });
}

/** The boat that was promised for later comes, or another one is looked for. */
export function rideSailsAfterAll(town: Town, ride: KeptRide): void {
  const at = Date.now();
  const { boat: id, for_at, kept_in = [] } = ride;
  delete ride.kept_in;
  if (!isPaidAgain(town, ride, kept_in)) return;
  const boat = for_at && id ? withId(town.boats, id) : undefined;
  const comes = boat?.status === 'live' && canTake(town, boat, ride, at);
  Object.assign(ride, comes ? { status: 'accepted' } : { status: 'requested', boat: null, made: at });
  setDue(town, ride);
  rideIs(town, ride, 'sure');
  const guests = { title: 'Your boat sails after all', money: paidSays(ride) };
  const follows = 'The boat that you follow sails after all';
  const sellers = 'This trip takes place after all';
  happened(town, ['ride', ride], 'off by seller', { guests, follows, sellers });
  if (!comes && for_at) tellCaptains(town, ride);
}

const paidSays = ({ paid, paid_by }: KeptRide): string =>
  paid ? (paid_by === 'pass' ? FROM_PASS : STAYS_PAID) : '';

/** What went back with the storm pays for it again; false when that was sent by now, or is spent. */
function isPaidAgain(town: Town, ride: KeptRide, sums: readonly number[]): boolean {
  if (!sums.length) return true;
  ride.paid = staysPaid(town, sums, ride.from_pass);
  return ride.paid;
}

/** When a boat of the practice town sets out, so that it is there in time. */
const setsOut = (town: Town, { for_at = 0 }: KeptRide): number => for_at - BEATS.come * playing(town).beat;

/** When its captains look at it, or its boat sets out by itself. */
function setDue(town: Town, ride: KeptRide): void {
  const boat = ride.boat === null ? undefined : boatOf(town, ride.boat);
  if (!boat) ride.due = firstLook(town, Date.now());
  else ride.due = sailsItself(boat) ? setsOut(town, ride) : undefined;
}

/** The boat is wanted at another time: whoever has taken it hears so, and may give it back. */
export function timeChanged(town: Town, ride: KeptRide, before: number): void {
  setDue(town, ride);
  const [date_for, time] = townTime(before).split(' ');
  rideIs(town, ride, 'at another time', { by: 'guest', was: { date_for, time } });
  const sellers = 'Your guest comes at another time';
  happened(
    town,
    ['ride', ride],
    'moved',
    { guests: 'The boat comes at another time', sellers },
    except(ride.person),
  );
}

/** Captains hear at once of a boat that is wanted later; online they see it among their requests. */
export function tellCaptains(town: Town, ride: KeptRide): void {
  const boats = town.boats.filter(
    boat => boat.status === 'live' && boat.class === ride.class && !boat.no_rides && !sailsItself(boat),
  );
  const captains = new Set(boats.map(boat => answersFor(town, boat)?.id));
  const body = rideText(ride);
  for (const id of captains)
    noteTo(town, id ? { id } : undefined, {
      grp: 'business',
      title: 'A boat is wanted',
      body,
      link: '?go=captain',
      about: ride.code,
      asks: keyOf({ kind: 'wanted boat', code: ride.code }),
    });
}

/** The first look of the captains at a new request. */
export const firstLook = (town: Town, made: number): number => made + BEATS.answer * playing(town).beat;

/** Lets happen what is due: captains look at a request, or a boat of the practice town moves on. */
function rideHappens(town: Town, ride: KeptRide): void {
  const at = dueAt(ride)!;
  if (ride.status === 'requested') return captainsLook(town, ride, at);
  // A boat of the practice town sets out for what it has taken for later.
  if (ride.status === 'accepted' && (ride.for_at ?? 0) > at) {
    sailTo(boatOf(town, ride.boat!), ride.from, at, ride.for_at! - at);
    ride.due = ride.for_at;
    return;
  }
  const next = MOVES[ride.status]?.[0];
  ride.due = undefined;
  if (next) moveRide(town, ride.code, next, at);
}

function captainsLook(town: Town, ride: KeptRide, at: number): void {
  const { captains, beat } = playing(town);
  const later = isForLater(ride, at);
  const ends = waitsUntil(ride);
  if ((captains === 'busy' && !later) || at >= ends) return expire(town, ride);
  const boat = captains === 'accept' && nearest(town, ride, at);
  if (boat) acceptRide(town, ride.code, boat, at);
  else ride.due = later ? Math.min(at + HOUR, ride.for_at!) : Math.min(at + BEATS.answer * beat, ends);
}

/** Boats of the practice town that could take a ride, the nearest first. */
function nearest(town: Town, ride: KeptRide, at: number): KeptBoat | undefined {
  const away = (boat: KeptBoat): number => btKm(whereIs(boat, at)!, jettyOf(ride.from));
  return liveBoats(town, at)
    .filter(boat => sailsItself(boat) && ridesNear(town, boat, at).includes(ride))
    .sort((a, b) => away(a) - away(b))[0];
}

/** Minutes until a boat can be at a jetty. */
export function minutesTo(boat: KeptBoat, jetty: string, at = Date.now()): number | undefined {
  const here = whereIs(boat, at);
  return here ? Math.max(1, Math.ceil(minutesAfloat(boat.class, here, jettyOf(jetty)))) : undefined;
}

function etaOf(town: Town, ride: KeptRide, at: number): number | undefined {
  if (ride.status !== 'accepted') return undefined;
  const until = (moment: number): number => Math.max(1, Math.ceil((moment - at) / MINUTE));
  const comes = ride.due ? until(ride.due) : minutesTo(boatOf(town, ride.boat!), ride.from, at);
  return comes && Math.max(comes, until(ride.late ?? at));
}

/** Its captain needs ten minutes more than its rider has read. */
export function comesLate(town: Town, ride: KeptRide, at = Date.now()): void {
  if (ride.status !== 'accepted') refuse(409, 'This ride has moved on already');
  ride.late = at + (etaOf(town, ride, at) ?? 0) * MINUTE + 10 * MINUTE;
  const guests = { title: 'Your boat comes 10 minutes later', more: 'Its captain has said so' };
  happened(town, ['ride', ride], 'moved', { guests, sellers: '' });
}

/** A ride as whoever follows it reads it: without phone numbers and money. Who sits in it can call the captain. */
export function followedRide(town: Town, ride: KeptRide, at = Date.now()): BoatRide {
  const { code, status, kind, seats, price, pay, paid, made: asked_at, for_at, planned } = ride;
  const boat = ride.boat === null ? undefined : boatOf(town, ride.boat);
  return {
    code,
    status,
    kind,
    class: ride.class,
    seats,
    price,
    pay,
    paid,
    asked_at,
    for_at,
    planned,
    flight: ride.flight,
    lands_by: ride.aboard && landsBy(ride, ride.aboard),
    captain_phone: (ride.comes && boat && phoneOf(town, boat)) || undefined,
    from: jettyOf(ride.from),
    to: jettyOf(ride.to),
    eta_min: etaOf(town, ride, at),
    boat: boat ? rideBoat(town, boat, at) : null,
  };
}

export function rideBoat(town: Town, boat: KeptBoat, at: number): BoatRide['boat'] {
  const { name, number, hp, capacity, lifejackets } = boat;
  const { name: captain, stars: rating } = captainOf(town, boat);
  return { name, number, hp, capacity, lifejackets, captain, rating, live: whereIs(boat, at) };
}

/** The kinds of boats that are online and have a seat for everybody. */
const onlineFor = (town: Town, { seats }: KeptRide): BoatClass[] => [
  ...new Set(liveBoats(town).flatMap(boat => (carries(boat) >= seats ? boat.class : []))),
];

/** A ride as its rider reads it. */
export function rideOf(town: Town, ride: KeptRide, base: string): BoatRide {
  const boat = ride.boat === null ? undefined : boatOf(town, ride.boat);
  const asked = town.prompts?.findLast(({ pays }) => 'ride' in pays && pays.ride === ride.code);
  return {
    ...followedRide(town, ride),
    captain_phone: (boat && phoneOf(town, boat)) || undefined,
    share_url: `${base}/app/?trip=${ride.token}`,
    comes: ride.comes,
    first: askedFirst(town, ride)?.name,
    online: ride.status === 'requested' ? onlineFor(town, ride) : undefined,
    parent_told: ride.parent_told,
    rating: ride.stars,
    still_paid: paidFare(town, ride) || undefined,
    receipt: asked?.status === 'paid' || undefined,
    payment:
      !ride.paid && asked && asked.status !== 'paid'
        ? { status: asked.status, message: asked.message, phone: stuLocal(asked.phone) }
        : undefined,
  };
}

/** Who was on board before their landing was known has arrived, too. */
const dueAt = ({ due, status, made }: KeptRide): number | undefined =>
  due ?? (status === 'onboard' ? made + 12 * HOUR : undefined);

export const rideTimes: Happening = waits(town => town.rides, dueAt, rideHappens);
