import { K23_K } from '../../../src/boats/sails/kinds';
import type { Sail, SailKind, SailPrices } from '../../../src/boats/sails/types';
import { howManyFit } from '../../../src/places/who-comes';
import { nice, townDay } from '../../../src/shell/calendar/dates';
import { keptIn, outing } from '../../../src/town/boats/may-go';
import { reference } from '../../asking/codes';
import { isGuest, tell } from '../../concerned/tell';
import { reached } from '../../market/orders/kept-order';
import { withId } from '../../store/lists';
import { type Business, isHere, type Person, type Town } from '../../store/town';
import { townSea } from '../../town/conditions/forecast';
import { mayTakeGuests } from '../may-sail';
import {
  HOUR,
  type KeptSail,
  type KeptSailSeat,
  leaves,
  type SeatLine,
  sailsOf,
  seatsFor,
} from './kept-sails';

declare module '../../store/town' {
  interface Town {
    /** The team hides every sample, sails and packages. */
    samples_hidden?: boolean;
  }
}

/** Sails: people start them, others join, and an hour before it leaves it is clear whether a sail goes. */

export const SAIL_PRICES: Partial<Record<SailKind, SailPrices>> = {
  sunset: { boat: 9000, seat: 1500, seats: 8 },
  snorkel: { boat: 12_000, seat: 2000, seats: 8 },
  fishing: { boat: 12_000, seat: 2500, seats: 6 },
  lunch: { boat: 18_000, seat: 2500, seats: 10 },
  day: { boat: 25_000, seat: 3500, seats: 10 },
};

/** What can be found: without the samples while the team hides them. */
export const sailsShown = (town: Town): KeptSail[] =>
  sailsOf(town).filter(({ sample }) => !(sample && town.samples_hidden));

/** When it is clear whether a sail goes. */
export const decides = (sail: Pick<KeptSail, 'day' | 'at'>): number => leaves(sail) - HOUR;

/** It shows how a sail looks, with a captain or without: nobody pays for it. */
export const isExample = ({ sample }: KeptSail): boolean => sample === true;

/** Somebody can still join. */
export const isOpen = ({ off, decides }: KeptSail): boolean => !off && decides !== undefined;

/** A new sail of a kind; half its seats let it go. */
export function newSail(
  town: Town,
  about: Pick<KeptSail, 'kind' | 'day' | 'at' | 'jetty' | 'mode' | 'host'> & Partial<KeptSail>,
): KeptSail {
  const { boat, seat, seats } = SAIL_PRICES[about.kind]!;
  const sail: KeptSail = {
    token: reference('', 10).toLowerCase(),
    seats,
    min: seats / 2,
    seat_price: seat,
    boat_price: boat,
    captain: null,
    hoped: [],
    others: 0,
    decides: decides(about),
    ...about,
  };
  town.sails = [...sailsOf(town), sail];
  return sail;
}

// ---- who is on board ----

/** A caregiver sits on a seat too. */
const places = ({ seats, care }: Pick<KeptSailSeat, 'seats' | 'care'>): number => seats + Number(care);

/** The seats that count: not those whose money goes back. */
export const seatsOn = (town: Town, sail: KeptSail): KeptSailSeat[] =>
  seatsFor(town, sail).filter(({ refund }) => !refund);

export const taken = (town: Town, sail: KeptSail): number =>
  seatsOn(town, sail).reduce((sum, seat) => sum + places(seat), sail.others);

/** The seats in each payment that is still open, of some people. */
export const seatsAskedFor = (town: Town, by: (person: number) => boolean): SeatLine[][] =>
  (town.prompts ?? []).flatMap(({ status, pays, person }) =>
    status === 'waiting' && 'seats' in pays && by(person) ? [pays.seats] : [],
  );

/** Seats of others in payments that are still open. */
export const beingPaid = (town: Town, { token }: KeptSail, except?: number): number =>
  seatsAskedFor(town, person => person !== except)
    .flat()
    .reduce((sum, line) => sum + (line.sail === token ? places(line) : 0), 0);

/** The seats of its boat, as soon as it has one. */
export const seatsOfSail = ({ boats }: Town, { seats, boat = 0 }: KeptSail): number =>
  howManyFit({ cat: 'transport', maxPeople: seats }, withId(boats, boat));

/** Seats that a person could have. */
export const seatsLeft = (town: Town, sail: KeptSail, person?: number): number =>
  Math.max(0, seatsOfSail(town, sail) - taken(town, sail) - beingPaid(town, sail, person));

/** Seats that were only held are free again. */
export function letGo(town: Town, { token }: KeptSail, person?: number): void {
  town.sail_seats = town.sail_seats?.filter(
    seat => seat.sail !== token || seat.paid || (person !== undefined && seat.person !== person),
  );
}

/** So many seats its boat has at least: friends may still join who has a boat for themselves. */
export const needsSeats = (town: Town, sail: KeptSail): number =>
  Math.max(taken(town, sail), sail.mode === 'shared' ? sail.min : sail.seats);

/** Enough seats are paid: captains are asked for it. */
export const isFilled = (town: Town, sail: KeptSail): boolean =>
  sail.mode === 'private' || taken(town, sail) >= sail.min;

/** It has its guests and its captain. */
export const goes = (town: Town, sail: KeptSail): boolean => sail.captain !== null && isFilled(town, sail);

/** Its guests have had it: it went, and its day is over. */
export const wasSailed = (town: Town, sail: KeptSail): boolean => sail.day < townDay() && goes(town, sail);

/** Who has closed their business, or whose papers have run out, still sails with those who have paid, and takes nobody else. */
export function takesOthers(town: Town, { captain, boat: id }: KeptSail): boolean {
  const boat = withId(town.boats, id ?? 0);
  return (captain === null || isHere(town, { business: captain })) && (!boat || mayTakeGuests(town, boat));
}

/** Why no sail goes out on a day, and when one does; empty when they do. */
export const noSailOn = (town: Town, { day, at }: { day: string; at?: string }): string =>
  keptIn(outing(day, at), townSea(town), () => true);

/** Seats with which somebody can still join; none where nobody sails or nobody else may come. */
export const freeSeats = (town: Town, sail: KeptSail, person?: number): number =>
  isOpen(sail) && takesOthers(town, sail) && !noSailOn(town, sail) ? seatsLeft(town, sail, person) : 0;

/** What a seat costs: whoever is on board of a private sail pays a part of it, but for those who come along to help. */
export function priceEach(town: Town, sail: KeptSail): number {
  const pay = taken(town, sail) - seatsOn(town, sail).filter(({ care }) => care).length;
  return sail.mode === 'shared' ? sail.seat_price : Math.ceil(sail.boat_price / Math.max(1, pay));
}

/** A sail as somebody sees it. */
export function sailFor(town: Town, sail: KeptSail, person?: Person): Sail {
  const { token, kind, day, at, jetty, mode, min, boat_price, captain, sample } = sail;
  const on = seatsOn(town, sail);
  const mine = on.filter(seat => seat.person === person?.id);
  // Of what was given up before, the money goes back by itself.
  const own = seatsFor(town, sail).filter(seat => seat.person === person?.id);
  const chooses = own.find(({ refund }) => refund === 'offer') ?? own.at(-1);
  const host = person !== undefined && sail.host === person.id;
  const sailor = businessWith(town, captain);
  return {
    token,
    kind,
    day,
    at,
    jetty,
    mode,
    seats: seatsOfSail(town, sail),
    min,
    boat_price,
    sample,
    host,
    title: nameOf(sail),
    taken: taken(town, sail),
    left: freeSeats(town, sail, person?.id),
    goes: !sail.off && goes(town, sail),
    off: sail.off !== undefined || undefined,
    stays_in: noSailOn(town, sail) || undefined,
    refund: chooses?.refund,
    seat_price: priceEach(town, sail),
    captain: sailor?.name,
    provider: sailor && mine.length > 0 ? reached(sailor) : undefined,
    has_captain: captain !== null,
    mine: mine.reduce((sum, seat) => sum + seat.seats, 0),
    care: mine.some(({ care }) => care) || undefined,
    paid: mine.length > 0 && mine.every(({ paid }) => paid),
    people: new Set(on.map(seat => seat.person)).size + sail.others,
    hoped: host ? sail.hoped : undefined,
  };
}

export const businessWith = (town: Town, id: number | null): Business | undefined =>
  town.businesses.find(business => business.id === id);

/** Whoever has a seat, and whoever has started it. */
export function tellGuests(town: Town, sail: KeptSail, title: string, opens = 'sail'): void {
  const link = `?${opens}=${sail.token}`;
  tell(town, ['sail', sail], one => (isGuest(one) ? { title, link } : undefined));
}

export const nameOf = ({ kind }: KeptSail): string => K23_K[kind].name;

export const told = (sail: KeptSail): string =>
  [nameOf(sail), nice(sail.day), sail.at, sail.jetty].join(' · ');

/** Its guests are there, and nobody sails it yet. */
export const lacksCaptain = (town: Town, sail: KeptSail): boolean =>
  sail.captain === null && isFilled(town, sail) && !sail.sample;
