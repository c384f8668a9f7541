/*
 * Builds the lines of one plan day by laying three sources over each other: what is booked, what
 * was picked, and the slots of the plan itself. They are gathered part by part in the order of
 * PARTS, bookings before picks before the slot, and a bed is added at the end unless the visit is
 * over that day.
 */
import { v30Item } from '../../places/catalogue/find';
import type { Html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { bookedOn, byHour, type DayLine, pickedLine, withBed } from '../booked-days';
import { PARTS, usualHour } from '../hours';
import { partOfPick } from '../my-days/picks';
import type { DayPick } from '../my-days/types';
import { partySize } from '../party';
import type { PartOfDay } from '../types';
import type { ToldLine } from '../way-home';
import { hourIn, itemIn, picksOn } from './lines';
import { lastDay } from './plan';
import type { TripDay, TripPlan } from './types';

/** A day of the plan on the screen: what was picked or booked for it, and the parts of the day that this leaves. */
export function dayLines(plan: TripPlan, day: TripDay, line: (part: PartOfDay) => Html): ToldLine[] {
  const { date, slots } = day;
  const picks = picksOn(plan, date);
  const at = (part?: PartOfDay): DayPick[] => picks.filter(pick => partOfPick(pick) === part);
  const shown = (pick: DayPick): DayLine => pickedLine(pick, { remove: tap('k29Out', pick.k) });
  // A booking of something the plan shows already is dropped, so it does not appear twice. Picks
  // carry a ref that is made a string to compare with ids; bookings without an id stay.
  const inPlan = [
    plan.stay.id,
    ...Object.values(slots).map(slot => slot && 'id' in slot && slot.id),
    ...picks.map(({ ref }) => String(ref)),
  ];
  const booked = bookedOn(date)
    .filter(({ id }) => !id || !inPlan.includes(id))
    .sort(byHour);
  const standing = (part?: PartOfDay): DayLine[] => [
    ...booked.filter(one => one.part === part),
    ...at(part).map(shown),
  ];
  const planned = (part: PartOfDay): DayLine => {
    const item = itemIn(slots[part]);
    // An empty slot has no item and so no hour; a listing without an hour of its own takes the
    // usual one of its part.
    const hour = item && (hourIn(date, part, item, slots[part]) || usualHour(part));
    return { at: hour ?? '', item, markup: line(part) };
  };
  const lines = [
    ...PARTS.flatMap(part => {
      const there = standing(part);
      // A filled slot is shown even beside a booking. An empty one is shown only where nothing
      // stands, so a booked morning does not also offer a free place.
      return [...there, ...(slots[part] || !there.length ? [planned(part)] : [])];
    }),
    ...standing(),
  ];
  // On the last day of a visit nobody sleeps there.
  const leaves = date === lastDay(plan) && (plan.days.length > 1 || plan.skip.oneday);
  return leaves
    ? lines
    : withBed(date, lines, partySize(plan), v30Item(plan.stay.id ?? ''), date === plan.from);
}
