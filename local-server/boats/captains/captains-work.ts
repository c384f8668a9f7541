import type { BoatRecords, CaptainFeed } from '../../../src/boats/types';
import { btKm } from '../../../src/town/boats/jetty-list';
import { townTime } from '../../shell/time';
import type { Town } from '../../store/town';
import { jettyOf, type KeptBoat, whereIs } from '../kept-boats';
import { type KeptRide, ridesNear, ridesOf, ridesOn } from '../taxi/rides';
import { runsOf } from '../taxi/runs';

/** What a boat has to do, and what it has done. */

/** The captain's part of a fare. */
const SHARE = 0.9;

const earned = ({ price }: KeptRide): number => Math.round(price * SHARE);

const wayOf = ({ code, from, to, kind, seats, pay }: KeptRide) => ({
  ...{ code, kind, seats, pay },
  from: jettyOf(from),
  to: jettyOf(to),
});

export function feedOf(town: Town, boat: KeptBoat): CaptainFeed {
  const here = whereIs(boat);
  return {
    active: ridesOn(town, boat).map(ride => {
      const { price, paid, status, note } = ride;
      return { ...wayOf(ride), price, paid, status, note };
    }),
    requests: here
      ? ridesNear(town, boat).map(ride => ({
          ...wayOf(ride),
          pickup_km: Math.round(btKm(here, jettyOf(ride.from)) * 10) / 10,
          earn: earned(ride),
        }))
      : [],
    runs_today: runsOf(town, boat).flatMap(run => {
      const status = town.departed?.[`${run.id} ${run.date}`];
      return status === 'off' ? [] : [{ ...run, status }];
    }),
  };
}

const dayOf = ({ made }: KeptRide): string => townTime(made).slice(0, 10);

/** The rides that a boat has brought to their end, of one day or of all. */
export const carried = (town: Town, boat: KeptBoat, day?: string): KeptRide[] =>
  ridesOf(town).filter(
    ride => ride.boat === boat.id && ride.status === 'completed' && (!day || dayOf(ride) === day),
  );

export const sumOf = (rides: KeptRide[]) => ({
  trips: rides.length,
  passengers: rides.reduce((sum, { seats }) => sum + seats, 0),
  // What nobody has paid yet has not been taken.
  takings: rides.reduce((sum, ride) => sum + (ride.paid || ride.pay === 'cash' ? earned(ride) : 0), 0),
});

/** What riders paid to the operator and not to the captain. */
export const owedFor = (town: Town, boat: KeptBoat): number =>
  sumOf(carried(town, boat).filter(({ paid }) => paid)).takings;

const MONTH = 30 * 86_400_000;

export function recordsOf(town: Town, boat: KeptBoat, at = Date.now()): BoatRecords {
  const { id, name, number } = boat;
  const rides = ridesOf(town)
    .filter(ride => ride.boat === id && ride.made > at - MONTH)
    .reverse();
  const days = [
    ...new Set(
      carried(town, boat)
        .filter(({ made }) => made > at - MONTH)
        .map(dayOf),
    ),
  ];
  return {
    boat: { name, number },
    days: days.reverse().map(day => ({ day, ...sumOf(carried(town, boat, day)) })),
    trips: rides.map(({ made, from, to, seats, price, status }) => ({
      created_at: townTime(made),
      from_name: jettyOf(from).name,
      to_name: jettyOf(to).name,
      ...{ seats, price, status },
    })),
  };
}
