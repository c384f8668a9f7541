import type { CalendarEvent } from '../../../src/plan/calendar/types';
import { daysBetween } from '../../../src/shell/calendar/dates';
import { allowed, team } from '../../accounts/rights';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { day, flag, oneOf, text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import { timesOf } from '../../community/events/listed';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** What the team has changed in the town calendar. */
    calendar?: TeamCalendar;
  }
}

/** What the team writes into the town calendar, and what it takes out. */
interface TeamCalendar {
  entries: Omit<CalendarEvent, 'src' | 'mark'>[];
  /** Entries of the usual year that were changed or taken out, by their ids. */
  gone: number[];
}

const PARTS = ['day', 'morning', 'afternoon', 'night'] as const;
const KINDS = [
  'culture',
  'faith',
  'sport',
  'wellbeing',
  'race',
  'holiday',
  'music',
  'market',
  'other',
] as const;

/** Nothing lasts longer than the month of fasting. */
export const LONGEST = 30;

/** The usual year has ids below this one. */
const FIRST_ID = 10_000_000;

export const calendarTeamRoutes: Routes = {
  'POST team/calendar': (ask): { id: number } => {
    allowed(ask, team);
    return write(ask);
  },
  'PATCH team/calendar/:id': (ask): { id: number } => {
    allowed(ask, team);
    const id = idIn(ask);
    const { entries, gone } = calendarOf(ask.town);
    // One of the usual year that somebody has changed is another one by now.
    if (gone.includes(id)) refuse(409, 'This has been changed meanwhile');
    const now = entries.find(one => one.id === id);
    if (now) stillAs(ask.body, now);
    const entry = sent(ask);
    takeOut(ask, id);
    return write(ask, entry, id);
  },
  'DELETE team/calendar/:id': ask => {
    allowed(ask, team);
    takeOut(ask, idIn(ask));
  },
};

const calendarOf = (town: Town): TeamCalendar => (town.calendar ??= { entries: [], gone: [] });

/** A changed entry of the usual year becomes one of the team's own. */
function write(ask: Ask, entry = sent(ask), was = 0): { id: number } {
  const { entries } = calendarOf(ask.town);
  const id = was > FIRST_ID ? was : Math.max(FIRST_ID, ...entries.map(one => one.id)) + 1;
  entries.push({ id, ...entry });
  return { id };
}

const idIn = ({ params }: Ask): number => Number(params.id) || refuse(404, 'This is not in the calendar');

function takeOut({ town }: Ask, id: number): void {
  const calendar = calendarOf(town);
  if (id <= FIRST_ID) return void calendar.gone.push(id);
  const left = calendar.entries.filter(entry => entry.id !== id);
  if (left.length === calendar.entries.length) refuse(404, 'This is not in the calendar');
  calendar.entries = left;
}

function sent({ body }: Ask): Omit<CalendarEvent, 'id' | 'src'> {
  const title = text(body, 'title') || refuse(400, 'Give it a title');
  const starts = day(body, 'starts') || refuse(400, 'Say on which day it begins');
  const ends = day(body, 'ends') || starts;
  const length = daysBetween(starts, ends);
  if (length < 0) refuse(400, 'The last day lies before the first');
  if (length >= LONGEST) refuse(400, `Nothing lasts longer than ${LONGEST} days`);
  const link = text(body, 'link');
  if (link && !/^https?:\/\//i.test(link)) refuse(400, 'The website begins with https://');
  return {
    title,
    starts,
    ends: ends === starts ? '' : ends,
    link,
    part: oneOf(body, 'part', PARTS),
    kind: oneOf(body, 'kind', KINDS),
    body: text(body, 'body', 'long'),
    annual: flag(body, 'annual'),
    approx: flag(body, 'approx'),
  };
}

/** The team's entries as they fall into these years; what is yearly comes again. */
export const written = ({ calendar }: Town, years: number[]): CalendarEvent[] =>
  (calendar?.entries ?? []).flatMap(entry =>
    timesOf(entry, years).map(days => ({ ...marked(entry), ...days, src: 'cal' as const })),
  );
