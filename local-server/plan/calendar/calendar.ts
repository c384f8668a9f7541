import { eventEntry } from '../../../src/plan/calendar/event-entry';
import type { CalendarEvent, CalendarMonth } from '../../../src/plan/calendar/types';
import { add, daysBetween, townDay } from '../../../src/shell/calendar/dates';
import { type Routes, refuse } from '../../asking/ask';
import { day } from '../../asking/fields';
import { eventsIn, timesOf } from '../../community/events/listed';
import { YEAR } from '../../sample/plan/sample-calendar';
import type { Town } from '../../store/town';
import { weatherOn } from '../../town/conditions/forecast';
import { LONGEST, written } from './calendar-entries';

/** More than a season is not asked for at once. */
const MOST = 100;

const daysFrom = (first: string, count: number): string[] =>
  Array.from({ length: Math.max(0, count) }, (_, n) => add(first, n));

export const calendarRoutes: Routes = {
  'GET calendar': ({ town, query }): CalendarMonth => {
    const [from, to] = [day(query, 'from'), day(query, 'to')];
    const length = from && to ? daysBetween(from, to) + 1 : 0;
    if (length < 1 || length > MOST) refuse(400, `“from” and “to” must be days, at most ${MOST} apart`);
    return {
      events: happening(town, from, to),
      weather: Object.fromEntries(
        daysFrom(townDay(), FORESEEN)
          .filter(date => date >= from && date <= to)
          .map(date => [date, halves(town, date)]),
      ),
    };
  },
};

/** Everything that happens in the town on these days, the earliest first. */
export const happening = (town: Town, from: string, to: string): CalendarEvent[] =>
  [
    ...repeated(from, daysBetween(from, to) + 1).filter(({ id }) => !town.calendar?.gone.includes(id)),
    ...written(town, yearsOf(from, to)),
    ...listed(town, yearsOf(from, to)),
  ]
    .filter(({ starts, ends }) => starts <= to && (ends || starts) >= from)
    .sort((a, b) => a.starts.localeCompare(b.starts));

/** The year before counts too: what began in it may still go on. */
const yearsOf = (from: string, to: string): number[] => [
  ...new Set([add(from, -LONGEST), from, to].map(date => Number(date.slice(0, 4)))),
];

/** What has the same days every year is one entry; everything else is one each time. */
const idOf = (index: number, starts: string, annual?: boolean): number =>
  index + 1 + (annual ? 0 : 100 * daysBetween('2020-01-01', starts));

const repeated = (from: string, length: number): CalendarEvent[] =>
  daysFrom(add(from, -LONGEST), LONGEST + length).flatMap(starts =>
    YEAR.flatMap(([begins, event], index) => {
      const days = begins(starts);
      const ends = days > 1 ? add(starts, days - 1) : '';
      return days
        ? { id: idOf(index, starts, event.annual), ...event, starts, ends, src: 'cal' as const }
        : [];
    }),
  );

/** The events that the town lists. */
const listed = (town: Town, years: number[]): CalendarEvent[] =>
  eventsIn(town).flatMap(event => timesOf(event, years).map(days => eventEntry({ ...event, ...days })));

/** So many days ahead the weather is known. */
const FORESEEN = 14;
const [CLEAR, CLOUDS, SHOWERS] = [0, 2, 80];

/** The sea wind comes up after noon. */
function halves(town: Town, date: string): CalendarMonth['weather'][string] {
  const { rain, wind } = weatherOn(town, date);
  const code = rain > 50 ? SHOWERS : rain > 15 ? CLOUDS : CLEAR;
  return { am: [code, Math.round(wind * 0.8)], pm: [code, Math.round(wind)] };
}
