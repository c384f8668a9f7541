import type { TripPlan } from '../trip-plan/types';
import './wizard.css';
import { townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { S } from '../../shell/state';
import { v30View } from '../../shell/views/view-head';
import { readTrips } from '../group-trips/card';
import { repaint } from '../parts';
import { thePlan, v30PlanNew } from '../trip-plan/plan';
import { planScreen, readPlan } from './plan-screen';
import { interests, start, when, who } from './questions';
import { V342 } from './state';

/** "Plan my day": three short questions or one tap on a ready-made day give a plan that can be booked. */

const SCREENS: ((plan: TripPlan) => Html)[] = [start, when, who, interests, planScreen];

/** How far the three questions have come. */
const dots = (step: number): Html =>
  html`<p class="wz-d" role="img" aria-label="Question ${step} of 3">${[1, 2, 3].map(
    n => html`<i class="${n <= step && 'on'}"></i>`,
  )}</p>`;

/** A plan that is not over yet is what people come back for. */
const usual = ({ days, from }: TripPlan): number => (days.length && from >= townDay() ? 4 : 0);

/** Opens the wizard that plans a day, at a step. */
export function v342Plan(step?: number): void {
  V342.step = step ?? usual(thePlan() ?? v30PlanNew());
  v342Draw();
}

/** What the back key returns to: the wizard as it was left. */
export const v342Again = (): void => v342Plan(V342.step);

/** The same, at the plan that there is or at the first question. */
export const v30Plan = (): void => v342Plan();

export function v342Draw(): void {
  const { step } = V342;
  const body = v30View('k12p', 'Plan my day');
  /** What is read may come when somebody has gone on already. */
  const later = (): void => {
    if (S.tab === 'k12p' && V342.step === step) v342Draw();
  };
  if (step === 4) readPlan(later);
  if (step === 0) void readTrips(later);
  const plan = thePlan() ?? v30PlanNew();
  repaint(body, html`${step > 0 && step < 4 && dots(step)}${SCREENS[step]!(plan)}`);
}

/** Shows a step from its top. */
export function v342Go(step: number): void {
  V342.step = step;
  v342Draw();
  document.getElementById('v-k12p')!.scrollTop = 0;
}
