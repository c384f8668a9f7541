import { isOff } from '../../../src/places/orders/states';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';
import { hasBrought } from './brought';
import { type KeptOrder, wasHad } from './kept-order';
import { leftOf } from './money-back';
import { addPoints } from './points';

declare module './kept-order' {
  interface KeptOrder {
    /** Percent of it that come back to its guest as points, as they stood when it was paid. */
    points_pct?: number;
  }
}

/** The points that a guest has of a booking by now: they come once it was had, and what goes back takes its part along. */
function earnedBy(town: Town, order: KeptOrder): number {
  const { earned = 0, points_pct = 0 } = order;
  if (isOff(order)) return 0;
  // What older towns have given before stays while it is ahead.
  if (!wasHad(order)) return earned;
  return hasBrought(town, order) ? Math.round((leftOf(order) * points_pct) / 100) : 0;
}

export const pointTimes: Happening = {
  tend(town) {
    for (const order of town.orders) {
      if (order.points_pct === undefined) continue;
      const { person, code, earned = 0 } = order;
      const points = earnedBy(town, order);
      if (points === earned) continue;
      order.earned = points;
      addPoints(town, person, points - earned, points > earned ? 'Booking' : 'Cancelled', code, Date.now());
    }
  },
};
