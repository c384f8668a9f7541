import { clamp } from '../../map/units';
import { isAllDay, lengthOf, startTimes, whyTaken } from '../../places/catalogue/start-times';
import { isRide } from '../../places/categories/sections';
import type { CatalogueItem } from '../../places/types';
import { flightSaid, visitDays } from '../../places/visit';
import { daysBetween, from, townDay, v346Hm } from '../../shell/calendar/dates';
import { isInTown } from '../trips/hours';

/** What is proposed to guests lies between their landing and their flight. */

/** Nothing is proposed for the hours before they have landed, or after they have left; a boat may be their way out. */
export const areThere = (item: CatalogueItem, day: string, at: string): boolean =>
  isRide(item) || isInTown(day, at, v346Hm(at) + lengthOf(item));

/** A day out without an hour begins in the morning. */
const timesOf = (item: CatalogueItem): readonly string[] =>
  isAllDay(item) && !startTimes(item).length ? ['09:00'] : startTimes(item);

/** Whether they are there for it at one of its hours that day. */
export function canCome(item: CatalogueItem, day: string): boolean {
  const times = timesOf(item);
  return !times.length || times.some(at => areThere(item, day, at));
}

/** So many days are looked at for a free one. */
const WEEK = 7;

/** The days of the visit on which something may be proposed: none before their flight, which may have moved since. */
export function daysThere(visit: string): string[] {
  const { to = visit } = visitDays() ?? {};
  const lands = flightSaid('arrive')?.at.slice(0, 10) ?? '';
  const begins = visit < lands && lands <= to ? lands : visit;
  return begins ? from(begins, clamp(daysBetween(begins, to) + 1, 1, WEEK)) : [];
}

/** The first of them on which they are there for it, and can have it as far as that was asked for; empty where they never are. */
export function firstThere(item: CatalogueItem, begins: string): string {
  const days = daysThere(begins).filter(day => canCome(item, day));
  // Where none is free, today is the first for which it is too late.
  return days.find(day => !whyTaken(item, day)) ?? days.find(day => day > townDay()) ?? days[0] ?? '';
}
