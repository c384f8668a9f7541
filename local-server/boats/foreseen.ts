import type { BoatForecast } from '../../src/places/orders/boat-forecast';
import { townDay } from '../../src/shell/calendar/dates';
import type { CountedOn } from '../concerned/kind';

/**
 * Whoever counts on a boat reads at once that the forecast keeps it in: on the first day of them all, or on the one that is asked
 * for. Whether it really stays in is said a day ahead, in storm.ts.
 */
export function foreseen(boats: readonly CountedOn[], on?: string): BoatForecast | undefined {
  for (const { leaves, staysIn, kept_in } of boats) {
    const day = townDay(0, leaves);
    const why = !kept_in && leaves > Date.now() && day === (on ?? day) && staysIn();
    if (why) return { day, why };
  }
  return undefined;
}
