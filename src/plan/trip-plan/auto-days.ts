import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { v30CalLoad } from '../calendar/months';
import type { TripPlan } from '../types';
import { datesOf, filledDays } from './fill-days';
import { forGuests } from './for-guests';
import { changePlan, contentOf, thePlan } from './plan';
import { wishesOf } from './wishes';

/** What the town celebrates on a day, as far as its calendar has been read. */
function celebrated(date: string): string[] {
  const all = Object.values(V30.cal).flatMap(({ events }) => events);
  return [
    ...new Set(
      all.filter(({ starts, ends }) => starts <= date && date <= (ends || starts)).map(({ title }) => title),
    ),
  ];
}

/** What only has to be asked for can be chosen by hand; a filled plan is there to be booked. */
const toFillWith = (): CatalogueItem[] =>
  forGuests().filter(({ price, cat }) => price > 0 || cat === 'event');

/** Fills the days of the plan. Days that are there already stay, unless they are to be filled again. */
export function v30AutoDays(again = false): void {
  const plan = thePlan();
  if (!plan?.from || (plan.days.length && !again)) return;
  changePlan(one => {
    one.days = filledDays(one, toFillWith(), celebrated, wishesOf(one));
    if (one.preset) one.filled = contentOf(one);
  });
}

const monthsOf = (plan: TripPlan): string[] => [...new Set(datesOf(plan).map(date => date.slice(0, 7)))];

/** Reads what is on during the plan; `redraw` is called when its days have more to tell than before. */
export async function readCelebrations(redraw: () => void): Promise<void> {
  const plan = thePlan();
  const unread = plan ? monthsOf(plan).filter(month => !V30.cal[month]) : [];
  if (!unread.length) return;
  await Promise.all(unread.map(month => v30CalLoad(Number(month.slice(0, 4)), Number(month.slice(5)) - 1)));
  const before = JSON.stringify(thePlan()?.days);
  const { days } = changePlan(one => {
    for (const day of one.days) day.ev = celebrated(day.date);
  });
  if (JSON.stringify(days) !== before) redraw();
}
