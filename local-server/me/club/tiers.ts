import { add, townDay } from '../../../src/shell/calendar/dates';
import { hasBrought } from '../../market/orders/brought';
import type { KeptOrder } from '../../market/orders/kept-order';
import { POINTS_PCT } from '../../market/orders/points';
import type { Town } from '../../store/town';

/** Who travels more gets more back. */

interface Tier {
  name: string;
  /** Trips of the last 12 months. */
  trips: number;
  bonus_pct: number;
}

const TIERS: Tier[] = [
  { name: 'Guest', trips: 0, bonus_pct: 0 },
  { name: 'Friend', trips: 3, bonus_pct: 1 },
  { name: 'Family', trips: 8, bonus_pct: 2 },
];

/** Bookings of a day that somebody has had. */
export const tripsOf = (town: Town, person: number): KeptOrder[] =>
  town.orders.filter(
    order => order.person === person && order.date_for && !order.food && hasBrought(town, order),
  );

export function standing(town: Town, person: number): { trips: number; tier: Tier; next?: Tier } {
  const since = add(townDay(), -365);
  const trips = tripsOf(town, person).filter(({ date_for }) => date_for! >= since).length;
  return {
    trips,
    tier: TIERS.findLast(tier => tier.trips <= trips)!,
    next: TIERS.find(tier => tier.trips > trips),
  };
}

/** Percent of a booking that come back to somebody as points. */
export const pctOf = (town: Town, person: number): number =>
  POINTS_PCT + standing(town, person).tier.bonus_pct;
