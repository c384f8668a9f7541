import type { Html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { pickedLine } from '../booked-days';
import { PARTS } from '../hours';
import { partOfPick } from '../my-days/picks';
import type { DayPick } from '../my-days/types';
import type { PartOfDay } from '../types';
import { picksOn } from './lines';
import type { TripDay, TripPlan } from './types';

/** A day of the plan on the screen: what was picked for it, and the parts of the day that this leaves. */
export function dayLines(plan: TripPlan, { date, slots }: TripDay, line: (part: PartOfDay) => Html): Html[] {
  const picks = picksOn(plan, date);
  const at = (part?: PartOfDay): DayPick[] => picks.filter(pick => partOfPick(pick) === part);
  const shown = (pick: DayPick): Html => pickedLine(pick, { remove: tap('k29Out', pick.k) }).markup;
  return [
    ...PARTS.flatMap(part => [
      ...at(part).map(shown),
      ...(slots[part] || !at(part).length ? [line(part)] : []),
    ]),
    ...at().map(shown),
  ];
}
