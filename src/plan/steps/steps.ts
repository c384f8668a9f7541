import { visitDays } from '../../places/visit';
import type { StepKey, TripPlan } from '../trip-plan/types';
import './steps.css';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { planFoot, repaint } from '../parts';
import { readDays, v30AutoDays } from '../trip-plan/auto-days';
import { changePlan, forgetOldDays, thePlan, v30PlanNew } from '../trip-plan/plan';
import { planFriends } from '../trip-plan/stored';
import { daysStep } from './days';
import { extrasStep } from './extras';
import { reviewFoot, reviewStep } from './review';
import { readStays, stayStep } from './stay';
import { travelStep } from './travel';
import { whenStep } from './when';
import { whoStep } from './who';

/** The trip planner, step by step: who comes, when and how, where they stay, their days, and what it costs. */

interface Step {
  name: Word;
  draw(plan: TripPlan): Html;
  /** Whether the guest has answered it. */
  done(plan: TripPlan): boolean;
  skipped?(plan: TripPlan): boolean;
}

const V30_STEPS: Record<StepKey, Step> = {
  who: { name: 'You', draw: whoStep, done: ({ whoDone }) => whoDone === true },
  when: { name: 'When', draw: whenStep, done: ({ from }) => from !== '' },
  travel: {
    name: 'Getting here',
    draw: travelStep,
    done: ({ travel }) => Boolean(travel.mode),
    skipped: ({ skip }) => skip.here === true,
  },
  stay: {
    name: 'Stay',
    draw: stayStep,
    done: ({ stay }) => Boolean(stay.id || stay.own || stay.agent),
    skipped: ({ skip }) => skip.stay === true,
  },
  days: { name: 'Your days', draw: daysStep, done: ({ from, days }) => from !== '' && days.length > 0 },
  extras: { name: 'Extras', draw: extrasStep, done: ({ extrasDone }) => extrasDone === true },
  review: { name: 'Review & pay', draw: reviewStep, done: ({ status }) => status === 'saved' },
};

const KEYS = Object.keys(V30_STEPS) as StepKey[];

const isSkipped = (plan: TripPlan, key: StepKey): boolean => V30_STEPS[key].skipped?.(plan) ?? false;

/** The steps that can be gone through, without those that the guest does not need. */
const toGo = (plan: TripPlan, keys: StepKey[]): StepKey[] => keys.filter(key => !isSkipped(plan, key));

function v30Trail(plan: TripPlan, step: StepKey): Html {
  const mark = (key: StepKey): Html | false => {
    if (V30_STEPS[key].done(plan)) return html`<i class="good" aria-label="Done">✓</i>`;
    return isSkipped(plan, key) && html`<i aria-label="Not needed">–</i>`;
  };
  return html`<nav class="stp-t hscroll chip-row" aria-label="Steps">${KEYS.map(
    key =>
      html`<button class="${isSkipped(plan, key) && 'not'}" ${key === step && html`aria-current="step"`} ${tap(
        'v30Step',
        key,
      )}>${mark(key)}<span>${label(V30_STEPS[key].name)}</span></button>`,
  )}</nav>`;
}

const desk = (): Html =>
  html`<p class="mut stp-a">Prefer a person? <button class="link" ${tap('v30Agent')}>Talk to our team</button> — we’ll carry on from here.</p>`;

/** Back, save and next; the last step has the total and the way into the cart in their place. */
function v30Nav(plan: TripPlan, step: StepKey): Html {
  if (step === 'review') return reviewFoot(plan);
  const at = KEYS.indexOf(step);
  const before = toGo(plan, KEYS.slice(0, at)).at(-1);
  const next = toGo(plan, KEYS.slice(at + 1))[0]!;
  return planFoot(
    html`${before && html`<button class="btn" ${tap('v30Step', before)}>‹ Back</button>`}<button class="btn" ${tap('v30PlanStore', true)}>Save</button>`,
    html`<button class="btn" ${tap('v30Next', step, next)}>Next ›</button>`,
  );
}

/** Draws the step that the plan is at. */
export function drawStep(): void {
  const plan = thePlan() ?? v30PlanNew();
  const body = v30View('plan', 'Plan my day');
  repaint(
    body,
    html`${v30Trail(plan, plan.step)}${V30_STEPS[plan.step].draw(plan)}${plan.step !== 'review' && desk()}${v30Nav(plan, plan.step)}`,
  );
}

/** The same when something has come for it: whoever has gone on stays where they are. */
export const drawLater = (): void => {
  if (S.tab === 'plan') drawStep();
};

/** Shows a step from its top. */
export function v30Step(step: StepKey): void {
  const days = visitDays();
  if (['when', 'days'].includes(step)) forgetOldDays();
  changePlan(plan => {
    plan.step = step;
    if (step === 'when' && !plan.from && !plan.skip.oneday) Object.assign(plan, days);
  });
  if (['days', 'review'].includes(step)) {
    if (thePlan()!.days.length) v30AutoDays();
    void readDays(drawLater);
  }
  if (step === 'stay') void readStays(drawLater);
  void planFriends(drawLater);
  drawStep();
  $('v-plan')!.scrollTop = 0;
  document.querySelector('.stp-t [aria-current]')?.scrollIntoView({ inline: 'center', block: 'nearest' });
}

/** Leaves a step for the next one. */
export function v30Next(step: StepKey, next: StepKey): void {
  const plan = thePlan();
  if (step === 'when' && !plan?.from) return toast(html`Pick your dates first — tap the calendar`);
  changePlan(one => {
    if (step === 'who') one.whoDone = true;
    if (step === 'extras') one.extrasDone = true;
  });
  if (next === 'days') v30AutoDays();
  v30Step(next);
}
