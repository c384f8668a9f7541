import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { k26Undo } from '../../shell/parts/undo-bar';
import { S } from '../../shell/state';
import { thePlan, v30PlanSave } from './plan';

/** Shows the plan again that was taken back, in the planner that is open. */
function showAgain(): void {
  if (S.tab === 'k12p') run(call('v342Plan', 4));
  if (S.tab === 'plan') run(call('v30Step', 'review'));
}

/** So long somebody looks at a plan before they know whether they want it, ms. */
const LOOKED_AT = 30_000;

/**
 * Something else takes the place of the plan, and `show` draws it; who had filled days in the old one gets it back with
 * one tap.
 */
export async function replacing(make: () => void, show: () => void | Promise<void>): Promise<void> {
  const before = thePlan();
  make();
  await show();
  if (before?.days.length)
    k26Undo(
      html`This took the place of your plan`,
      () => {
        v30PlanSave(before);
        showAgain();
      },
      LOOKED_AT,
    );
}
