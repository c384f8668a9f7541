import { visitDays } from '../../places/visit';
import { add } from '../../shell/calendar/dates';
import { ahead, daysOf } from '../my-days/picks';
import { beginsFor } from '../my-days/whats-on';
import { v30AutoDays } from '../trip-plan/auto-days';
import {
  agreeToParty,
  changePlan,
  contentOf,
  countIn,
  setDay,
  thePlan,
  usualDay,
  v30PlanNew,
  v30Tog,
} from '../trip-plan/plan';
import { V30_PRESETS } from '../trip-plan/ready-days';
import { offerBack, ownPlan, replacing, takeOwnPlan } from '../trip-plan/replace';
import type { TripPlan } from '../trip-plan/types';
import { v342Draw, v342Go } from './wizard';

/** What the buttons and fields of the wizard write into the plan. */

function answer(change: (plan: TripPlan) => void): void {
  changePlan(change);
  v342Draw();
}

/** A ready-made day is for today or the first day of the visit, while all of it is still to come. */
export function v342Ready(key: string): void {
  void replacing(
    () => {
      v30PlanNew(key);
      changePlan(plan => {
        const day = usualDay();
        plan.from = beginsFor(day) < V30_PRESETS[key]!.begins ? day : add(day, 1);
      });
      v30AutoDays(true);
    },
    () => v342Go(4),
  );
}

/** A plan of their own begins with the days that are known already, else with those for which something was picked. */
export function beginOwnPlan(): void {
  const picked = daysOf(ahead());
  const days = visitDays() ?? (picked.length > 0 && { from: picked[0], to: picked.at(-1) });
  void replacing(
    () => {
      v30PlanNew();
      if (days) changePlan(plan => Object.assign(plan, days));
    },
    () => v342Go(1),
  );
}

/** Opens the plan again that something else took the place of. */
export function ownPlanBack(): void {
  if (ownPlan()) void replacing(takeOwnPlan, () => v342Go(4));
}

/** Whoever comes for several days after all finds the last one again. */
export const planOneDay = (one: boolean): void =>
  answer(plan => {
    plan.skip.oneday = one;
  });

export const planFrom = (day: string): void => answer(plan => setDay(plan, 'from', day));

export const planTo = (day: string): void =>
  answer(plan => {
    plan.from ||= usualDay();
    setDay(plan, 'to', day);
  });

export function countInPlan(who: 'adults' | 'kids', by: number): void {
  countIn(who, by);
  v342Draw();
}

export const choosePace = (pace: TripPlan['pace']): void =>
  answer(plan => {
    plan.pace = pace;
  });

export function toggleLove(key: string): void {
  v30Tog('interests', key);
  v342Draw();
}

/** The three answers become a plan. What was changed by hand in the days before can be had back. */
export function v342Make(): void {
  const before = thePlan();
  const plan = changePlan(plan => {
    plan.from ||= usualDay();
    if (!plan.skip.oneday) plan.to ||= plan.from;
  });
  agreeToParty(plan);
  v30AutoDays(true);
  v342Go(4);
  if (before?.days.length && before.filled !== contentOf(before)) offerBack(before);
}
