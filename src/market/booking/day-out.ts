import type { CalendarPick } from '../../shell/calendar/calendar';
import { townDay } from '../../shell/calendar/dates';
import { V42, V44 } from '../state';

/** The day that was chosen last, on whatever screen: searching and booking go on with it. */

/** The search goes on with what was picked; a day out in the middle of the visit makes the visit no shorter. */
export function takeDays(pick: CalendarPick, tab: string): void {
  V44.sel = { ...pick, tab };
  const { a, b } = V42;
  if (pick.mode !== 'days') Object.assign(V42, { a: pick.a, b: pick.b });
  else if (b <= a || pick.a < a || pick.a > b) Object.assign(V42, { a: pick.a, b: '' });
}

/** A single day was chosen for something to do. */
export const goOutOn = (day: string): void =>
  takeDays({ mode: 'days', a: day, b: '', nights: 0, dates: [day] }, 'exp');

/** Nobody has said yet when they leave. */
export function arriveOn(day: string): void {
  V44.sel = null;
  Object.assign(V42, { a: day, b: '' });
}

/** The next day that was chosen for something to do; the days of a stay are nights. */
export const dayOut = (): string =>
  (V44.sel?.tab !== 'stay' && V44.sel?.dates.find(day => day >= townDay())) || '';
