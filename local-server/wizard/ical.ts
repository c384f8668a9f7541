import { CALENDAR } from '../../src/places/limits';
import { add, daysBetween, daysOf, from, weekdayOf } from '../../src/shell/calendar/dates';
import { own } from '../../src/shell/own';
import { inTurn } from '../asking/in-turn';

/** Reads and writes calendars as other sites exchange them (iCalendar). */

/** First day, and the day on which it is free again. */
type Period = [from: string, to: string];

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

// ---- events that repeat ----

const WEEKDAYS = ['MO', 'TU', 'WE', 'TH', 'FR', 'SA', 'SU'];

/** So far ahead events are repeated, and so long they last, days. */
const AHEAD = 400;
/** So far back those are looked for that come so many times. */
const BACK = 10 * 366;

/** "2SA" is the second Saturday of a month, "-1SA" its last one, "SA" each of them. */
function isNamed(name: string, day: string): boolean {
  const nth = Number.parseInt(name, 10);
  const date = Number(day.slice(8));
  const left = daysOf(day.slice(0, 7)).length - date;
  const place = nth > 0 ? Math.ceil(date / 7) : -Math.ceil((left + 1) / 7);
  return name.endsWith(WEEKDAYS[weekdayOf(day)]!) && (!nth || nth === place);
}

type Rule = Partial<Record<string, string>>;

/** Whether an event that began on one day is there again on another, by each kind of rule. */
const AGAIN: Record<string, (rule: Rule, first: string, day: string, every: number) => boolean> = {
  DAILY: (_, first, day, every) => daysBetween(first, day) % every === 0,
  WEEKLY({ BYDAY }, first, day, every) {
    const monday = add(first, -weekdayOf(first));
    const named = BYDAY?.split(',') ?? [WEEKDAYS[weekdayOf(first)]!];
    return (
      Math.floor(daysBetween(monday, day) / 7) % every === 0 && named.includes(WEEKDAYS[weekdayOf(day)]!)
    );
  },
  MONTHLY({ BYDAY }, first, day, every) {
    const fits = BYDAY ? BYDAY.split(',').some(name => isNamed(name, day)) : day.slice(8) === first.slice(8);
    return fits && monthsBetween(first, day) % every === 0;
  },
  YEARLY: (_, first, day, every) =>
    day.slice(5) === first.slice(5) && monthsBetween(first, day) % (12 * every) === 0,
};

const monthsBetween = (from: string, to: string): number =>
  12 * (Number(to.slice(0, 4)) - Number(from.slice(0, 4))) +
  Number(to.slice(5, 7)) -
  Number(from.slice(5, 7));

/** The days on which an event begins. */
function beginnings(event: string, today: string): string[] {
  const first = dayIn(property(event, 'DTSTART'));
  const rule: Rule = Object.fromEntries(
    property(event, 'RRULE')
      .split(';')
      .map(part => part.split('=')),
  );
  const again = own(AGAIN, rule.FREQ ?? '');
  if (!first || !again) return [first];
  const last = [add(today, AHEAD), dayIn(rule.UNTIL ?? '')].filter(Boolean).sort()[0]!;
  const earliest = [first, add(today, rule.COUNT ? -BACK : -AHEAD)].sort()[1]!;
  const days = from(earliest, Math.max(0, daysBetween(earliest, last) + 1));
  const out = [...event.matchAll(/^EXDATE(?:;[^:\n]*)?:(.*)$/gm)].flatMap(([, list]) => list!.split(','));
  const left = new Set(out.map(day => dayIn(day.trim())));
  return days
    .filter(day => day === first || again(rule, first, day, Number(rule.INTERVAL ?? 1)))
    .slice(0, Number(rule.COUNT ?? days.length))
    .filter(day => !left.has(day));
}

/** The text of each event. */
function eventsIn(text: string): string[] {
  const [, ...begun] = text.split(/^BEGIN:VEVENT$/m);
  const events = begun.flatMap(event =>
    event.split(/^END:VEVENT$/m, 2)[1] === undefined ? [] : event.split(/^END:VEVENT$/m, 1),
  );
  const repeated = events.filter(event => property(event, 'RRULE'));
  if (events.length > CALENDAR.events || repeated.length > CALENDAR.repeated)
    throw new Error('This calendar is too big');
  return events;
}

/** Periods that overlap are one. */
const together = (periods: readonly Period[]): Period[] =>
  periods
    .toSorted(([a], [b]) => a.localeCompare(b))
    .reduce((all: Period[], [from, to]) => {
      const last = all.at(-1);
      if (!last || from >= last[1]) all.push([from, to]);
      else if (to > last[1]) last[1] = to;
      return all;
    }, []);

/** The periods that a calendar says are taken, those that are not over yet. */
export async function busyIn(calendar: string, today: string): Promise<Period[]> {
  // Long lines go on in the next one, after a blank.
  const text = calendar.replace(/\r\n?/g, '\n').replace(/\n[ \t]/g, '');
  if (!text.includes('BEGIN:VCALENDAR')) throw new Error('This link gives no calendar');
  const events = eventsIn(text);
  // One of several that was moved or called off is an event of its own, which names the day that it had.
  const one = (event: string, day: string): string => `${property(event, 'UID')} ${day}`;
  const changed = new Set(events.map(event => one(event, dayIn(property(event, 'RECURRENCE-ID')))));
  const busy: Period[] = [];
  for await (const event of inTurn(events)) {
    if (/^(STATUS:CANCELLED|TRANSP:TRANSPARENT)$/m.test(event)) continue;
    const first = dayIn(property(event, 'DTSTART'));
    const to = dayIn(property(event, 'DTEND'));
    const days = first && to > first ? Math.min(daysBetween(first, to), AHEAD) : 1;
    const repeats = property(event, 'RRULE') !== '';
    for (const from of beginnings(event, today))
      if (from && !(repeats && changed.has(one(event, from)))) busy.push([from, add(from, days)]);
  }
  return together(busy.filter(([, to]) => to > today));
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
