import type { BoatRide, RideKind, RidePay, RideStatus, SosPlace } from '../../../src/boats/taxi/types';
import { type BoatClass, minutesAfloat } from '../../../src/town/boats/fares';
import { btKm } from '../../../src/town/boats/jetty-list';
import { isAwaited } from '../../../src/town/boats/ride-states';
import { refuse } from '../../asking/ask';
import { playing } from '../../market/paying/playing';
import { allBack } from '../../market/paying/sent-back';
import { noteTo } from '../../me/notes/notes';
import { ages, type Happening, nobodyCame, waits } from '../../store/happenings';
import type { Town } from '../../store/town';
import { aboard, captainOf } from '../captains/sailors';
import { boatOf, jettyOf, type KeptBoat, liveBoats, sailsItself, sailTo, whereIs } from '../kept-boats';
import { backToPass, spend } from './pass';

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

export interface KeptRide {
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
  seats: number;
  price: number;
  pay: RidePay;
  paid: boolean;
  /** How it was paid, so that the money can go back there. */
  paid_by?: RidePay;
  /** What of it the town had given with a pass. */
  bonus?: number;
  boat: number | null;
  /** The captain who was chosen is asked alone at first. */
  captain: number | null;
  guardian_phone: string;
  /** Whether the parent could be told; absent without a number. */
  parent_told?: boolean;
  note: string;
  stars?: number;
  made: number;
  /** When something happens to it by itself. */
  due?: number;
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
  /** The ride of somebody who was asked to share the boat. */
  shares?: string;
}

const MINUTE = 60_000;
/** A chosen captain is asked alone for so long. */
const ALONE = 3 * MINUTE;
/** A request that nobody takes ends after so long. */
const WAITS = 10 * MINUTE;

/** What the practice town's captains need for it, in beats. */
const BEATS = { answer: 2, come: 10, board: 3, cross: 12 };

const UNDER_WAY: readonly RideStatus[] = ['accepted', 'arriving', 'onboard'];

export const ridesOf = (town: Town): KeptRide[] => town.rides ?? [];

export const rideWith = (town: Town, code = ''): KeptRide =>
  ridesOf(town).find(ride => ride.code === code) ?? refuse(404, 'There is no such ride');

export const ridesOn = (town: Town, boat: KeptBoat): KeptRide[] =>
  ridesOf(town).filter(ride => ride.boat === boat.id && UNDER_WAY.includes(ride.status));

/** Whether a ride still fits into a boat: beside others only when all share it and go the same way. */
function fits(town: Town, boat: KeptBoat, ride: KeptRide): boolean {
  const others = ridesOn(town, boat);
  const same = ({ kind, status, from, to }: KeptRide): boolean =>
    kind === 'shared' && status === 'accepted' && from === ride.from && to === ride.to;
  const taken = others.reduce((sum, { seats }) => sum + seats, 0);
  return (
    (!others.length || (ride.kind === 'shared' && others.every(same))) && taken + ride.seats <= boat.capacity
  );
}

const isAsked = ({ captain, made, given_back }: KeptRide, boat: KeptBoat, at: number): boolean =>
  !given_back?.includes(boat.id) && (captain === null || captain === boat.captain || at >= made + ALONE);

/** The requests that a boat may take now, the oldest first. */
export const ridesNear = (town: Town, boat: KeptBoat, at = Date.now()): KeptRide[] =>
  ridesOf(town).filter(
    ride =>
      ride.status === 'requested' &&
      ride.class === boat.class &&
      isAsked(ride, boat, at) &&
      fits(town, boat, ride),
  );

/** A captain takes a ride; the first has it. */
export function acceptRide(town: Town, code: string, boat: KeptBoat, at = Date.now()): KeptRide {
  const ride = rideWith(town, code);
  if (UNDER_WAY.includes(ride.status)) refuse(409, 'Another captain has taken this ride');
  if (ride.status !== 'requested') refuse(409, 'This ride is no longer asked for');
  if (!isAsked(ride, boat, at)) refuse(409, 'The rider has asked another captain first');
  if (!fits(town, boat, ride)) refuse(409, 'This boat has no room for the ride');
  const beside = ridesOn(town, boat)[0];
  Object.assign(ride, { status: 'accepted', boat: boat.id, due: undefined });
  if (sailsItself(boat)) {
    const takes = BEATS.come * playing(town).beat;
    if (!beside) sailTo(boat, ride.from, at, takes);
    ride.due = beside?.due ?? at + takes;
  }
  noteTo(
    town,
    { id: ride.person },
    {
      grp: 'bookings',
      title: 'Your boat is coming',
      body: `${boat.name} · ${boat.number}`,
      link: `?ride=${code}`,
    },
  );
  return ride;
}

/** The captain cannot come after all: others are asked, as if the ride had just been wished for. */
export function giveBackRide(town: Town, ride: KeptRide, at = Date.now()): void {
  if (ride.status !== 'accepted' && ride.status !== 'arriving')
    refuse(409, 'Only a ride that nobody has boarded can be given back');
  const { name, number, id } = boatOf(town, ride.boat!);
  Object.assign(ride, {
    status: 'requested',
    boat: null,
    captain: null,
    made: at,
    due: firstLook(town, at),
    given_back: [...(ride.given_back ?? []), id],
  });
  const others = liveBoats(town, at).some(boat => ridesNear(town, boat, at).includes(ride));
  noteTo(
    town,
    { id: ride.person },
    {
      grp: 'bookings',
      title: 'Your captain cannot come',
      link: `?ride=${ride.code}`,
      body: `${name} · ${number} · ${others ? 'Other captains are being asked' : 'No other boat is free right now'}`,
    },
  );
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

/** The captain moves a ride on. */
export function moveRide(town: Town, code: string, status: RideStatus, at = Date.now()): KeptRide {
  const ride = rideWith(town, code);
  if (!MOVES[ride.status]?.includes(status)) refuse(409, 'This ride has moved on already');
  ride.status = status;
  ride.due = undefined;
  const boat = boatOf(town, ride.boat!);
  const { beat } = playing(town);
  if (sailsItself(boat) && status === 'arriving') ride.due = at + BEATS.board * beat;
  if (sailsItself(boat) && status === 'onboard') {
    ride.due = at + BEATS.cross * beat;
    sailTo(boat, ride.to, at, BEATS.cross * beat);
  }
  if (boat.out) boat.out.passengers = passengers(town, boat);
  return ride;
}

const passengers = (town: Town, boat: KeptBoat): number =>
  ridesOn(town, boat)
    .filter(({ status }) => status === 'onboard')
    .reduce((sum, { seats }) => sum + seats, 0);

export const wayOf = ({ from, to }: Pick<KeptRide, 'from' | 'to'>): string =>
  `${jettyOf(from).name} → ${jettyOf(to).name}`;

/** Ends a ride that nobody has boarded. What was paid goes back to where it came from: so much. */
function endRide(town: Town, ride: KeptRide, status: 'cancelled' | 'expired'): number {
  Object.assign(ride, { status, due: undefined });
  if (!ride.paid) return 0;
  ride.paid = false;
  const { person, price, bonus, code } = ride;
  if (ride.paid_by === 'pass') backToPass(town, person, price, bonus, wayOf(ride));
  else allBack(town, pays => 'ride' in pays && pays.ride === code, wayOf(ride));
  return price;
}

/** No captain has taken it in time. */
function expire(town: Town, ride: KeptRide): void {
  const back = endRide(town, ride, 'expired');
  nobodyCame(town, { person: ride.person, what: wayOf(ride), link: `?ride=${ride.code}`, back });
}

export function payByPass(town: Town, ride: KeptRide): void {
  const bonus = spend(town, ride.person, ride.price);
  Object.assign(ride, { paid: true, paid_by: 'pass', bonus });
}

/** The money for a ride has come; false when nobody waits for it any more. */
export function ridePaid(town: Town, code: string): boolean {
  const ride = rideWith(town, code);
  if (ride.paid || ride.status === 'cancelled' || ride.status === 'expired') return false;
  Object.assign(ride, { paid: true, paid_by: 'mpesa' });
  return true;
}

export function cancelRide(town: Town, ride: KeptRide): void {
  if (!isAwaited(ride)) refuse(409, 'This ride can no longer be cancelled');
  const boat = ride.boat === null ? undefined : boatOf(town, ride.boat);
  const back = endRide(town, ride, 'cancelled');
  if (back)
    noteTo(
      town,
      { id: ride.person },
      {
        grp: 'bookings',
        title: 'Money sent back',
        body: `KES ${back} · ${ride.code}`,
        link: `?ride=${ride.code}`,
      },
    );
  if (!boat) return;
  noteTo(town, aboard(town, boat), {
    grp: 'business',
    title: 'Ride cancelled',
    body: `${ride.code} · ${boat.name}`,
    link: '?go=captain',
  });
}

/** The first look of the captains at a new request. */
export const firstLook = (town: Town, made: number): number => made + BEATS.answer * playing(town).beat;

/** Lets happen what is due: captains look at a request, or a boat of the practice town moves on. */
function rideHappens(town: Town, ride: KeptRide): void {
  const at = ride.due!;
  if (ride.status === 'requested') return captainsLook(town, ride, at);
  const next = MOVES[ride.status]?.[0];
  ride.due = undefined;
  if (next) moveRide(town, ride.code, next, at);
}

function captainsLook(town: Town, ride: KeptRide, at: number): void {
  const { captains, beat } = playing(town);
  if (captains === 'busy' || at >= ride.made + WAITS) return expire(town, ride);
  const boat = captains === 'accept' && nearest(town, ride, at);
  if (boat) acceptRide(town, ride.code, boat, at);
  else ride.due = Math.min(at + BEATS.answer * beat, ride.made + WAITS);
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
  if (ride.due) return Math.max(1, Math.ceil((ride.due - at) / MINUTE));
  return minutesTo(boatOf(town, ride.boat!), ride.from, at);
}

/** A ride as whoever follows it reads it: without phone numbers and money. */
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

/** A ride as its rider reads it. */
export function rideOf(town: Town, ride: KeptRide, base: string): BoatRide {
  const boat = ride.boat === null ? undefined : boatOf(town, ride.boat);
  const asked = town.prompts?.findLast(({ pays }) => 'ride' in pays && pays.ride === ride.code);
  return {
    ...followedRide(town, ride),
    captain_phone: (boat && (boat.captain_phone || aboard(town, boat)?.phone)) || undefined,
    share_url: `${base}/app/?trip=${ride.token}`,
    flight: ride.flight,
    parent_told: ride.parent_told,
    rating: ride.stars,
    payment:
      !ride.paid && asked && asked.status !== 'paid'
        ? { status: asked.status, message: asked.message }
        : undefined,
  };
}

export const rideTimes: Happening = {
  ...waits(
    town => town.rides,
    ({ due }) => due,
    rideHappens,
  ),
  ...ages(town => town.rides, 'due', 'made', 'for_at', 'planned'),
};
