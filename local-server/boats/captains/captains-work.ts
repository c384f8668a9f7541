import type { BoatRecords, CaptainFeed, MyBoats, Unsettled } from '../../../src/boats/captains/types';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { btKm } from '../../../src/town/boats/jetty-list';
import { owes } from '../../../src/town/boats/ride-states';
import { SEAT } from '../../../src/town/boats/timetable';
import { marked } from '../../asking/mark';
import { type Entry, earned, entriesRead, fareShare } from '../../business/ledger/entries';
import { accountsRead, balanceOf } from '../../business/ledger/ledger';
import { monthsOf } from '../../business/ledger/months';
import { tookOf } from '../../concerned/took-place/proof';
import { isLeftOpen } from '../../concerned/took-place/words';
import type { Person, Town } from '../../store/town';
import { boatsOf } from '../fleet/belongs';
import { jettyOf, type KeptBoat, whereIs } from '../kept-boats';
import { boatOfRun } from '../taxi/departures';
import { riderOf } from '../taxi/ride-people';
import { type KeptRide, ridesNear, ridesOf, takenBy } from '../taxi/rides';
import { leavesAt, runsOf, runWith } from '../taxi/runs';

/** What a boat has to do, and what it has done. */

type Way = Pick<KeptRide, 'code' | 'from' | 'to' | 'kind' | 'seats' | 'pay' | 'for_at'>;

const wayOf = ({ code, from, to, kind, seats, pay, for_at }: Way) => {
  const way = { code, kind, seats, pay, for_at };
  return { ...way, from: jettyOf(from), to: jettyOf(to) };
};

/** What a captain says yes to: a guest may change it until then. */
export const hourOf = ({ for_at = 0 }: KeptRide): number => for_at;

/** Who waits at the jetty now comes before whoever has booked ahead. */
const soonest = (a: KeptRide, b: KeptRide): number => hourOf(a) - hourOf(b);

/** What its captain can still say came for its guests: also one who is not online, or whose phone was lost. */
export const unsettledOn = (town: Town, boat: KeptBoat): Unsettled[] => [
  ...ridesOf(town)
    .filter(ride => ride.boat === boat.id && isLeftOpen(town, 'ride', ride.code))
    .map(ride => ({ ...wayOf(ride), price: ride.price, took: tookOf(town, ['ride', ride], 'seller') })),
  ...(town.seats ?? [])
    .filter(seat => boatOfRun(runWith(seat.run)) === boat.id && isLeftOpen(town, 'seat', seat.code))
    .map(seat => ({
      ...wayOf({ ...runWith(seat.run), ...seat, kind: 'shared', for_at: leavesAt(seat) }),
      price: SEAT * seat.seats,
      took: tookOf(town, ['seat', seat], 'seller'),
    })),
];

const requestsFor = (town: Town, boat: KeptBoat): CaptainFeed['requests'] => {
  const here = whereIs(boat);
  return ridesNear(town, boat)
    .sort(soonest)
    .map(ride => {
      const pickup_km = here ? Math.round(btKm(here, jettyOf(ride.from)) * 10) / 10 : undefined;
      const earn = fareShare(ride.price, ride.pay);
      return marked({ ...wayOf(ride), pickup_km, earn }, hourOf(ride));
    });
};

/** A boat for later can be promised ashore, too; each stands there once, for the first that can take it. */
export function wantedLater(town: Town, boats: readonly KeptBoat[]): NonNullable<MyBoats['wanted']> {
  const all = boats
    .filter(boat => boat.status === 'live' && !boat.no_rides && !whereIs(boat))
    .flatMap(boat => requestsFor(town, boat).map(ride => ({ ...ride, boat: boat.id })));
  const later = all.filter(({ for_at = 0 }) => for_at > Date.now());
  return later.filter((ride, at) => later.findIndex(({ code }) => code === ride.code) === at);
}

export function feedOf(town: Town, boat: KeptBoat): CaptainFeed {
  const here = whereIs(boat);
  return {
    active: takenBy(town, boat)
      .sort(soonest)
      .map(ride => {
        const { price, paid, status, note } = ride;
        return { ...wayOf(ride), price, paid, status, note, guest: riderOf(town, ride) };
      }),
    unpaid: ridesOf(town)
      .filter(ride => ride.boat === boat.id && owes(ride))
      .map(ride => ({ ...wayOf(ride), price: ride.price })),
    requests: here ? requestsFor(town, boat) : [],
    runs_today: runsOf(town, boat).flatMap(run => {
      const status = town.departed?.[`${run.id} ${run.date}`];
      return status === 'off' ? [] : [{ ...run, status }];
    }),
  };
}

/** What a boat has carried guests for, of every kind of booking. */
const sailedBy = (town: Town, { id }: KeptBoat): Entry[] =>
  entriesRead(town).filter(({ boat, seats }) => boat === id && seats);

const dayOf = ({ at, had = at }: Entry): string => townDay(0, had);

/** How many trips, and what they have brought: what nobody has paid yet has not been taken. */
export function sumOn(town: Town, boat: KeptBoat, day: string, all = sailedBy(town, boat)) {
  const sailed = all.filter(one => dayOf(one) === day);
  return {
    trips: new Set(sailed.map(({ trip }) => trip)).size,
    passengers: sailed.reduce((sum, { seats = 0 }) => sum + seats, 0),
    takings: sailed.reduce((sum, entry) => sum + earned(entry), 0),
  };
}

/** What the town owes somebody for whom these boats sail: the balance in their books, and in those of their business. */
export function owedTo(town: Town, { id }: Person, boats: KeptBoat[]): number {
  const accounts = accountsRead(town);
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
  const rides = ridesOf(town).filter(ride => ride.boat === id && ride.made > at - MONTH);
  const entries = entriesRead(town).filter(({ boat }) => boat === id);
  const all = entries.filter(({ seats }) => seats);
  const days = [...new Set(all.map(dayOf))].filter(day => day > townDay(-30, at)).sort();
  return {
    boat: { name, number },
    months: monthsOf(entries),
    days: days.reverse().map(day => ({ day, ...sumOn(town, boat, day, all) })),
    trips: rides.reverse().map(ride => {
      const { made, from, to, seats, price, status } = ride;
      const way = { from_name: jettyOf(from).name, to_name: jettyOf(to).name };
      return { created_at: townTime(made), ...way, seats, price, status, unpaid: owes(ride) || undefined };
    }),
  };
}
