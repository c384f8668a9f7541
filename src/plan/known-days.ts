import { theStay } from '../places/the-stay';
import { townDay } from '../shell/calendar/dates';
import { type Days, daysSaid, daysSearched } from './days-said';
import { stayOf } from './stay';
import { lastDay, thePlan } from './trip-plan/plan';

/**
 * When somebody is in town, as far as any screen was told: what was said last, else the days of the visit, of the plan
 * or of the house that is booked. Days that are over do not count.
 */
export function daysKnown(): Days | undefined {
  const [stay, plan, house] = [stayOf(), thePlan(), theStay()];
  const all = [
    daysSearched(),
    daysSaid(),
    stay && { from: stay.arrive, to: stay.leave },
    plan && { from: plan.from, to: lastDay(plan) },
    house && { from: house.from ?? '', to: house.to ?? '' },
  ];
  return all
    .flatMap(days => (days?.from ? { ...days, from: [days.from, townDay()].sort()[1]! } : []))
    .find(({ from, to }) => to > from);
}
