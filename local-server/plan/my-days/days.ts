/*
 * Answers what is on between two days, and looks up single calendar entries as if they were listed
 * events. The route checks the range, gathers events and open shared sails, and then counts both
 * per day. Calendar entries carry a negative id on their way out, and `calendarEvent` turns that
 * id back to find the entry again.
 */
import type { CalendarEvent } from '../../../src/plan/calendar/types';
import type { DayEvent, DaySail, DaysOverview } from '../../../src/plan/my-days/types';
import type { EventRecord } from '../../../src/server/types';
import { add, daysBetween, from as daysFrom, townDay } from '../../../src/shell/calendar/dates';
import { type Routes, refuse } from '../../asking/ask';
import { day } from '../../asking/fields';
import { freeSeats, isExample, nameOf, sailsShown } from '../../boats/sails/sails';
import type { Town } from '../../store/town';
import { happening } from '../calendar/calendar';

/** What is on, day by day: the events of the calendar, and shared sails with a free seat. */

const MOST = 100;

export const daysRoutes: Routes = {
  'GET days': ({ town, query }): DaysOverview => {
    const [first, last] = [day(query, 'from'), day(query, 'to')];
    // Both ends count, so two days that lie 2 apart give a length of 3. A missing day gives 0 and
    // is refused together with ranges that run backwards.
    const length = first && last ? daysBetween(first, last) + 1 : 0;
    if (length < 1 || length > MOST) refuse(400, `“from” and “to” must be days, at most ${MOST} apart`);
    const events = happening(town, first, last).map(event => eventOf(town, event));
    const sails = sharedSails(town, first, last);
    return { days: counted(daysFrom(first, length), events, sails), events, sails };
  },
};

function eventOf({ events }: Town, { id, src, title, starts, ends, time, venue }: CalendarEvent): DayEvent {
  // Only entries with `src` 'event' are looked up in the town's events. The rest fall back to
  // price 0, no tickets and no link, so `book` is false for them.
  const { price = 0, tickets = [], link } = (src === 'event' && events.find(one => one.id === id)) || {};
  const passes = tickets.flatMap(({ prices }) => prices.map(([, amount]) => amount));
  return {
    // The calendar and the list of events count apart.
    id: src === 'cal' ? -id : id,
    title,
    starts,
    ends: ends || undefined,
    time,
    venue,
    price: passes.length ? Math.min(...passes) : price,
    book: passes.length > 0 || Boolean(link),
  };
}

const sharedSails = (town: Town, first: string, last: string): DaySail[] =>
  sailsShown(town)
    .filter(
      sail =>
        sail.day >= first &&
        sail.day <= last &&
        sail.mode === 'shared' &&
        !isExample(sail) &&
        freeSeats(town, sail) > 0,
    )
    .sort((a, b) => `${a.day} ${a.at}`.localeCompare(`${b.day} ${b.at}`))
    .map(sail => ({
      token: sail.token,
      day: sail.day,
      title: nameOf(sail),
      at: sail.at,
      jetty: sail.jetty,
      price: sail.seat_price,
    }));

function counted(days: string[], events: DayEvent[], sails: DaySail[]): DaysOverview['days'] {
  const counts = days.map(date => {
    // An event without an end counts on its first day alone, one with an end on each day up to and
    // including it.
    const ev = events.filter(({ starts, ends = starts }) => starts <= date && date <= ends).length;
    return [date, { ev, sail: sails.filter(sail => sail.day === date).length }] as const;
  });
  // Days with neither events nor sails are left out, so a reader must take a missing date as zero.
  return Object.fromEntries(counts.filter(([, { ev, sail }]) => ev + sail > 0));
}

const YEAR = 365;

/** An entry of the calendar as one of the listed events; its id is below 0. */
export function calendarEvent(town: Town, id: number): EventRecord | undefined {
  // An id of -12 finds entry 12, if it is on between today and 365 days from now. The result keeps
  // the negative id, so it can be looked up again.
  const entry = happening(town, townDay(), add(townDay(), YEAR)).find(
    one => one.src === 'cal' && one.id === -id,
  );
  return entry && { ...entry, id, price: 0, photo: entry.img };
}
