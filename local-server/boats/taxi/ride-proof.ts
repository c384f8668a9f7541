import { isAwaited, isRunning } from '../../../src/town/boats/ride-states';
import type { Proof } from '../../concerned/took-place/proof';
import { isLeftOpen } from '../../concerned/took-place/words';
import { answersFor, captainOf } from '../captains/sailors';
import { boatOf, runs } from '../kept-boats';
import { riderOf } from './ride-people';
import {
  canHaveCrossed,
  fareBack,
  fetched,
  type KeptRide,
  notAboard,
  partBack,
  phoneOf,
  ridesOf,
  rideText,
} from './rides';

/** Whether a ride took place: what its rider and its captain can say of it, and what becomes of the fare then. */

const STATUS = { completed: 'completed', cancelled: 'cancelled', expired: 'cancelled' } as const;

export const rideProof: Proof<KeptRide> = {
  find: (town, code) => ridesOf(town).find(one => one.code === code),
  sideOf({ town, person }, { person: rider, boat }) {
    if (!person) return undefined;
    if (rider === person.id) return 'guest';
    return boat !== null && runs(person, boatOf(town, boat)) ? 'seller' : undefined;
  },
  may(town, ride, side) {
    if (ride.boat === null) return [];
    if (side === 'seller') return isLeftOpen(town, 'ride', ride.code) ? ['had'] : [];
    return (isAwaited(ride) && canHaveCrossed(ride)) || isLeftOpen(town, 'ride', ride.code) ? ['had'] : [];
  },
  had: fetched,
  denied: notAboard,
  decided: (town, ride, isPaid) => (isPaid ? fetched(town, ride) : undefined),
  stands: (town, ride, says) => (says === 'not had' ? fareBack(town, ride) : ''),
  waits: (town, ride) => ({
    person: ride.person,
    ...riderOf(town, ride),
    what: rideText(ride),
    link: `?ride=${ride.code}`,
    since: ride.made,
  }),
  facts(town, ride) {
    const { code, price, paid, status, back = 0 } = ride;
    const boat = ride.boat === null ? undefined : boatOf(town, ride.boat);
    return {
      code,
      item: { title: rideText(ride) },
      amount: price,
      status: isRunning(ride) ? 'confirmed' : STATUS[status as keyof typeof STATUS],
      receipt: null,
      client: riderOf(town, ride),
      provider: {
        name: boat ? captainOf(town, boat).name || boat.name : '',
        phone: boat && (phoneOf(town, boat) ?? answersFor(town, boat)?.phone),
      },
      voucher_amt: 0,
      points_used: 0,
      donation: 0,
      // A fare is divided once.
      left: paid && !back ? price : 0,
    };
  },
  refunds: ({ refunds = [] }) => refunds,
  back: partBack,
};
