import { townDay } from '../../src/shell/calendar/dates';
import type { Town } from './town';

declare module './town' {
  interface Town {
    /** The same day by day: the day, then what happened and how often. */
    daily?: Record<string, Record<string, number>>;
  }
}

/** So many different things are counted in all, and on each day, and so many days stay: much of it is what people type. */
const [MOST, DAYS] = [20_000, 400];

/** How many things a record counts. */
const sizes = new WeakMap<object, number>();

/** Where it gets too many, what happened least is forgotten. */
function add(counts: Record<string, number>, what: string, times: number): void {
  if (!Object.hasOwn(counts, what)) {
    const many = (sizes.get(counts) ?? Object.keys(counts).length) + 1;
    sizes.set(counts, many);
    if (many > MOST) {
      const least = Object.entries(counts).sort(([, one], [, other]) => one - other);
      for (const [rare] of least.slice(0, MOST / 2)) delete counts[rare];
      sizes.delete(counts);
    }
  }
  counts[what] = (counts[what] ?? 0) + times;
}

/** Counts what happened, in all and on its day: "view item:12", "event open", … */
export function count(town: Town, what: string, times = 1, day = townDay()): void {
  const { daily = {} } = town;
  town.daily = daily;
  if (!daily[day]) for (const old of Object.keys(daily)) if (old < townDay(-DAYS)) delete daily[old];
  daily[day] ??= {};
  for (const counts of [town.counts, daily[day]]) add(counts, what, times);
}

/** All that was counted from one day to another, both with it. */
export function countedBetween({ daily = {} }: Town, from: string, to: string): Record<string, number> {
  const sums: Record<string, number> = {};
  for (const [day, counts] of Object.entries(daily))
    if (day >= from && day <= to)
      for (const [what, times] of Object.entries(counts)) sums[what] = (sums[what] ?? 0) + times;
  return sums;
}
