import { townDay } from '../../src/shell/calendar/dates';
import { ofAll } from '../concerned/kind';
import type { Happening } from '../store/happenings';
import { windy } from '../town/conditions/forecast';

const DAY = 86_400_000;

/**
 * Boats that nobody can book any more because they stay in do not go for those either who have booked before: everybody
 * who counts on one hears so a day ahead, or as soon as it is known.
 */
export const stormTimes: Happening = {
  tend(town) {
    if (![0, 1].some(ahead => windy(town, townDay(ahead)))) return;
    const now = Date.now();
    for (const { leaves, staysIn, off } of ofAll(town, 'boats')) {
      const why = leaves > now && leaves < now + DAY && staysIn();
      if (why) off(why);
    }
  },
};
