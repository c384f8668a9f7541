import { EVENTS } from '../../places/events';
import { V30 } from '../../places/state';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { add } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { two } from '../../shell/text/text';
import { eventEntry } from './event-entry';
import type { CalendarMonth } from './types';

/** The first and the last day of a month; months count from 0. */
function daysOf(year: number, month: number): [first: string, last: string] {
  const next = new Date(Date.UTC(year, month + 1)).toISOString().slice(0, 10);
  return [`${year}-${two(month + 1)}-01`, add(next, -1)];
}

/** A month of the town calendar, read once a run. One that cannot be read is empty, and asked for again next time. */
export const v30CalLoad = hookPoint(
  'v30CalLoad',
  async (year: number, month: number): Promise<CalendarMonth> => {
    const [first, last] = daysOf(year, month);
    const key = first.slice(0, 7);
    const none: CalendarMonth = { events: [], weather: {} };
    if (V30.cal[key] || !SV.on) return V30.cal[key] ?? none;
    const read = await api<CalendarMonth>('GET', `calendar?from=${first}&to=${last}`).catch(() => undefined);
    if (read) V30.cal[key] = read;
    return read ?? none;
  },
  ['category page'],
);

/** A month, YYYY-MM, as far as it is known: until it has been read, the events that the phone knows. */
export function knownMonth(month: string): CalendarMonth | undefined {
  if (V30.cal[month]) return V30.cal[month];
  const events = EVENTS.all.filter(
    ({ starts, ends }) => starts.slice(0, 7) <= month && month <= (ends || starts).slice(0, 7),
  );
  return events.length ? { events: events.map(eventEntry), weather: {} } : undefined;
}
