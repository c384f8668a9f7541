import type { BoatRecords, CaptainFeed } from '../../../src/boats/captains/types';
import { isBought } from '../../../src/places/orders/states';
import { momentOf, townDay, townTime } from '../../../src/shell/calendar/dates';
import { btKm } from '../../../src/town/boats/jetty-list';
import { owes } from '../../../src/town/boats/ride-states';
import { SEAT } from '../../../src/town/boats/timetable';
import { marked } from '../../asking/mark';
import { earned, entriesOf, fareShare } from '../../business/ledger/entries';
import { accountsOf, balanceOf } from '../../business/ledger/ledger';
import { monthsOf } from '../../business/ledger/months';
import { isLeftOpen, readWord } from '../../concerned/took-place/words';
import { wasHad } from '../../market/orders/kept-order';
import { orderFacts } from '../../market/orders/order-facts';
import { withId } from '../../store/lists';
import type { Person, Town } from '../../store/town';
import { boatsOf } from '../fleet/belongs';
import { jettyOf, type KeptBoat, whereIs } from '../kept-boats';
import { isBack, sailsOf } from '../sails/kept-sails';
import { seatsOn } from '../sails/sails';
import { boatOfRun } from '../taxi/departures';
import { riderOf } from '../taxi/ride-people';
import { rideProof } from '../taxi/ride-proof';
import { type KeptRide, ridesNear, ridesOf, takenBy } from '../taxi/rides';
import { hasSailed, runsOf, runWith } from '../taxi/runs';

/** What a boat has to do, and what it has done. */

const wayOf = ({
  code,
  from,
  to,
  kind,
  seats,
  pay,
  for_at,
}: Pick<KeptRide, 'code' | 'from' | 'to' | 'kind' | 'seats' | 'pay' | 'for_at'>) => ({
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

/** Who waits at the jetty now comes before whoever has booked ahead. */
const soonest = (a: KeptRide, b: KeptRide): number => hourOf(a) - hourOf(b);

export function feedOf(town: Town, boat: KeptBoat): CaptainFeed {
  const here = whereIs(boat);
  return {
    active: takenBy(town, boat)
      .sort(soonest)
      .map(ride => {
        const { price, paid, status, note } = ride;
        return { ...wayOf(ride), price, paid, status, note, guest: riderOf(town, ride) };
      }),
    unsettled: [
      ...ridesOf(town)
        .filter(ride => ride.boat === boat.id && rideProof.may(town, ride, 'seller').length > 0)
        .map(ride => ({ ...wayOf(ride), price: ride.price, took: readWord(town, 'ride', ride.code, []) })),
      ...(town.seats ?? [])
        .filter(seat => boatOfRun(runWith(seat.run)) === boat.id && isLeftOpen(town, 'seat', seat.code))
        .map(({ code, run, seats, pay, date }) => ({
          ...wayOf({
            ...runWith(run),
            code,
            seats,
            pay,
            kind: 'shared',
            for_at: momentOf(`${date} ${runWith(run).depart}`),
          }),
          price: SEAT * seats,
          took: readWord(town, 'seat', code, []),
        })),
    ],
    unpaid: carried(town, boat)
      .filter(owes)
      .map(ride => ({ ...wayOf(ride), price: ride.price })),
    requests: here
      ? ridesNear(town, boat)
          .sort(soonest)
          .map(ride => {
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

const dayOf = ({ made, for_at = made }: KeptRide): string => townDay(0, for_at);

/** The rides that a boat has brought to their end. */
const carried = (town: Town, boat: KeptBoat): KeptRide[] =>
  ridesOf(town).filter(ride => ride.boat === boat.id && ride.status === 'completed');

/** Guests whom a boat has carried; `ref` names what they have paid in the books. */
interface Carried {
  day: string;
  trip: string;
  ref: string;
  seats: number;
}

/** Rides, seats on boats with fixed times, sails, and the trips that it sells. */
const guestsOf = (town: Town, boat: KeptBoat): Carried[] => [
  ...town.orders
    .filter(order => isBought(order) && withId(town.items, order.item.id)?.boat_id === boat.id)
    .filter(order => order.date_for && wasHad(order))
    .map(order => ({
      day: order.date_for!,
      trip: `${order.item.id} ${order.date_for} ${order.time}`,
      ref: order.code,
      seats: orderFacts(order).people ?? order.qty,
    })),
  ...carried(town, boat).map(ride => ({
    day: dayOf(ride),
    trip: ride.code,
    ref: ride.code,
    seats: ride.seats,
  })),
  ...(town.seats ?? [])
    .filter(seat => boatOfRun(runWith(seat.run)) === boat.id && hasSailed(town, seat))
    .map(({ run, date, code, seats }) => ({ day: date, trip: `${run} ${date}`, ref: code, seats })),
  ...sailsOf(town)
    .filter(sail => sail.boat === boat.id && !sail.off && isBack(sail) <= Date.now())
    .flatMap(sail =>
      seatsOn(town, sail).map(({ id, seats, care }) => ({
        day: sail.day,
        trip: sail.token,
        ref: `seat ${id}`,
        seats: seats + Number(care),
      })),
    ),
];

/** How many trips, and what they have brought: what nobody has paid yet has not been taken. */
export function sumOn(town: Town, boat: KeptBoat, day: string, all = guestsOf(town, boat)) {
  const guests = all.filter(one => one.day === day);
  const refs = new Set(guests.map(({ ref }) => ref));
  const paid = entriesOf(town).filter(({ ref }) => refs.has(ref));
  return {
    trips: new Set(guests.map(({ trip }) => trip)).size,
    passengers: guests.reduce((sum, { seats }) => sum + seats, 0),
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
  const all = guestsOf(town, boat);
  const days = [...new Set(all.map(({ day }) => day))].filter(day => day > townDay(-30, at)).sort();
  return {
    boat: { name, number },
    months: monthsOf(entriesOf(town).filter(entry => entry.boat === id)),
    days: days.reverse().map(day => ({ day, ...sumOn(town, boat, day, all) })),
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
