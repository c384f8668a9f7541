import { townDay } from '../../src/shell/calendar/dates';
import type { Town } from './town';

declare module './town' {
  interface Town {
    /** The same day by day: the day, then what happened and how often. */
    daily?: Record<string, Record<string, number>>;
  }
}

/** Counts what happened, in all and on its day: "view item:12", "event open", … */
export function count(town: Town, what: string, times = 1, day = townDay()): void {
  town.daily ??= {};
  town.daily[day] ??= {};
  for (const counts of [town.counts, town.daily[day]]) counts[what] = (counts[what] ?? 0) + times;
}

/** All that was counted from one day to another, both with it. */
export function countedBetween({ daily = {} }: Town, from: string, to: string): Record<string, number> {
  const sums: Record<string, number> = {};
  for (const [day, counts] of Object.entries(daily))
    if (day >= from && day <= to)
      for (const [what, times] of Object.entries(counts)) sums[what] = (sums[what] ?? 0) + times;
  return sums;
}
