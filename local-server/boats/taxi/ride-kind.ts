import type { RideStatus } from '../../../src/boats/taxi/types';
import { momentOf, townClock, townDay, townTime } from '../../../src/shell/calendar/dates';
import { joined } from '../../../src/shell/text/text';
import { AIRPORT } from '../../../src/town/boats/jetty-list';
import { inCash, isAwaited, isForLater, isRunning } from '../../../src/town/boats/ride-states';
import { SEAT } from '../../../src/town/boats/timetable';
import { type Entry, fareShare, ownerOf } from '../../business/ledger/entries';
import type { Kept } from '../../business/owner/apart';
import { apart } from '../../business/owner/apart';
import { business, ifStopped, type KindOf, type Owed, type Party } from '../../concerned/kind';
import { isUnsettled } from '../../concerned/took-place/words';
import type { Step } from '../../me/trips/steps';
import { stepOn } from '../../me/trips/steps';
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
  gaveCash,
  giveBackRide,
  type KeptRide,
  phoneOf,
  ridesOf,
  rideText,
  rideWaits,
  wayOf,
} from './rides';
import type { StandingSeat } from './runs';
import {
  callOff,
  hasSailed,
  isAhead,
  type KeptSeat,
  leavesAt,
  runWith,
  seatsOf,
  seatWaits,
  standingEnds,
  wayOn,
} from './runs';
import { seatProof } from './seat-proof';

/** A boat across the water, now or for later, also from the airport. */
export const rideKind: KindOf<KeptRide> = {
  all: ridesOf,
  people: ridePeople,
  needs: rideNeeds,
  owed: rideOwed,
  waits: (town, ride) => (isAwaited(ride) ? [rideWaits(town, ride)] : []),
  day: rideOn,
  earns: rideEarns,
  steps: (town, ride, person) =>
    ride.person === person && ride.status !== 'cancelled' && ride.status !== 'expired'
      ? [...flightOf(ride), rideStep(town, ride)]
      : [],
  proof: rideProof,
};

/** A seat on a boat that leaves at fixed times. */
export const seatKind: KindOf<KeptSeat> = {
  all: ({ seats = [] }) => seats,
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
  steps(_, { person, code, run, date, seats: qty }, of) {
    const { from, to, depart } = runWith(run);
    if (person !== of) return [];
    const [title, opens] = [wayOf({ from, to }), `?boat=${from}-${to}`];
    const where = jettyOf(from).name;
    return [stepOn(date, depart, { kind: 'boat', title, status: 'Booked', qty, code, opens, where })];
  },
  proof: seatProof,
};

/** A seat that is booked again for every day. */
export const standingKind: KindOf<StandingSeat> = {
  all: ({ standing = [] }) => standing,
  people: seatPeople,
  needs: (_, { run }, __, more) => joined(wayOn(runWith(run)), more),
  owed: standingOwed,
  waits: 'It is booked by itself, or ends with its pass',
  day: 'Each day has a seat of its own',
  steps: 'Each day has a seat of its own',
  earns: 'Each day has a seat of its own',
  proof: 'Each day has a seat of its own',
};

/** A boat, and the business in whose fleet it is. */
function afloat(town: Town, id: number): Party[] {
  const boat = withId(town.boats, id);
  const fleet = boat && businessWith(town, boat);
  return [`boat ${id}`, ...(fleet ? [business(fleet.id)] : [])];
}

/** What a ride needs: the boat, that it takes rides, and a business that works. */
function carrying(town: Town, id: number): Party[] {
  const boat = withId(town.boats, id);
  return [`boat ${id}`, `rides ${id}`, ...ifStopped(boat && businessWith(town, boat))];
}

function rideOwed(town: Town, ride: KeptRide): Owed[] {
  const { boat, status, person } = ride;
  const to = [person];
  if (status === 'requested') return [{ what: 'ride', by: [], to }];
  if (boat === null) return [];
  const by = afloat(town, boat);
  if (status === 'onboard') return [{ what: 'ride', by, to }];
  if (status !== 'accepted' && status !== 'arriving') return [{ what: 'past', by }];
  const called = { code: ride.code, says: rideText(ride), day: townDay(0, ride.for_at ?? ride.made) };
  return [{ what: 'ride', by, to, called, needs: carrying(town, boat), off: () => giveBackRide(town, ride) }];
}

/** All who sail together are told together. */
function seatOwed(town: Town, seat: KeptSeat): Owed[] {
  const { run, date } = seat;
  const together = seatsOf(town, run, date);
  if (!isAhead(town, seat) || together[0] !== seat) return [];
  const boat = boatOfRun(runWith(run));
  return [
    {
      what: 'seat',
      by: afloat(town, boat),
      to: together.map(({ person }) => person),
      called: { code: `${run} ${date}`, says: wayOn(runWith(run), date), day: date },
      needs: carrying(town, boat),
      off: () => callOff(town, runWith(run), date),
    },
  ];
}

function rideOn(town: Town, ride: KeptRide, day: string): Kept[] {
  const { boat, seats: qty, person, paid, for_at: at = ride.made } = ride;
  if (!boat || !isRunning(ride) || townDay(0, at) !== day) return [];
  return [
    apart(town, {
      of: ['boat', String(boat)],
      title: wayOf(ride),
      time: townClock(at),
      qty,
      person,
      paid,
      cash: inCash(ride) || undefined,
      takes: { from: at, until: at + HOUR },
      whose: { boat },
    }),
  ];
}

function standingOwed(town: Town, one: StandingSeat): Owed[] {
  const run = runWith(one.run);
  const boat = boatOfRun(run);
  return [
    {
      what: 'seat',
      by: afloat(town, boat),
      to: [one.person],
      called: { code: `${one.run} ${one.person}`, says: wayOn(run), day: '' },
      needs: carrying(town, boat),
      off: () => standingEnds(town, one),
    },
  ];
}

function rideEarns(town: Town, ride: KeptRide): Entry[] {
  const { code, person, boat: id, paid, status, made: at, for_at, back = 0, payout_hold } = ride;
  const price = ride.price - back;
  const done = status === 'completed';
  const waits = payout_hold !== undefined || isUnsettled(town, 'ride', code);
  // Who has not paid in the app pays in the boat, or still has to.
  const cash = gaveCash(ride);
  if (!(paid || cash)) return [];
  const boat = town.boats.find(one => one.id === id);
  return [
    {
      what: 'ride',
      ref: code,
      to: boat && ownerOf(town, boat),
      by: person,
      at,
      had: for_at,
      trip: code,
      paid: price,
      back: 0,
      fee: price - fareShare(price, cash ? 'cash' : 'mpesa'),
      boat: boat?.id,
      held: !done || waits,
      checked: done && waits,
      cash: cash || undefined,
    },
  ];
}

function seatEarns(town: Town, seat: KeptSeat): Entry[] {
  const { code, person, run, date, seats, pay, back = 0 } = seat;
  const paid = seats * SEAT - back;
  const boat = town.boats.find(({ id }) => id === boatOfRun(runWith(run)));
  const cash = pay === 'cash' || undefined;
  return [
    {
      what: 'shared boat',
      ref: code,
      to: ownerOf(town, boat),
      by: person,
      trip: `${run} ${date}`,
      at: momentOf(`${date} ${runWith(run).depart}`),
      paid,
      back: 0,
      fee: paid - fareShare(paid, pay),
      held: !hasSailed(town, seat) || isUnsettled(town, 'seat', code),
      cash,
      boat: boat?.id,
    },
  ];
}

const RIDES: Partial<Record<RideStatus, string>> = {
  requested: 'Finding your boat',
  accepted: 'Your boat is coming',
  arriving: 'Boat at the jetty',
  onboard: 'On board',
};

function rideStep(town: Town, ride: KeptRide): Step {
  const { from, to, boat: taken, eta_min } = followedRide(town, ride);
  const later = isForLater(ride, Date.now());
  return {
    kind: 'boat',
    at: townTime(ride.for_at ?? ride.made),
    title: `${from.name} → ${to.name}`,
    who: taken?.captain,
    status: later ? (taken ? 'Booked' : 'Asked for') : (RIDES[ride.status] ?? 'Arrived'),
    eta_min,
    code: ride.code,
    opens: `?ride=${ride.code}`,
    where: from.name,
    phone: taken ? phoneOf(town, boatOf(town, ride.boat!)) : undefined,
  };
}

/** Whoever flies is at the airport before. */
const CHECK_IN = 3_600_000;

/** The flight that a boat was booked for. When somebody leaves, only its day is known. */
function flightOf({ note, for_at, from }: KeptRide): Step[] {
  const [, number] = /^Flight ([^·]+) ·/.exec(note) ?? [];
  if (!number || !for_at) return [];
  const lands = from === AIRPORT;
  return [
    {
      kind: 'flight',
      at: townTime(lands ? for_at - BAGS : for_at + CHECK_IN),
      time_known: lands,
      title: `Flight ${number.trim()}`,
      status: lands ? 'Lands' : 'Takes off',
    },
  ];
}
