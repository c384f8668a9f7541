import { money0 } from '../../../src/shell/text/money';
import { btPrice, carries } from '../../../src/town/boats/fares';
import { happened, isGuest } from '../../concerned/tell';
import type { Town } from '../../store/town';
import { boatOf, jettyOf } from '../kept-boats';
import { passOf } from './pass';
import { aboardOf, acceptRide, fareBack, type KeptRide, payByPass } from './rides';

/** Two riders who go the same way have agreed on one boat: the captain who takes one of them takes both, and each pays half. */

/** Whether one boat has a seat for everybody: the one that has taken either of them, else any that could come. */
export function takesBoth({ boats }: Town, ride: KeptRide, other: KeptRide): boolean {
  const taken = ride.boat ?? other.boat;
  return boats.some(
    boat =>
      (taken === null
        ? boat.class === ride.class && boat.status === 'live' && !boat.no_rides
        : boat.id === taken) && carries(boat) >= aboardOf([ride, other]),
  );
}

const fullFare = ({ from, to, class: kind }: KeptRide): number =>
  btPrice(jettyOf(from), jettyOf(to), kind).private;

/** A ride costs something else from now on. What was paid for it goes back; a pass pays the new fare at once. */
function costs(town: Town, ride: KeptRide, price: number): string {
  const { paid, paid_by, person } = ride;
  const back = paid && fareBack(town, ride);
  ride.price = price;
  const pass = passOf(town, person);
  if (paid && paid_by === 'pass' && pass.active && pass.balance >= price) payByPass(town, ride);
  return ride.paid || !back ? money0(price) : `${money0(price)} · ${back}`;
}

export function shareBoat(town: Town, ride: KeptRide, other: KeptRide): void {
  const more = new Map([ride, other].map(one => [one, costs(town, one, Math.ceil(fullFare(one) / 2))]));
  const taken = [ride, other].find(({ boat }) => boat !== null);
  const waits = taken === ride ? other : ride;
  if (taken && waits.boat === null) acceptRide(town, waits.code, boatOf(town, taken.boat!));
  for (const [one, fare] of more) {
    const guests = { title: 'You share one boat: each pays half', money: fare };
    const sellers = { title: 'Two riders share your boat: each pays half', more: money0(one.price) };
    // Their captain reads it once.
    happened(
      town,
      ['ride', one],
      'moved',
      { guests, sellers },
      who => isGuest(who) || one === ride || 'knows',
    );
  }
}

/** The other one does not come: whoever is left has the boat alone, at its whole fare. Who is on board has chosen the other one. */
export function sailsAlone(town: Town, ride: KeptRide): void {
  delete ride.shares;
  if (ride.status === 'onboard') return;
  const money = costs(town, ride, fullFare(ride));
  happened(town, ['ride', ride], 'moved', {
    guests: { title: 'The other rider does not come: the boat is yours alone', money },
    sellers: { title: 'One of your two riders does not come', more: money0(ride.price) },
  });
}
