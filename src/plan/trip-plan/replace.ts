import { kept } from '../../server/account/kept';
import { html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { k26Undo } from '../../shell/parts/undo-bar';
import { drawAgain } from '../../shell/views/draw-again';
import { dayPicks, k29Save } from '../my-days/picks';
import { asPlan, changePlan, contentOf, thePlan, v30PlanSave } from './plan';
import type { TripPlan } from './types';

/** The plan that somebody made, while a ready-made day, a new plan or one of a friend has its place. */
const putAside = kept<unknown>('qz30-plan-own', null);

export const ownPlan = (): TripPlan | null => asPlan(putAside.get());

/** A ready-made day is one's own once it was changed, and a friend's plan once changes were sent back. */
function isOwn(plan: TripPlan): boolean {
  const { preset, lent, told, days, filled } = plan;
  return (
    (!lent || told !== undefined) &&
    days.length > 0 &&
    (!preset || (filled !== undefined && filled !== contentOf(plan)))
  );
}

/** What the old plan has in the cart leaves it when the new one for the same days comes. */
function takeOverCart({ inCart = [], cartBefore = [] }: TripPlan): void {
  const lines = [...cartBefore, ...inCart];
  if (lines.length) changePlan(plan => Object.assign(plan, { cartBefore: lines }));
}

/** Shows the plan again that was taken back, in the planner that is open. */
function showAgain(): void {
  drawAgain('k12p', call('v342Plan', 4));
  drawAgain('plan', call('v30Step', 'review'));
}

/** What came with a friend's plan leaves My days with it. */
function leaveBrought(): void {
  const { brought = [] } = thePlan() ?? {};
  if (brought.length) k29Save(dayPicks().filter(({ k }) => !brought.includes(k)));
}

/** So long somebody looks at a plan before they know whether they want it, ms. */
const LOOKED_AT = 30_000;

/** The plan from before has its place again with one tap; `also` takes back what came with the new one. */
export function offerBack(before: TripPlan, also?: () => void): void {
  const back = (): void => {
    also?.();
    v30PlanSave(before);
    showAgain();
  };
  k26Undo(html`This took the place of your plan`, back, LOOKED_AT);
}

/**
 * Something else takes the place of the plan, and `show` draws it; who had filled days in the old one gets it back with
 * one tap, and their own also later.
 */
export async function replacing(make: () => void, show: () => void | Promise<void>): Promise<void> {
  const [before, aside] = [thePlan(), ownPlan()];
  make();
  if (before && isOwn(before)) putAside.set(before);
  if (before) takeOverCart(before);
  await show();
  if (before?.days.length)
    offerBack(before, () => {
      leaveBrought();
      putAside.set(aside);
    });
}

/** The own plan has its place again. */
export function takeOwnPlan(): void {
  leaveBrought();
  v30PlanSave(ownPlan());
  putAside.set(null);
}
