import { townMoment } from '../../shell/calendar/dates';
import { tideM } from './tides';

/** From six in the morning to seven in the evening, every half hour. */
const HALF_HOURS = Array.from({ length: 27 }, (_, i) => 6 + i / 2);

/** When the water is highest on a day, as a decimal hour of its light; none where the tide table does not reach. */
export function highWater(day: string): number | undefined {
  const midnight = townMoment(day);
  const tides = HALF_HOURS.map(hour => ({ hour, m: tideM(midnight + hour * 3_600_000) }));
  // A table that ends before the evening may miss the higher water.
  if (tides.at(-1)!.m === null) return undefined;
  return tides.reduce((best, one) => (one.m !== null && one.m > (best.m ?? -Infinity) ? one : best)).hour;
}
