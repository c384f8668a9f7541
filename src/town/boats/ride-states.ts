import type { BoatRide } from '../../boats/taxi/types';

/** How far a ride with the boat taxi is, for the app and the town's server alike. */

type Stated = Pick<BoatRide, 'status'>;

/** Its boat is still to come: the guest can cancel it, or send shopping along. */
export const isAwaited = ({ status }: Stated): boolean =>
  ['requested', 'accepted', 'arriving'].includes(status);

/** It was asked for, and has not come to an end. */
export const isRunning = (ride: Stated): boolean => isAwaited(ride) || ride.status === 'onboard';

/** Somebody can be on the water with it: also who has said that they are not, until their boat has landed for certain. */
export const canBeAfloat = (ride: Stated & Pick<BoatRide, 'lands_by'>, at: number): boolean =>
  isRunning(ride) || (ride.status === 'cancelled' && (ride.lands_by ?? 0) > at);

/** What whoever sits in it gives the captain from hand to hand. */
export const inCash = ({ price, paid, pay }: Pick<BoatRide, 'price' | 'paid' | 'pay'>): number =>
  pay === 'cash' && !paid ? price : 0;

/** It has arrived, and its guest still has to pay in the app. */
export const owes = ({ status, paid, pay }: Pick<BoatRide, 'status' | 'paid' | 'pay'>): boolean =>
  status === 'completed' && !paid && pay !== 'cash';

/** A boat that was booked ahead sets out so long before its hour, ms. */
const SETS_OUT = 20 * 60_000;

/** Its boat comes at another time: until then it is asked for, and whoever has taken it sets out shortly before. */
export const isForLater = ({ status, for_at = 0 }: Stated & Pick<BoatRide, 'for_at'>, at: number): boolean =>
  (status === 'requested' && for_at > at) || (status === 'accepted' && for_at - SETS_OUT > at);
