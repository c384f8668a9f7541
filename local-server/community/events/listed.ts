import type { EventRecord } from '../../../src/server/types';
import { add, daysBetween, townDay } from '../../../src/shell/calendar/dates';
import type { Shown } from '../../../src/staff/planning/types';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    events: KeptEvent[];
  }
}

export interface KeptEvent extends EventRecord {
  /** "hidden" is what the team has taken off. */
  status?: 'live' | 'draft' | 'hidden';
  /** What only the team reads. */
  team_note?: string;
  /** When the team has added it. */
  made?: number;
}

export const shownAs = ({ status = 'live' }: KeptEvent): Shown => (status === 'hidden' ? 'off' : status);

const isPast = ({ starts, ends }: EventRecord): boolean => (ends || starts) < townDay();

/** The town's events as guests see them: in the order of their days, those that are over last. What is yearly comes next time again. */
export const eventsIn = ({ events }: Town): EventRecord[] =>
  events
    .filter(event => shownAs(event) === 'live')
    .map(forGuests)
    .sort(
      (one, other) => Number(isPast(one)) - Number(isPast(other)) || one.starts.localeCompare(other.starts),
    );

/** What the team has added since then. */
export const newSince = (town: Town, then: number): KeptEvent[] =>
  town.events.filter(event => shownAs(event) === 'live' && (event.made ?? 0) > then);

export const forGuests = ({ team_note: _, status: __, made: ___, ...event }: KeptEvent): EventRecord => ({
  ...event,
  ...nextTime(event),
});

type Days = Pick<EventRecord, 'starts' | 'ends' | 'annual'>;

/** The days of something in each of these years; what is not yearly has its own. */
export function timesOf(
  { starts, ends, annual }: Days,
  years: readonly number[],
): Required<Omit<Days, 'annual'>>[] {
  const length = ends ? daysBetween(starts, ends) : 0;
  const begins = annual ? years.map(year => add(`${year}${starts.slice(4)}`, 0)) : [starts];
  return begins.map(first => ({ starts: first, ends: length ? add(first, length) : '' }));
}

/** The days on which something is next, or is now. */
export function nextTime(event: Days): Omit<Days, 'annual'> {
  const { starts, ends } = event;
  if (!event.annual) return { starts, ends };
  const today = townDay();
  const year = Number(today.slice(0, 4));
  return timesOf(event, [year - 1, year, year + 1]).find(time => (time.ends || time.starts) >= today)!;
}
