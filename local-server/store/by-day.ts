import { add, momentOf, townClock, townDay } from '../../src/shell/calendar/dates';

/** From ten in the evening until seven nobody looks: neither those who are asked, nor the town's team. */

const HOUR = 3_600_000;

/** What never ends has no hour; nor has what nobody has noted the time of. */
const clockOf = (at: number): string => (Number.isFinite(at) ? townClock(at) : '12:00');
const isNight = (at: number): boolean => clockOf(at) >= '22:00' || clockOf(at) < '07:00';
const onDay = (at: number, days: number, clock: string): number =>
  momentOf(`${add(townDay(0, at), days)} ${clock}`);

/** When somebody looks for the last time before a moment. What is over by eight has to be seen to the evening before. */
export function lastLook(until: number): number {
  const clock = clockOf(until);
  if (clock >= '22:00') return onDay(until, 0, '21:30');
  return clock < '08:00' ? onDay(until, -1, '21:30') : until;
}

/** A reminder that would come at night comes in the morning, or the evening before when it would be too late by then. */
export function byDay(at: number, since: number, until: number): number {
  if (!isNight(at)) return at;
  const morning = onDay(at, townClock(at) < '07:00' ? 0 : 1, '07:00');
  const last = lastLook(until);
  if (morning < last) return morning;
  return last >= since + HOUR / 2 ? last : at;
}
