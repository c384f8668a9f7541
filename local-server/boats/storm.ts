import { townDay } from '../../src/shell/calendar/dates';
import { ofAll } from '../concerned/kind';
import { dayTripBoats } from '../conditions/heritage/day-trips';
import type { Happening } from '../store/happenings';
import type { Town } from '../store/town';
import { windy } from '../town/conditions/forecast';
import { stillUntil } from '../town/standstill';

const DAY = 86_400_000;

/**
 * Boats that nobody can book any more because they stay in do not go for those either who have booked before: everybody
 * who counts on one hears so a day ahead, or as soon as it is known.
 */
export const stormTimes: Happening = {
  tend(town) {
    const storm = stillUntil(town, 'boats');
    if (!storm && ![0, 1].some(ahead => windy(town, townDay(ahead)))) return;
    const now = Date.now();
    for (const { leaves, staysIn, off } of [...ofAll(town, 'boats'), ...dayTripBoats(town)]) {
      const why = leaves > now && leaves < Math.max(now + DAY, storm) && staysIn();
      if (why) off(why);
    }
  },
};

/** The storm is over sooner, or was said by mistake: whoever has not chosen yet has their boat again, if it goes by now. */
export function boatsSailAgain(town: Town): void {
  for (const { again } of ofAll(town, 'boats')) again?.();
}
