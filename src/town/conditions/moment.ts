import { V348 } from '../../map/pins/culling';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';

/** The moment for which somebody looks at the town: now, or what they chose on the map. */
export function v349When(): number {
  if (V348.when === 'tonight') return townMoment(townDay(), '20:00');
  if (V348.when === 'tomorrow') return townMoment(townDay(1), '10:00');
  return now();
}

/** A clock time of a day in the town, ms. */
export const townMoment = (day: string, time = '00:00'): number => Date.parse(`${day}T${time}:00+03:00`);
