import { V42 } from '../market/state';
import { townDay } from '../shell/calendar/dates';
import { stayOf } from './stay';
import { lastDay, thePlan } from './trip-plan/plan';

/** The first and the last day in town. */
export interface Days {
  from: string;
  to: string;
}

/** When somebody is in town, as far as any screen was told: the days searched for, of the visit, or of the plan. */
export function daysKnown(): Days | undefined {
  const [stay, plan] = [stayOf(), thePlan()];
  const all: Days[] = [
    { from: V42.a, to: V42.b },
    { from: stay?.arrive ?? '', to: stay?.leave ?? '' },
    { from: plan?.from ?? '', to: plan ? lastDay(plan) : '' },
  ];
  return all.find(({ from, to }) => from >= townDay() && to > from);
}
