import { V30 } from '../../places/state';
import { overlayOpen } from '../../shell/back/overlays';
import { monthAfter, townDay } from '../../shell/calendar/dates';
import { type Action, run } from '../../shell/operations-table';
import { changePlan, lastDay, thePlan } from '../trip-plan/plan';
import { v30EvPop } from './entry';
import { hideLayer, showLayer } from './layers';
import { monthPage } from './month-page';
import { knownMonth, v30CalLoad } from './months';
import { CO } from './state';
import type { CalendarEvent, CalendarMonth } from './types';

/** The town calendar: what happens month by month, with weather and tides. The days of a trip are chosen in it too. */

interface CalendarOptions {
  /** It chooses the days of the trip plan. */
  pick?: 1;
  /** Runs when the calendar closes. */
  done?: Action;
}

/** Opens the calendar of what is on, or one to pick days from. */
export function v30CalOpen({ pick, done }: CalendarOptions = {}): void {
  const planned = (pick && thePlan()?.from) || '';
  // Of a trip that is over the month is not shown again.
  const [, first] = [planned, townDay()].sort();
  Object.assign(CO, { pick, done, month: first!.slice(0, 7) });
  v30CalDraw();
}

export function v30CalClose(): void {
  const { done } = CO;
  hideLayer('v30Pop');
  hideLayer('v30Cal');
  CO.done = undefined;
  if (done) void run(done);
}

export function v30CalMove(by: number): void {
  CO.month = monthAfter(CO.month, by);
  v30CalDraw();
}

const show = (month: CalendarMonth | 'coming' | 'lost'): void =>
  showLayer('v30Cal', 'Zandrel calendar', monthPage(CO, month, thePlan()), v30CalClose);

/** Draws the month at once, and again when what happens in it has come. */
export function v30CalDraw(): void {
  const { month } = CO;
  show(knownMonth(month) ?? 'coming');
  if (V30.cal[month]) return;
  void v30CalLoad(Number(month.slice(0, 4)), Number(month.slice(5)) - 1).then(() => {
    // Another month may be on the screen by now.
    if (CO.month === month && overlayOpen('v30Cal')) show(knownMonth(month) ?? 'lost');
  });
}

const covers = ({ starts, ends }: CalendarEvent, day: string): boolean =>
  starts <= day && day <= (ends || starts);

/** A tap on a day: it shows what is on, or chooses the first and then the last day of the trip. */
export function v30CalPick(day: string): void {
  if (!CO.pick) {
    const first = knownMonth(CO.month)?.events.findIndex(event => covers(event, day)) ?? -1;
    return first < 0 ? undefined : v30EvPop(CO.month, first);
  }
  changePlan(plan => {
    const { from } = plan;
    if (!from || lastDay(plan) !== from || day < from) return Object.assign(plan, { from: day, to: day });
    plan.to = day;
    if (day !== from) plan.skip.oneday = false;
  });
  v30CalDraw();
}

/** The trip is made as long as something that happens in the town. */
export function v30PlanEvent(month: string, index: number): void {
  const event = knownMonth(month)?.events[index];
  if (!event) return;
  const { starts, ends, title } = event;
  // Nobody comes before today for something that has begun already.
  const [first, last] = [starts, ends || starts].map(day => [day, townDay()].sort()[1]!) as [string, string];
  changePlan(plan => {
    if (!plan.from || lastDay(plan) < townDay() || plan.from > first) plan.from = first;
    if (lastDay(plan) < last) {
      plan.to = last;
      plan.skip.oneday = false;
    }
    plan.events = [...new Set([...(plan.events ?? []), title])];
  });
  hideLayer('v30Pop');
  v30CalDraw();
}
