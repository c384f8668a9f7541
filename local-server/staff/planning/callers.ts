import { townDay } from '../../../src/shell/calendar/dates';
import type { CallerBooking } from '../../../src/staff/planning/types';
import { ofAll } from '../../concerned/kind';
import type { Person, Town } from '../../store/town';

declare module '../../concerned/kind' {
  interface Questions<B> {
    /** What the team reads of it when that guest calls, also when it was called off. */
    told(town: Town, booked: B, person: number): ForCaller[];
  }
}

/** Whoever calls the town's team, with all that they have booked. */

/** A booking, with its first and last day. */
export type ForCaller = CallerBooking & { day: string; ends?: string };

const MOST_PAST = 5;

/** What is still ahead comes first, the next one at its top; then what is over, the last first. */
export function bookingsOf(town: Town, people: readonly Person[]): CallerBooking[] {
  const all = people.flatMap(({ id }) => ofAll(town, 'told', id)).sort((a, b) => a.day.localeCompare(b.day));
  const today = townDay();
  const isAhead = ({ day, ends = day }: ForCaller): boolean => ends >= today;
  const past = all.filter(booking => !isAhead(booking)).reverse();
  return [...all.filter(isAhead), ...past.slice(0, MOST_PAST)].map(({ ends: _, ...booking }) => booking);
}
