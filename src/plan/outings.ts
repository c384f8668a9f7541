import type { MapPoint } from '../map/types';
import { lengthOf, USUAL_LENGTH } from '../places/catalogue/start-times';
import type { CatalogueItem } from '../places/types';
import { v346Hm } from '../shell/calendar/dates';
import { xXY } from '../town/streets/distance';
import { wayMinutes } from '../town/walking/on-foot';

/** What takes how long, and what meets what: nobody does two things at once. All planners ask here. */

/** So long a shared sail or an event takes that does not say it, minutes. */
export const SHARED = 150;
export const DAY = 24 * 60;

/** When something ends that begins then, minutes; more than a day has when that is on the next one. */
export const endsAt = (item: CatalogueItem, begins: string): number => v346Hm(begins) + lengthOf(item);

/** Something to which people go, in minutes from the beginning of its day, and where, if that is known. */
export interface Outing {
  begins: number;
  ends: number;
  at?: MapPoint | null;
}

/** A thing at its hour. */
export const outing = (item: CatalogueItem, time: string): Outing => ({
  begins: v346Hm(time),
  ends: endsAt(item, time),
  at: xXY(item),
});

/** The same for what is no listing. */
export const unlisted = (time: string, minutes = USUAL_LENGTH): Outing => ({
  begins: v346Hm(time),
  ends: v346Hm(time) + minutes,
});

/** Whether nobody can do both: the later one begins before people are back from the first, and there. */
export function meet(one: Outing, other: Outing): boolean {
  const [first, next] = one.begins <= other.begins ? [one, other] : [other, one];
  const way = first.at && next.at ? wayMinutes(first.at, next.at) : 0;
  return next.begins < first.ends + way;
}
