/*
 * Describes three things a person can hold on a boat, so that shared code can treat them alike: a
 * ride, a seat on a fixed run, and a seat that is booked again daily. Each is a record of
 * callbacks that read the town's lists at the moment they are asked. The functions further down
 * work out what is still owed to whom, what fills a day, what was earned and how a trip reads.
 * They change nothing themselves: changes go through the `off` and `again` callbacks, which call
 * the ride and run modules. Where a kind has no answer of its own, a sentence stands there and
 * says why.
 */
import type { RideStatus } from '../../../src/boats/taxi/types';
import type { OrderStatus } from '../../../src/market/types';
import { townClock, townDay, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { AIRPORT } from '../../../src/town/boats/jetty-list';
import { inCash, isAwaited, isForLater, isRunning, owes } from '../../../src/town/boats/ride-states';
import { type Entry, fare } from '../../business/ledger/entries';
import { apart, type Kept } from '../../business/owner/apart';
import { business, type KindOf, type Owed } from '../../concerned/kind';
import { moneyWaits } from '../../concerned/took-place/words';
import { type Step, stepOn } from '../../me/trips/steps';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { BAGS } from '../airport/airport';
import { sailorOf } from '../captains/sailors';
import { businessWith } from '../fleet/belongs';
import { boatOf, jettyOf } from '../kept-boats';
import { HOUR } from '../sails/kept-sails';
import { boatOfRun } from './departures';
import { rideNeeds, ridePeople, seatNeeds, seatPeople } from './ride-people';
import { rideProof } from './ride-proof';
import {
  followedRide,
  giveBackRide,
  type KeptRide,
  paidFare,
  phoneOf,
  rideSailsAfterAll,
  rideStaysIn,
  ridesOf,
  rideText,
  rideWaits,
  staysInFor,
  waitsUntil,
  wayOf,
} from './rides';
import {
  callOff,
  costOf,
  hasSailed,
  hasSeat,
  isAhead,
  type KeptSeat,
  leavesAt,
  runStaysIn,
  runWith,
  type StandingSeat,
  seatSailsAfterAll,
  seatsOf,
  seatWaits,
  standingEnds,
  staysIn,
  wayOn,
} from './runs';
import { seatProof } from './seat-proof';

/** How a ride stands, in the words of orders. */
const AS_ORDER: Record<RideStatus, OrderStatus> = {
  requested: 'requested',
  accepted: 'confirmed',
  arriving: 'confirmed',
  onboard: 'on_the_way',
  completed: 'completed',
  cancelled: 'cancelled',
  expired: 'cancelled',
};

/** A boat across the water, now or for later, also from the airport. */
export const rideKind: KindOf<KeptRide> = {
  all: ridesOf,
  people: ridePeople,
  needs: rideNeeds,
  owed: rideOwed,
  waits: (town, ride) => (isAwaited(ride) ? [rideWaits(town, ride)] : []),
  day: rideOn,
  earns: rideEarns,
  // A ride for now has no `for_at`, so the day it was asked for counts as its day.
  told: (_, ride, caller) => {
    const { person, status, price: amount, made, for_at = made } = ride;
    return person === caller
      ? [{ title: wayOf(ride), status: AS_ORDER[status], amount, day: townDay(0, for_at) }]
      : [];
  },
  // The flight comes before the boat in the list, whichever of them is earlier in the day.
  steps: (town, ride, person) =>
    ride.person === person && ride.status !== 'cancelled' && ride.status !== 'expired'
      ? [...flightOf(ride), rideStep(town, ride)]
      : [],
  proof: rideProof,
  // A ride that was kept in stays listed although nobody awaits it any more, or `again` could not
  // be reached. A ride for now has no hour, so it leaves one millisecond from now and still counts
  // as ahead.
  boats: (town, ride) =>
    isAwaited(ride) || ride.kept_in
      ? [
          {
            leaves: ride.kept_in ? waitsUntil(ride) : (ride.for_at ?? Date.now() + 1),
            staysIn: () => staysInFor(town, ride),
            kept_in: ride.kept_in !== undefined,
            off: why => rideStaysIn(town, ride, why),
            again: () => rideSailsAfterAll(town, ride),
          },
        ]
      : [],
};

/** A seat on a boat that leaves at fixed times. */
export const seatKind: KindOf<KeptSeat> = {
  // Seats that were kept in live in a list of their own. They are missing here, and `open` adds
  // them.
  all: ({ seats = [] }) => seats,
  open: ({ seats = [], seats_kept_in = [] }) => [...seats, ...seats_kept_in],
  people: (town, seat) => [
    // Once it should have left, its guest can say whether it came.
    ...seatPeople(town, seat, leavesAt(seat) < Date.now() ? seat.code : undefined),
    ...sailorOf(town, withId(town.boats, boatOfRun(runWith(seat.run)))),
  ],
  needs: seatNeeds,
  owed: seatOwed,
  waits: seatWaits,
  day: 'Its boat sails at its hour, whoever is on board',
  earns: seatEarns,
  // The amount and the status are worked out anew at each call; a seat has no status of its own
  // that is read here.
  told: (town, seat, caller) => {
    const { person, run, date: day } = seat;
    const status = hasSailed(town, seat) ? 'completed' : 'confirmed';
    const amount = costOf(town, seat);
    return person === caller ? [{ title: wayOf(runWith(run)), status, amount, day }] : [];
  },
  steps(town, seat, of) {
    const { person, code, run, date, seats: qty } = seat;
    const { from, to, depart } = runWith(run);
    if (person !== of || !hasSeat(town, seat)) return [];
    const [title, opens] = [wayOf({ from, to }), `?boat=${from}-${to}`];
    const where = jettyOf(from).name;
    return [stepOn(date, depart, { kind: 'boat', title, status: 'Booked', qty, code, opens, where })];
  },
  proof: seatProof,
  // A seat is listed while its boat is still to leave, or when it is among those kept in. The
  // second check works by identity, so it needs the very object from the list and not a copy.
  boats(town, seat) {
    const kept_in = town.seats_kept_in?.includes(seat) === true;
    if (!kept_in && !isAhead(town, seat)) return [];
    return [
      {
        leaves: leavesAt(seat),
        // The question is put for the run on that date, while `off` and `again` are given the one
        // seat.
        staysIn: () => staysIn(town, runWith(seat.run), seat.date),
        kept_in,
        off: why => runStaysIn(town, seat, why),
        again: () => seatSailsAfterAll(town, seat),
      },
    ];
  },
};

/** A seat that is booked again for every day. */
export const standingKind: KindOf<StandingSeat> = {
  all: ({ standing = [] }) => standing,
  people: seatPeople,
  // There is no date to name, since the booking holds for every day.
  needs: (_, { run }, __, more) => joined(wayOn(runWith(run)), more),
  owed: standingOwed,
  waits: 'It is booked by itself, or ends with its pass',
  day: 'Each day has a seat of its own',
  steps: 'Each day has a seat of its own',
  earns: 'Each day has a seat of its own',
  told: 'Each day has a seat of its own',
  proof: 'Each day has a seat of its own',
  boats: 'Each day has a seat of its own',
};

/** What a boat has promised needs it for as long as it takes rides, and its business. */
function aboard(town: Town, id: number): Required<Pick<Owed, 'by' | 'needs'>> {
  // For boat 7 this gives `boat 7` and `rides 7` as needs, and `boat 7` plus its business, if it
  // has one, as those who owe. Without a boat or a business the keys from the id remain.
  const boat = withId(town.boats, id);
  const fleet = boat && businessWith(town, boat);
  return { by: [`boat ${id}`, ...(fleet ? [business(fleet.id)] : [])], needs: [`boat ${id}`, `rides ${id}`] };
}

/**
 * The order of the checks matters. A requested ride may have no boat yet and still counts for its
 * rider, so it is answered before the check for a boat. A ride that has ended names just who
 * sailed it, and one on board can no longer be called off. What is left can be given back through
 * `off`.
 */
function rideOwed(town: Town, ride: KeptRide): Owed[] {
  const { code, boat, status, person, made, for_at = made } = ride;
  const counts = { what: 'ride', to: [person] } as const;
  if (status === 'requested') return [counts];
  if (boat === null) return [];
  const { by, needs } = aboard(town, boat);
  if (!isRunning(ride)) return [{ by }];
  if (status === 'onboard') return [{ ...counts, by }];
  const called = { code, says: rideText(ride), day: townDay(0, for_at) };
  return [{ ...counts, by, needs, called, off: () => giveBackRide(town, ride) }];
}

/** All who sail together are told together. */
function seatOwed(town: Town, seat: KeptSeat): Owed[] {
  const { run: id, date: day } = seat;
  const [run, together] = [runWith(id), seatsOf(town, id, day)];
  // Only the first seat of a run and day answers, for everybody on it. With three seats on one
  // sailing, the first gives one entry with three people and the others give nothing, so calling
  // off happens once.
  if (!isAhead(town, seat) || together[0] !== seat) return [];
  const to = together.map(({ person }) => person);
  const called = { code: `${id} ${day}`, says: wayOn(run, day), day };
  return [{ ...aboard(town, boatOfRun(run)), to, called, off: () => callOff(town, run, day) }];
}

/**
 * The code joins run and person, because there is no day to tell two bookings of one run apart.
 */
function standingOwed(town: Town, one: StandingSeat): Owed[] {
  const { run: id, person } = one;
  const called = { code: `${id} ${person}`, says: wayOn(runWith(id)), day: '' };
  const off = (): void => standingEnds(town, one);
  return [{ ...aboard(town, boatOfRun(runWith(id))), to: [person], called, off }];
}

/**
 * What a ride takes of its boat's day: one `HOUR` from its start, however long the way is. A ride
 * without a boat, or one that has ended, takes nothing.
 */
function rideOn(town: Town, ride: KeptRide, day: string): Kept[] {
  const { boat, seats: qty, person, comes, paid, for_at: from = ride.made } = ride;
  if (!boat || !isRunning(ride) || townDay(0, from) !== day) return [];
  const about = { title: wayOf(ride), time: townClock(from), takes: { from, until: from + HOUR } };
  const pays = { person, comes, paid, cash: inCash(ride) || undefined };
  return [apart(town, { ...about, of: ['boat', String(boat)], whose: { boat }, qty, ...pays })];
}

/**
 * A ride gives no entry until it is paid or completed.
 */
function rideEarns(town: Town, ride: KeptRide): Entry[] {
  const { code, person: by, paid: isPaid, status, made: at, for_at: had } = ride;
  const done = status === 'completed';
  if (!(isPaid || done)) return [];
  // Who has not paid in the app pays in the boat, or still has to.
  const cash = !isPaid && ride.pay === 'cash';
  // Three cases: what remains of a fare paid in the app, nothing while the rider still owes it,
  // else the full price. A completed cash ride of 500 that is no longer owed counts 500, and its
  // money is free unless a question about it is open.
  const paid = isPaid ? paidFare(town, ride) : owes(ride) ? 0 : ride.price;
  const waits = moneyWaits(town, ['ride', ride]);
  const money = { paid, held: !done || waits || owes(ride), checked: done && waits };
  const carried = { boat: ride.boat ?? undefined, seats: done ? ride.seats : undefined };
  return [fare(town, 'ride', code, cash, { by, at, had, trip: code, ...money, ...carried })];
}

/**
 * Unlike a ride, a seat gives an entry as soon as it exists. Its money is held until the boat has
 * sailed and no question is open, and its number of seats is left out until then.
 */
function seatEarns(town: Town, seat: KeptSeat): Entry[] {
  const { code, person: by, run: id, date, seats, pay } = seat;
  const run = runWith(id);
  const held = !hasSailed(town, seat) || moneyWaits(town, ['seat', seat]);
  const money = { paid: costOf(town, seat), held };
  const carried = { trip: `${id} ${date}`, boat: boatOfRun(run), seats: held ? undefined : seats };
  return [fare(town, 'shared boat', code, pay === 'cash', { by, at: leavesAt(seat), ...money, ...carried })];
}

/**
 * A completed ride is missing here on purpose of the fallback 'Arrived'. Cancelled and expired
 * rides would get it too, so `steps` has to leave them out before.
 */
const RIDES: Partial<Record<RideStatus, string>> = {
  requested: 'Finding your boat',
  accepted: 'Your boat is coming',
  arriving: 'Boat at the jetty',
  onboard: 'On board',
};

function rideStep(town: Town, ride: KeptRide): Step {
  const { code, boat, status: stands, made, for_at = made } = ride;
  const { from, boat: taken, eta_min } = followedRide(town, ride);
  // Either a word or false: a ride for later reads 'Booked' with a boat and 'Asked for' without,
  // and any other takes its word from `RIDES`.
  const later = isForLater(ride, Date.now()) && (taken ? 'Booked' : 'Asked for');
  const status = later || (RIDES[stands] ?? 'Arrived');
  // Until it sets out, its hour says when it comes.
  const now = later ? {} : ({ own_card: true, eta_min } as const);
  // Without a boat this is empty and adds no captain or phone. `boat!` relies on a followed boat
  // meaning that the ride has one.
  const whom = taken && { who: taken.captain, phone: phoneOf(town, boatOf(town, boat!)) };
  const about = { kind: 'boat', title: wayOf(ride), status, where: from.name } as const;
  return { ...about, ...whom, ...now, at: townTime(for_at), code, opens: `?ride=${code}` };
}

/** Whoever flies is at the airport before. */
const CHECK_IN = 3_600_000;

/** The flight that a boat was booked for. When somebody leaves, only its day is known. */
function flightOf({ flight, for_at, from }: KeptRide): Step[] {
  // Works back from the hour of the boat. From the airport, the flight lands `BAGS` before it. To
  // the airport, it takes off one hour after: a boat at 10:00 gives 11:00, marked as not known for
  // certain. A ride for now shows no flight.
  if (!flight || !for_at) return [];
  const lands = from === AIRPORT;
  const at = townTime(lands ? for_at - BAGS : for_at + CHECK_IN);
  const status = lands ? 'Lands' : 'Takes off';
  return [{ kind: 'flight', at, time_known: lands, title: `Flight ${flight}`, status }];
}
