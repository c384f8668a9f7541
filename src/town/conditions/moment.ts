import { V348 } from '../../map/pins/culling';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';

/** The moment for which somebody looks at the town: now, or what they chose on the map. */
export function v349When(): number {
  if (V348.when === 'tonight') return townMoment(townDay(), '20:00');
  if (V348.when === 'tomorrow') return townMoment(townDay(1), '10:00');
  return now();
}
