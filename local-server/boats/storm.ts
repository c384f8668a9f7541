import { townDay } from '../../src/shell/calendar/dates';
import { type CountedOn, ofAll } from '../concerned/kind';
import { dayTripBoats } from '../conditions/heritage/day-trips';
import type { Happening } from '../store/happenings';
import type { Town } from '../store/town';
import { windy } from '../town/conditions/forecast';
import { stillUntil } from '../town/standstill';

const DAY = 86_400_000;

const countedOn = (town: Town): CountedOn[] => [...ofAll(town, 'boats'), ...dayTripBoats(town)];

/**
 * Boats that nobody can book any more because they stay in do not go for those either who have booked before: everybody
 * who counts on one hears so a day ahead, or as soon as it is known.
 */
export const stormTimes: Happening = {
  tend(town) {
    const storm = stillUntil(town, 'boats');
    if (!storm && ![0, 1].some(ahead => windy(town, townDay(ahead)))) return;
    const now = Date.now();
    for (const { leaves, staysIn, kept_in, off } of countedOn(town)) {
      const why = !kept_in && leaves > now && leaves < Math.max(now + DAY, storm) && staysIn();
      if (why) off(why);
    }
  },
};

/** The storm is over sooner, or was said by mistake: what it alone has kept in sails after all, if it has not left by now. */
export function boatsSailAgain(town: Town): void {
  for (const { leaves, staysIn, kept_in, again } of countedOn(town))
    if (kept_in && leaves > Date.now() && !staysIn()) again();
}
