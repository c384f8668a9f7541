/*
 * Draws steps 0 to 3 of the wizard from the plan. No answer is kept here: a tap or a changed field
 * runs a named operation, which writes into the plan and draws the step again, so what looks
 * chosen is read back from the plan. The questions can be passed unanswered, because `v342Make`
 * fills in missing dates at the end.
 */
import { townDay } from '../../shell/calendar/dates';
import { hookPoint } from '../../shell/hooks';
import { type Html, html, label, nothing } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { stepper } from '../../shell/parts/stepper';
import { xTile } from '../../shell/parts/tiles';
import type { Word } from '../../words';
import { openTripsRow } from '../group-trips/card';
import { k29PlanHTML } from '../my-days/on-bookings';
import { dayField, planFoot } from '../parts';
import { usualDay } from '../trip-plan/plan';
import { type Interest, V30_PRESETS } from '../trip-plan/ready-days';
import { ownPlan } from '../trip-plan/replace';
import type { TripPlan } from '../trip-plan/types';

/** The start of the wizard, and its three questions. */

const V342_LOVE: Record<Interest, Word> = {
  beach: 'Beach',
  sailing: 'Sailing',
  fishing: 'Fishing',
  culture: 'Culture',
  history: 'History',
  food: 'Food',
  wellbeing: 'Yoga & wellbeing',
  shopping: 'Crafts & shopping',
  kids: 'With children',
  snorkel: 'Snorkelling',
  nature: 'Mangroves & nature',
  photo: 'Photography',
};

/**
 * Steps are positions in the `SCREENS` list of the wizard, so a question put in between shifts the
 * numbers passed here and to `next`.
 */
const back = (step: number): Html => html`<button class="btn" ${tap('v342Go', step)}>Back</button>`;
const next = (step: number): Html => html`<button class="btn" ${tap('v342Go', step)}>Next</button>`;

/** What stands between the ready-made days and the own plan. */
export const underReadyDays = hookPoint('underReadyDays', (): Html => nothing, ['advert']);

/**
 * The link to step 4 only opens the plan as it stands, while a ready-made day, "Make my own" and
 * the way back to the own plan go through `replacing`.
 */
export const start = ({ days }: TripPlan): Html =>
  html`${k29PlanHTML()}<h3>Start from a ready-made day</h3><div class="x-tiles">${Object.entries(
    V30_PRESETS,
  ).map(([key, { title, line }]) =>
    xTile(false, title, tap('v342Ready', key), line),
  )}</div>${underReadyDays()}<h3>Or make your own</h3><p class="mut">Three short questions. We fit each day around the tide, the prayer times and the sunset.</p><div class="wz-l">${
    days.length > 0 && html`<button class="link" ${tap('v342Go', 4)}>Open the plan I already have ›</button>`
  }${
    ownPlan() !== null &&
    html`<button class="link" ${tap('ownPlanBack')}>Your own plan: open it again ›</button>`
  }<button class="link" ${tap('v30Step', 'who')}>More options: travel, a place to stay, extras, talk to our team ›</button></div>${openTripsRow()}${planFoot(
    false,
    html`<button class="btn gold" ${tap('beginOwnPlan')}>Make my own</button>`,
  )}`;

/**
 * The boolean becomes text because `aria-pressed` needs the word "false"; without the attribute a
 * button is no toggle to a screen reader.
 */
const choice = (name: Html, chosen: boolean, pick: Html): Html =>
  html`<button type="button" aria-pressed="${String(chosen)}" ${pick}>${name}</button>`;

export function when({ from, to, skip: { oneday } }: TripPlan): Html {
  // This day is only shown, not stored. `planTo` and `v342Make` fill an empty `from` with the same
  // usual day, so the plan gets what the field showed.
  const first = from || usualDay();
  // A new plan may have no `oneday` at all, and that counts as several days.
  return html`<h3>When?</h3><div class="seg wz-s">${choice(html`One day`, oneday === true, tap('planOneDay', true))}${choice(
    html`Several days`,
    !oneday,
    tap('planOneDay', false),
  )}</div>${dayField(oneday ? 'The day' : 'From', first, on('change', 'planFrom', value), townDay())}${
    !oneday && dayField('To', to || first, on('change', 'planTo', value), first)
  }${planFoot(back(0), next(2))}`;
}

const count = (name: Html, field: 'adults' | 'kids', n: number): Html =>
  html`<div class="pn-q"><b>${name}</b>${stepper(
    n,
    tap('countInPlan', field, -1),
    tap('countInPlan', field, 1),
    undefined,
    [html`Fewer`, html`More`],
  )}</div>`;

/**
 * `Object.entries` widens the keys to plain strings, hence the cast at `choosePace`. The cast
 * would hide a key that is no pace of `TripPlan`, so keep the two in step.
 */
const PACES = { slow: 'Slow', balanced: 'Balanced', full: 'Full days' } satisfies Record<string, Word>;

export const who = ({ adults, kids, pace }: TripPlan): Html =>
  html`<h3>Who is coming?</h3>${count(html`Adults`, 'adults', adults)}${count(html`Children`, 'kids', kids)}<h3>Your pace</h3><div class="seg wz-s">${Object.entries(
    PACES,
  ).map(([key, name]) =>
    choice(label(name), pace === key, tap('choosePace', key as TripPlan['pace'])),
  )}</div>${planFoot(back(1), next(3))}`;

/**
 * The last button runs `v342Make` rather than going to step 4, since the days must be filled anew
 * from the answers.
 */
export const interests = ({ interests: loved }: TripPlan): Html =>
  html`<h3>What do you love?</h3><p class="mut">Pick as many as you like.</p><div class="chooser">${Object.entries(
    V342_LOVE,
  ).map(([key, name]) => choice(label(name), loved.includes(key), tap('toggleLove', key)))}</div>${planFoot(
    back(2),
    html`<button class="btn gold" ${tap('v342Make')}>Show my plan</button>`,
  )}`;
