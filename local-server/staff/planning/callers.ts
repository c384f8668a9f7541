import type { RideStatus } from '../../../src/boats/taxi/types';
import type { HireStatus } from '../../../src/hire/types';
import type { OrderStatus } from '../../../src/market/types';
import { lastDay } from '../../../src/places/orders/states';
import type { PackageRequest, PackageStatus } from '../../../src/plan/packages/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { CallerBooking } from '../../../src/staff/planning/types';
import { type KeptSailSeat, leaves, sailWith, seatsIn } from '../../boats/sails/kept-sails';
import { nameOf } from '../../boats/sails/sails';
import { type KeptRide, ridesOf, wayOf } from '../../boats/taxi/rides';
import { kindNames, ofSome } from '../../concerned/kind';
import type { Kind } from '../../concerned/people';
import { hiresOf, type KeptHire } from '../../hire/records';
import { serviceName } from '../../hire/states';
import type { KeptOrder } from '../../market/orders/kept-order';
import { dayOf } from '../../me/trips/steps';
import { type KeptPlaces, tripWithId } from '../../plan/group-trips/places';
import { packagesOf } from '../../plan/packages/packages';
import type { Person, Town } from '../../store/town';

/** Whoever calls the town's team, with all that they have booked. */

/** How each of them stands, in the words of orders. */
const RIDE: Record<RideStatus, OrderStatus> = {
  requested: 'requested',
  accepted: 'confirmed',
  arriving: 'confirmed',
  onboard: 'on_the_way',
  completed: 'completed',
  cancelled: 'cancelled',
  expired: 'cancelled',
};
const HIRE: Record<HireStatus, OrderStatus> = {
  new: 'requested',
  matched: 'requested',
  confirmed: 'confirmed',
  done: 'completed',
  cancelled: 'cancelled',
};
const PACKAGE: Record<PackageStatus, OrderStatus> = {
  new: 'requested',
  confirmed: 'confirmed',
  declined: 'cancelled',
  done: 'completed',
  off: 'cancelled',
};

/** Of these the team also reads what was called off; what is carried stands with its order. */
const TOLD_HERE: Kind[] = ['order', 'errand', 'delivery', 'sail', 'ride', 'trip', 'hire', 'package'];

/** A booking, with its first and last day. */
type Dated = CallerBooking & { day: string; ends?: string };

/** Whatever else is in somebody's trip. */
function others(town: Town, person: number): Dated[] {
  const kinds = kindNames().filter(kind => !TOLD_HERE.includes(kind));
  const paid = new Map(ofSome(kinds, town, 'earns').map(entry => [entry.ref, entry.paid]));
  return ofSome(kinds, town, 'steps', person).map(step => ({
    title: step.title,
    status: dayOf(step) < townDay() ? 'completed' : 'confirmed',
    amount: paid.get(step.code ?? ''),
    day: dayOf(step),
  }));
}

const order = ({ code, item, status, amount, date_for, made, cat, qty }: KeptOrder): Dated => ({
  code,
  title: item.title,
  status,
  amount,
  day: date_for || townDay(0, made),
  ends: date_for ? lastDay({ cat, date_for, qty }) : undefined,
});

function seatStatus({ paid, refund }: KeptSailSeat): OrderStatus {
  if (refund) return refund === 'done' ? 'refunded' : 'cancelled';
  return paid ? 'paid' : 'awaiting_payment';
}

function seat(town: Town, booked: KeptSailSeat): Dated {
  const sail = sailWith(town, booked.sail);
  return {
    title: nameOf(sail),
    status: seatStatus(booked),
    amount: booked.amount,
    day: townDay(0, leaves(sail)),
  };
}

const ride = (asked: KeptRide): Dated => ({
  title: wayOf(asked),
  status: RIDE[asked.status],
  amount: asked.price,
  day: townDay(0, asked.for_at ?? asked.made),
});

function place(town: Town, { trip, amount, back }: KeptPlaces): Dated {
  const { title, starts, off } = tripWithId(town, trip);
  return { title, status: off || back ? 'cancelled' : 'paid', amount, day: starts };
}

const hire = (town: Town, asked: KeptHire): Dated => ({
  title: serviceName(town, asked),
  status: HIRE[asked.status],
  amount: asked.reply?.kes ?? asked.est_kes ?? 0,
  day: asked.date_from,
});

const wholeTrip = ({ title, status, total: amount, choices }: PackageRequest): Dated => ({
  title,
  status: PACKAGE[status],
  amount,
  day: choices.day,
});

function bookedBy(town: Town, person: number): Dated[] {
  const isTheirs = (booked: { person: number }): boolean => booked.person === person;
  return [
    ...town.orders.filter(isTheirs).map(order),
    ...seatsIn(town)
      .filter(isTheirs)
      .map(booked => seat(town, booked)),
    ...ridesOf(town).filter(isTheirs).map(ride),
    ...(town.places ?? []).filter(isTheirs).map(booked => place(town, booked)),
    ...hiresOf(town)
      .filter(isTheirs)
      .map(asked => hire(town, asked)),
    ...packagesOf(town, person).map(wholeTrip),
    ...others(town, person),
  ];
}

const MOST_PAST = 5;

/** What is still ahead comes first, the next one at its top; then what is over, the last first. */
export function bookingsOf(town: Town, people: readonly Person[]): CallerBooking[] {
  const all = people.flatMap(({ id }) => bookedBy(town, id)).sort((a, b) => a.day.localeCompare(b.day));
  const today = townDay();
  const isAhead = ({ day, ends = day }: Dated): boolean => ends >= today;
  const past = all.filter(booking => !isAhead(booking)).reverse();
  return [...all.filter(isAhead), ...past.slice(0, MOST_PAST)].map(({ ends: _, ...booking }) => booking);
}
