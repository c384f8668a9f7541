/*
 * Answers whether a ride took place and moves its fare accordingly, through the functions that
 * rides use themselves.
 */
import { inCash, isAwaited, isRunning } from '../../../src/town/boats/ride-states';
import type { Proof } from '../../concerned/took-place/proof';
import { riderOf } from './ride-people';
import {
  canHaveCrossed,
  fareBack,
  fetched,
  type KeptRide,
  notAboard,
  paidFare,
  rideOff,
  rideText,
} from './rides';

/**
 * Looked up after `isRunning` has said no, so it needs just the ways a ride can end.
 */
const STATUS = { completed: 'completed', cancelled: 'cancelled', expired: 'cancelled' } as const;

/** Whether a ride took place. */
export const rideProof: Proof<KeptRide> = {
  free: ride => inCash(ride) > 0,
  may: (_, ride, side) =>
    side === 'guest' && ride.boat !== null && isAwaited(ride) && canHaveCrossed(ride) ? ['had'] : [],
  had: fetched,
  denied: notAboard,
  missed: (town, ride) => fareBack(town, ride),
  facts: (town, ride) => ({
    title: rideText(ride),
    amount: ride.price,
    status: isRunning(ride) ? 'confirmed' : STATUS[ride.status as keyof typeof STATUS],
    client: riderOf(town, ride),
    left: paidFare(town, ride),
  }),
  caseTells: true,
  // Giving back the whole fare of an awaited ride calls the ride off.
  back(town, ride, { amount, reason }) {
    if (isAwaited(ride) && amount === paidFare(town, ride)) {
      rideOff(town, ride, reason);
      return true;
    }
    fareBack(town, ride, amount);
    // Read after `fareBack`, since it depends on what that has left paid.
    if (!ride.paid) notAboard(town, ride);
    return false;
  },
};
