import { add, townClock, townDay, townMoment } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { isLow } from './shore';
import { funSunTimes } from './sun';
import { FUN, tideChange, tideM, tidesEnd } from './tides';

/** Whether somebody can go along the shore between the town and the village: dry and in daylight, all the way. */

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

/** Along the shore from the town to the village, minutes. */
export const BEACH_WALK = 46;

/** Whether the shore path is above a sea of that height. */
const isDry = (metres: number): boolean => isLow(metres, FUN.tides);

const isUnderWater = (at: number): boolean => {
  const height = tideM(at);
  return height !== null && !isDry(height);
};

function daylight(at: number): { rise: number; set: number } {
  const day = townDay(0, at);
  const { sunrise, sunset } = funSunTimes(day);
  const moment = (hours: number): number => townMoment(day) + Math.round(hours * 60) * MINUTE;
  return { rise: moment(sunrise), set: moment(sunset) };
}

export function isDark(at = now()): boolean {
  const { rise, set } = daylight(at);
  return at < rise || at > set;
}

/** The last dry minute from a dry one on, as far as the tides are known. */
function dryUntil(at: number): number {
  const comes = tideChange(at, isDry);
  return comes === null ? tidesEnd() : comes - MINUTE;
}

/** What keeps somebody off the shore path. */
export type ShoreClosed = 'sea' | 'dark' | 'unknown';

/** What keeps somebody off the shore path who sets out then and walks for so many minutes; nothing when all is well. */
export function shoreClosed(minutes = BEACH_WALK, at = now()): ShoreClosed | undefined {
  if (tideM(at) === null) return 'unknown';
  const there = at + minutes * MINUTE;
  if (isUnderWater(at)) return 'sea';
  if (dryUntil(at) < there) return tideM(there) === null ? 'unknown' : 'sea';
  return isDark(at) || isDark(there) ? 'dark' : undefined;
}

/** When somebody can set out along the shore, ms: the first and the last minute. */
interface SettingOut {
  from: number;
  until: number;
}

/** Each time in which a walk of so many minutes along the shore stays dry and light, from one moment to another. */
function* shoreTimes(at: number, end: number, minutes = BEACH_WALK): Generator<SettingOut> {
  while (at < end && tideM(at) !== null) {
    const { rise, set } = daylight(at);
    if (at < rise) at = rise;
    else if (at >= set) at = townMoment(add(townDay(0, at), 1));
    else if (isUnderWater(at)) at = tideChange(at, isDry) ?? end;
    else {
      const last = Math.min(dryUntil(at), set);
      const until = last - minutes * MINUTE;
      if (until >= at) yield { from: at, until };
      at = last + MINUTE;
    }
  }
}

/** The next time, which may have begun; none as far as the tides are known. */
export const nextShoreTime = (at = now(), minutes = BEACH_WALK): SettingOut | undefined =>
  shoreTimes(at, at + 2 * DAY, minutes).next().value as SettingOut | undefined;

/** When somebody can set out along the shore that day, and be back dry and in daylight: 06:10–08:20 & 17:00–17:10. */
export function shoreHoursOn(day: string): string {
  const times = [...shoreTimes(townMoment(day), townMoment(add(day, 1)), 2 * BEACH_WALK)];
  return times.map(({ from, until }) => `${townClock(from)}–${townClock(until)}`).join(' & ');
}
