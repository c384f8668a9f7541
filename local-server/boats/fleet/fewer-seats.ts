import { howManyFit } from '../../../src/places/who-comes';
import type { Way } from '../../../src/server/taken-away/types';
import { SEAT } from '../../../src/town/boats/timetable';
import { type Counting, named } from '../../business/taken-away/taken-away';
import { asWritten } from '../../server/checked-anew';
import type { Town } from '../../store/town';
import type { KeptBoat } from '../kept-boats';
import { isOnBoat, sailsOf } from '../sails/kept-sails';
import { lacksBoat } from '../sails/sail-kind';
import { needsSeats, seatsOn, told } from '../sails/sails';
import { giveBackRide, rideText, sailTogether, takenBy } from '../taxi/rides';
import { isOnRun, regulars, runWith, seatOff, wayOn } from '../taxi/runs';

/** Of those who sail together whoever came last finds no seat, when there are only so many. */
function beyond<T extends { seats: number }>(
  all: readonly T[],
  most: (one: T) => number,
  isWith: (one: T, other: T) => boolean,
): T[] {
  const seated: T[] = [];
  return all.filter(one => {
    const beside = seated.filter(other => isWith(one, other));
    const fits = beside.reduce((sum, { seats }) => sum + seats, one.seats) <= most(one);
    if (fits) seated.push(one);
    return !fits;
  });
}

/** So many it takes as its owner says now, also while the team looks at it. */
export const takesNow = (boat: KeptBoat): number =>
  Math.min(...[boat, asWritten(boat)].map(one => howManyFit({ cat: 'transport' }, one)));

/** Who finds no seat when a boat takes only so many people as its owner says now: rides, seats and guests' sails. */
export function lackSeats(town: Town, boat: KeptBoat): Counting[] {
  const most = takesNow(boat);
  // Without rides it has lost these already.
  const rides = boat.no_rides ? [] : takenBy(town, boat).filter(({ status }) => status !== 'onboard');
  const seats = boat.no_rides ? [] : (town.seats ?? []).filter(seat => isOnRun(town, seat, boat));
  const sails = sailsOf(town).filter(sail => isOnBoat(sail, boat.id) && needsSeats(town, sail) > most);
  const lacks = (code: string, says: string, to: number[], way: Way, goes: () => void): Counting => ({
    ...named(town, { code, says, day: '' }, to),
    ways: [way],
    goes,
  });
  return [
    ...beyond(rides, () => most, sailTogether).map(ride =>
      lacks(ride.code, rideText(ride), [ride.person], 'others', () => {
        // Who shares it goes with the other one.
        if (ride.boat === boat.id) giveBackRide(town, ride);
      }),
    ),
    ...beyond(
      seats,
      ({ run, date }) => most - regulars(run, date),
      (one, other) => one.run === other.run && one.date === other.date,
    ).map(seat => ({
      ...lacks(seat.code, wayOn(runWith(seat.run), seat.date), [seat.person], 'off', () =>
        seatOff(town, seat),
      ),
      back: seat.pay === 'pass' ? SEAT * seat.seats : 0,
    })),
    ...sails.map(sail => {
      const guests = seatsOn(town, sail).map(({ person }) => person);
      return lacks(sail.token, told(sail), guests, 'others', () => lacksBoat(town, sail));
    }),
  ];
}
