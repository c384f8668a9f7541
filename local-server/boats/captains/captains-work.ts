import type { BoatRecords, CaptainFeed } from '../../../src/boats/captains/types';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { btKm } from '../../../src/town/boats/jetty-list';
import { owes } from '../../../src/town/boats/ride-states';
import { marked } from '../../asking/mark';
import { earned, entriesOf, fareShare } from '../../business/ledger/entries';
import { accountsOf, balanceOf } from '../../business/ledger/ledger';
import type { Person, Town } from '../../store/town';
import { boatsOf } from '../fleet/belongs';
import { jettyOf, type KeptBoat, whereIs } from '../kept-boats';
import { type KeptRide, ridesNear, ridesOf, takenBy } from '../taxi/rides';
import { runsOf } from '../taxi/runs';

/** What a boat has to do, and what it has done. */

const wayOf = ({ code, from, to, kind, seats, pay, for_at }: KeptRide) => ({
  code,
  kind,
  seats,
  pay,
  for_at,
  from: jettyOf(from),
  to: jettyOf(to),
});

/** What a captain says yes to: a guest may change it until then. */
export const hourOf = ({ for_at = 0 }: KeptRide): number => for_at;

export function feedOf(town: Town, boat: KeptBoat): CaptainFeed {
  const here = whereIs(boat);
  return {
    active: takenBy(town, boat).map(ride => {
      const { price, paid, status, note } = ride;
      return { ...wayOf(ride), price, paid, status, note };
    }),
    unpaid: carried(town, boat, townDay())
      .filter(owes)
      .map(ride => ({ ...wayOf(ride), price: ride.price })),
    requests: here
      ? ridesNear(town, boat).map(ride => {
          const pickup_km = Math.round(btKm(here, jettyOf(ride.from)) * 10) / 10;
          const earn = fareShare(ride.price, ride.pay);
          return marked({ ...wayOf(ride), pickup_km, earn }, hourOf(ride));
        })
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

/** How many rides, and what they have brought: what nobody has paid yet has not been taken. */
export function sumOf(town: Town, rides: KeptRide[]) {
  const codes = new Set(rides.map(({ code }) => code));
  const paid = entriesOf(town).filter(({ what, ref }) => what === 'ride' && codes.has(ref));
  return {
    trips: rides.length,
    passengers: rides.reduce((sum, { seats }) => sum + seats, 0),
    takings: paid.reduce((sum, entry) => sum + earned(entry), 0),
  };
}

/** What the town owes somebody for whom these boats sail: the balance in their books, and in those of their business. */
export function owedTo(town: Town, { id }: Person, boats: KeptBoat[]): number {
  const accounts = accountsOf(town);
  const fleets = town.businesses.filter(
    business => business.owners.includes(id) && boatsOf(town, business).some(boat => boats.includes(boat)),
  );
  return [`person ${id}` as const, ...fleets.map(fleet => `business ${fleet.id}` as const)]
    .flatMap(to => accounts.get(to) ?? [])
    .reduce((sum, account) => sum + Math.max(0, balanceOf(account).balance), 0);
}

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
    days: days.reverse().map(day => ({ day, ...sumOf(town, carried(town, boat, day)) })),
    trips: rides.map(ride => ({
      created_at: townTime(ride.made),
      from_name: jettyOf(ride.from).name,
      to_name: jettyOf(ride.to).name,
      seats: ride.seats,
      price: ride.price,
      status: ride.status,
      unpaid: owes(ride) || undefined,
    })),
  };
}
