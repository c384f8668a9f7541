import { add, townDay, townMoment, v346Fmt, weekdayOf } from '../../shell/calendar/dates';
import { type HoursRow, holdsWeekday, hoursRows } from '../../shell/calendar/opening-hours';
import { now } from '../../shell/clock';
import type { ClosedDays, Provider } from '../types';

const DAY = 86_400_000;

/** Whether a day, YYYY-MM-DD, is one of the closed days of a business. */
export const closedOn = (closed: readonly ClosedDays[] | undefined, day: string): boolean =>
  closed?.some(({ from, to }) => day >= from && day <= to) ?? false;

/** Each text is read once. */
const read = new Map<string, readonly HoursRow[] | undefined>();

function rowsOf(hours = ''): readonly HoursRow[] | undefined {
  if (!read.has(hours)) read.set(hours, hoursRows(hours));
  return read.get(hours);
}

/** From when until when a business is open on a day, HH:MM; none when it rests then. One without hours says nothing. */
export function hoursOn(hours: string | undefined, day: string): [string, string] | 'rests' | undefined {
  if (hours === '24 hours') return ['00:00', '23:59'];
  const rows = rowsOf(hours);
  if (!rows?.length) return undefined;
  const times = rows.filter(([days]) => holdsWeekday(days, weekdayOf(day)));
  if (!times.length) return 'rests';
  const opens = times.map(([, from]) => from).sort()[0]!;
  const closes = times
    .map(([, from, to]) => (to > from ? to : '23:59'))
    .sort()
    .at(-1)!;
  return [opens, closes];
}

/** Whether a business is open at a moment, and when that changes. One without hours says nothing. */
export function openingAt(
  hours: string | undefined,
  at: number,
  closed?: readonly ClosedDays[],
): Pick<Provider, 'open_now' | 'opens' | 'closes' | 'closed_today'> {
  const dayOf = (moment: number): string => townDay(0, moment);
  if (closedOn(closed, dayOf(at))) return { open_now: false, closed_today: true };
  if (hours === '24 hours') return { open_now: true };
  const rows = rowsOf(hours);
  if (!rows?.length) return {};
  /** The times of the day of a moment. */
  const times = (moment: number) => {
    const day = dayOf(moment);
    if (closedOn(closed, day)) return [];
    return rows
      .filter(([days]) => holdsWeekday(days, weekdayOf(day)))
      .map(([, opens, closes]) => {
        const [from, until] = [townMoment(day, opens), townMoment(day, closes)];
        return { opens, closes, from, until: until > from ? until : until + DAY };
      });
  };
  // Who closes after midnight is still open from the evening before.
  const now = [...times(at - DAY), ...times(at)].find(({ from, until }) => at >= from && at < until);
  if (now) return { open_now: true, closes: now.closes };
  if (!times(at).length) return { open_now: false, closed_today: true };
  const next = [...times(at), ...times(at + DAY)]
    .filter(({ from }) => from > at)
    .sort((a, b) => a.from - b.from)[0];
  return { open_now: false, opens: next?.opens };
}

export type Hours = Pick<Provider, 'hours' | 'closed'>;

const HALF_HOUR = 30 * 60_000;
const LOOKED = 14 * DAY;

/** Closed days can be a whole season: the first moment after them. */
function afterClosed(closed: Hours['closed'], at: number): number {
  const shut = closed?.find(days => closedOn([days], townDay(0, at)));
  return shut ? afterClosed(closed, townMoment(add(shut.to, 1), '00:00')) : at;
}

/** From when on a business is open: at that moment, when it is or tells no hours. */
export function opensNext({ hours, closed }: Hours, at: number): number {
  const isOpen = (moment: number): boolean => openingAt(hours, moment, closed).open_now !== false;
  if (isOpen(at)) return at;
  const from = afterClosed(closed, at);
  for (let next = Math.ceil(from / HALF_HOUR) * HALF_HOUR; next < from + LOOKED; next += HALF_HOUR)
    if (isOpen(next)) return next;
  return from + LOOKED;
}

/** Whoever is called has to get there. */
export const ON_THE_WAY = 15 * 60_000;

/** When somebody who is called can come: now, or once they open. Who closes before they are there comes no more. */
export const comesAt = (shop: Hours, called = now()): number => opensNext(shop, called + ON_THE_WAY);

export const comesNow = (shop: Hours, called = now()): boolean =>
  comesAt(shop, called) === called + ON_THE_WAY;

/** Whether it opens at all on a day that is wholly ahead: its hours say it, or it is still open from the evening before. */
export function opensOn({ hours, closed }: Hours, day: string): boolean {
  if (closedOn(closed, day)) return false;
  const rows = rowsOf(hours);
  if (!rows?.length || rows.some(([days]) => holdsWeekday(days, weekdayOf(day)))) return true;
  const isLate = rows.some(([, opens, closes]) => closes <= opens);
  return isLate && openingAt(hours, townMoment(day), closed).open_now === true;
}

/** Whether somebody can be had on a day, at an hour or at any that is still to come. Who tells no hours may be there. */
export function isThere(shop: Hours, day: string, time?: string | null, at = now()): boolean {
  if (time) return openingAt(shop.hours, townMoment(day, time), shop.closed).open_now !== false;
  if (townDay(0, at) < day) return opensOn(shop, day);
  return townDay(0, opensNext(shop, Math.max(at, townMoment(day, '00:00')))) === day;
}

/** Who can be had now stands first, then who tells no hours, then the others as they open; those alike stay as they are. */
export function openFirst<T extends Hours>(all: readonly T[], at = now()): T[] {
  const from = new Map(
    all.map(shop => {
      const { open_now } = openingAt(shop.hours, at, shop.closed);
      return [shop, open_now ? 0 : open_now === undefined ? 1 : opensNext(shop, at)];
    }),
  );
  return all.toSorted((a, b) => from.get(a)! - from.get(b)!);
}

/** Who tells no hours serves from the morning on. */
const FIRST = '08:00';

/** Whether guests are served at a table then: a restaurant's hours say it, and its closed days. */
export const isServing = ({ hours, closed }: Hours, day: string, time: string): boolean =>
  !closedOn(closed, day) && (openingAt(hours, townMoment(day, time), closed).open_now ?? time >= FIRST);

const HALF_HOURS = Array.from({ length: 48 }, (_, i) => v346Fmt(i * 30));

/** Many dishes are eaten at one table, and a search asks about each of them: worked out once for a day. */
const served = new Map<string, string[]>();

function servedOn({ hours, closed }: Hours, day: string): string[] {
  const key = JSON.stringify([hours, closed, day]);
  const times = served.get(key) ?? HALF_HOURS.filter(time => isServing({ hours, closed }, day, time));
  served.set(key, times);
  return times;
}

/** The hours at which a table can be had on a day: of today, those that are still to come. */
export const tableTimes = (shop: Hours, day: string, at = now()): string[] =>
  servedOn(shop, day).filter(time => townMoment(day, time) > at);
