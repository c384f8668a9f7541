import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { k26Undo } from '../../shell/parts/undo-bar';
import { S } from '../../shell/state';
import type { TripPlan } from '../types';
import { thePlan, v30PlanSave } from './plan';

/** Draws the planner again that shows the plan. */
export function redrawPlanner(): void {
  const plan = thePlan();
  if (S.tab === 'k12p') run(call('v342Plan'));
  if (S.tab === 'plan' && plan) run(call('v30Step', plan.step));
}

/** Something else takes the place of the plan; who had filled days in it gets it back with one tap. */
export function replacing(make: () => TripPlan): TripPlan {
  const before = thePlan();
  const plan = make();
  if (before?.days.length)
    k26Undo(html`This took the place of your plan`, () => {
      v30PlanSave(before);
      redrawPlanner();
    });
  return plan;
}
