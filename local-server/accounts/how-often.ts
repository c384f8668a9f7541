import { AN_HOUR } from '../../src/places/limits';
import { townTime } from '../../src/shell/calendar/dates';
import { refuse } from '../asking/ask';
import type { Town } from '../store/town';
import { momentary } from './momentary';

/**
 * What wakes or costs somebody else, such as a code or a request to pay: how often one side asks for it, and how often one
 * number is asked. What was wanted after all does not count.
 */

type What = keyof typeof AN_HOUR;

interface Sides {
  /** An account, or the address of somebody without one. */
  by: string | number;
  /** A number or an email address; none when it is their own. */
  to?: string;
}

const HOUR = 3_600_000;

/** When it was done, for each side. */
const done = momentary<number[]>();

const keysOf = (what: What, { by, to }: Sides) =>
  [
    [`${what} by ${by}`, AN_HOUR[what].by],
    [`${what} to ${to}`, to ? AN_HOUR[what].to : Number.POSITIVE_INFINITY],
  ] as const;

const lately = (town: Town, key: string): number[] =>
  (done(town).get(key) ?? []).filter(at => at > Date.now() - HOUR);

/** Whether one was asked as often as they may be within an hour, by everybody together. */
export const hasHadEnough = (town: Town, what: What, to: Sides['to']): boolean =>
  lately(town, `${what} to ${to}`).length >= AN_HOUR[what].to;

/** Refuses what was often within an hour, and says from when on it can be tried again. */
export function mayWake(town: Town, what: What, sides: Sides): void {
  for (const [key, most] of keysOf(what, sides)) {
    const times = lately(town, key);
    if (times.length < most) continue;
    const again = townTime(times.at(-most)! + HOUR + 60_000).slice(11);
    refuse(429, `That was often within an hour. Try again at ${again}`);
  }
}

/** The same, and counts that somebody is woken. */
export function wakes(town: Town, what: What, sides: Sides): void {
  mayWake(town, what, sides);
  for (const [key] of keysOf(what, sides)) done(town).set(key, [...lately(town, key), Date.now()]);
}

/** They wanted it: all that was asked of them is forgiven, and one time of whoever has asked. */
export function wasWanted(town: Town, what: What, sides: Sides): void {
  const [[by], [to]] = keysOf(what, sides);
  done(town).delete(to);
  done(town).set(by, lately(town, by).slice(1));
}
