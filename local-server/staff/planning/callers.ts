import type { RideStatus } from '../../../src/boats/taxi/types';
import type { HireStatus } from '../../../src/hire/types';
import type { OrderStatus } from '../../../src/market/types';
import { lastDay } from '../../../src/places/orders/states';
import type { PackageStatus } from '../../../src/plan/packages/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { CallerBooking } from '../../../src/staff/planning/types';
import { leaves, sailWith, seatsIn } from '../../boats/sails/kept-sails';
import { nameOf } from '../../boats/sails/sails';
import { ridesOf, wayOf } from '../../boats/taxi/rides';
import { kindNames, ofSome } from '../../concerned/kind';
import type { Kind } from '../../concerned/people';
import { hiresOf } from '../../hire/records';
import { serviceName } from '../../hire/states';
import { dayOf } from '../../me/trips/steps';
import { tripWithId } from '../../plan/group-trips/places';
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

/** Whatever else is in somebody's trip. */
function othersOf(town: Town, person: number): (CallerBooking & { day: string })[] {
  const kinds = kindNames().filter(kind => !TOLD_HERE.includes(kind));
  const paid = new Map(ofSome(kinds, town, 'earns').map(entry => [entry.ref, entry.paid]));
  return ofSome(kinds, town, 'steps', person).map(step => ({
    title: step.title,
    status: dayOf(step) < townDay() ? 'completed' : 'confirmed',
    amount: paid.get(step.code ?? ''),
    day: dayOf(step),
  }));
}

/** What is still ahead comes first, the next one at its top; then what is over, the last first. */
export function bookingsOf(town: Town, people: readonly Person[]): CallerBooking[] {
  const isTheirs = ({ person }: { person: number }): boolean => people.some(({ id }) => id === person);
  const all: (CallerBooking & { day: string; ends?: string })[] = [
    ...town.orders.filter(isTheirs).map(({ code, item, status, amount, date_for, made, cat, qty }) => ({
      code,
      ends: date_for ? lastDay({ cat, date_for, qty }) : undefined,
      title: item.title,
      status,
      amount,
      day: date_for || townDay(0, made),
    })),
    ...seatsIn(town)
      .filter(isTheirs)
      .map(({ sail: token, amount, paid, refund }) => {
        const sail = sailWith(town, token);
        const status: OrderStatus = refund
          ? refund === 'done'
            ? 'refunded'
            : 'cancelled'
          : paid
            ? 'paid'
            : 'awaiting_payment';
        return { title: nameOf(sail), status, amount, day: townDay(0, leaves(sail)) };
      }),
    ...ridesOf(town)
      .filter(isTheirs)
      .map(ride => ({
        title: wayOf(ride),
        status: RIDE[ride.status],
        amount: ride.price,
        day: townDay(0, ride.for_at ?? ride.made),
      })),
    ...(town.places ?? []).filter(isTheirs).map(({ trip, amount, back }) => {
      const { title, starts, off } = tripWithId(town, trip);
      const status: OrderStatus = off || back ? 'cancelled' : 'paid';
      return { title, status, amount, day: starts };
    }),
    ...hiresOf(town)
      .filter(isTheirs)
      .map(hire => ({
        title: serviceName(town, hire),
        status: HIRE[hire.status],
        amount: hire.reply?.kes ?? hire.est_kes ?? 0,
        day: hire.date_from,
      })),
    ...people.flatMap(({ id }) => othersOf(town, id)),
    ...people.flatMap(({ id }) =>
      packagesOf(town, id).map(({ title, status, total: amount, choices }) => ({
        title,
        status: PACKAGE[status],
        amount,
        day: choices.day,
      })),
    ),
  ];
  const today = townDay();
  const ahead = all.filter(({ day, ends = day }) => ends >= today).sort((a, b) => a.day.localeCompare(b.day));
  const past = all.filter(({ day, ends = day }) => ends < today).sort((a, b) => b.day.localeCompare(a.day));
  return [...ahead, ...past.slice(0, MOST_PAST)].map(({ ends: _, ...booking }) => booking);
}

const MOST_PAST = 5;
