import { WEEK } from './dates';

/**
 * Opening hours are one text, "mon-fri 08:00-12:00,14:00-18:00; sat 09:00-13:00": entries of days and their times.
 * Read, each time is a row of its own.
 */
export type HoursRow = [days: string, from: string, to: string];

const ENTRY = /^(?:([a-z]\S*)\s+)?(\S+)$/;
const TIMES = /^(\d?\d:\d\d)[-–](\d?\d:\d\d)$/;

const clock = (time: string): string => time.padStart(5, '0');

/** The rows of a text; none when a part of it is something else, such as "24 hours". Without days it is every day. */
export function hoursRows(text: string): HoursRow[] | undefined {
  const rows: HoursRow[] = [];
  for (const entry of text.split(';').filter(part => part.trim())) {
    const [, days = 'daily', times = ''] = ENTRY.exec(entry.trim()) ?? [];
    for (const range of times.split(',')) {
      const [, from, to] = TIMES.exec(range) ?? [];
      if (!from || !to) return undefined;
      rows.push([days, clock(from), clock(to)]);
    }
  }
  return rows;
}

/** The text of rows; what is not filled in yet is left out. */
export const hoursOf = (rows: readonly HoursRow[]): string =>
  rows
    .filter(row => row.every(Boolean))
    .map(([days, from, to]) => `${days} ${from}-${to}`)
    .join('; ');

/** Whether days such as "mon-fri", "sat-thu" or "daily" hold a day of the week, Monday 0. */
export function holdsWeekday(days: string, weekday: number): boolean {
  if (days === 'daily') return true;
  const [first = -1, last = first] = days.split('-').map(day => WEEK.indexOf(day));
  return first <= last ? weekday >= first && weekday <= last : weekday >= first || weekday <= last;
}
