import { add } from '../../src/shell/calendar/dates';

/** Reads and writes calendars as other sites exchange them (iCalendar). */

/** First day, and the day on which it is free again. */
export type Period = [from: string, to: string];

/** A property's value and parameters: "DTSTART;VALUE=DATE:20270701". */
const property = (event: string, name: string): string =>
  new RegExp(`^${name}(?:;[^:\\n]*)?:(.*)$`, 'm').exec(event)?.[1]?.trim() ?? '';

/** The day of a date or a moment; a moment in world time falls on the town's day. */
function dayIn(value: string): string {
  const [, year, month, date, hours, world] = /^(\d{4})(\d\d)(\d\d)(?:T(\d\d)\d{4}(Z)?)?$/.exec(value) ?? [];
  if (!year) return '';
  const day = `${year}-${month}-${date}`;
  return world && Number(hours) >= 21 ? add(day, 1) : day;
}

/** The periods that a calendar says are taken, those that are not over yet. */
export function busyIn(calendar: string, today: string): Period[] {
  // Long lines go on in the next one, after a blank.
  const text = calendar.replace(/\r\n?/g, '\n').replace(/\n[ \t]/g, '');
  if (!text.includes('BEGIN:VCALENDAR')) throw new Error('This link gives no calendar');
  const events = text.match(/^BEGIN:VEVENT$[\s\S]*?^END:VEVENT$/gm) ?? [];
  return events
    .filter(event => !/^(STATUS:CANCELLED|TRANSP:TRANSPARENT)$/m.test(event))
    .map((event): Period => {
      const from = dayIn(property(event, 'DTSTART'));
      const to = dayIn(property(event, 'DTEND'));
      return [from, to > from ? to : from && add(from, 1)];
    })
    .filter(([from, to]) => from && to > today)
    .sort(([a], [b]) => a.localeCompare(b));
}

const compact = (day: string): string => day.replaceAll('-', '');

/** A calendar in which these periods are taken; it tells nothing about whoever took them. */
export const calendarOf = (name: string, periods: readonly Period[]): string =>
  [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Marhalo Zandrel//Bookings//EN',
    ...periods.flatMap(([from, to]) => [
      'BEGIN:VEVENT',
      `UID:${compact(from)}-${name}`,
      `DTSTAMP:${compact(from)}T000000Z`,
      `DTSTART;VALUE=DATE:${compact(from)}`,
      `DTEND;VALUE=DATE:${compact(to)}`,
      'SUMMARY:Booked',
      'END:VEVENT',
    ]),
    'END:VCALENDAR',
    '',
  ].join('\r\n');
