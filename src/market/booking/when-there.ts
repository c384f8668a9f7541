import { startTimes } from '../../places/catalogue/start-times';
import { isRide } from '../../places/categories/sections';
import type { CatalogueItem } from '../../places/types';
import { visitDays } from '../../places/visit';
import { daysBetween, from, v346Hm } from '../../shell/calendar/dates';
import { isInTown } from '../trips/hours';

/** What is proposed to guests lies between their landing and their flight. */

/** Nothing is proposed for the hours before they have landed, or after they have left; a boat may be their way out. */
export const areThere = (item: CatalogueItem, day: string, at: string): boolean =>
  isRide(item) || isInTown(day, at, v346Hm(at) + (item.minutes ?? 0));

/** The first day of the visit on which they are there for it; while nobody knows its hours, that is the first of all. */
export function firstThere(item: CatalogueItem, begins: string): string {
  const [times, { to = begins }] = [startTimes(item), visitDays() ?? {}];
  const days = begins && times.length ? from(begins, daysBetween(begins, to) + 1) : [];
  return days.find(day => times.some(at => areThere(item, day, at))) ?? begins;
}
