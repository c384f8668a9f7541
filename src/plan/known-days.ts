import { townDay } from '../shell/calendar/dates';
import { type Days, daysSaid, daysSearched } from './days-said';
import { stayOf } from './stay';
import { lastDay, thePlan } from './trip-plan/plan';

/**
 * When somebody is in town, as far as any screen was told: what was said last, else the days of the visit or of the plan.
 * Days that are over do not count.
 */
export function daysKnown(): Days | undefined {
  const [stay, plan] = [stayOf(), thePlan()];
  const all = [
    daysSearched(),
    daysSaid(),
    stay && { from: stay.arrive, to: stay.leave },
    plan && { from: plan.from, to: lastDay(plan) },
  ];
  return all
    .flatMap(days => (days?.from ? { ...days, from: [days.from, townDay()].sort()[1]! } : []))
    .find(({ from, to }) => to > from);
}
