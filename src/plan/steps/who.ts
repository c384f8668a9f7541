/*
 * Draws the questions about the party: who and how many come, what they love, their pace, budget
 * and needs, and which steps they can do without. Nothing is changed here; the controls show what
 * the plan holds and send a key to an operation. Single choices go through planChoose, interests
 * through planTick and needs through planNeed. The tables for party, pace and budget are typed by
 * the plan's own fields, so a new value there does not compile until it has a word here.
 */
import { type Html, html, label } from '../../shell/markup';
import { on, tap, value } from '../../shell/operations-table';
import { stepper } from '../../shell/parts/stepper';
import type { Word } from '../../words';
import { NEEDS } from '../trip-plan/needs';
import { V30_INT } from '../trip-plan/ready-days';
import type { TripPlan } from '../trip-plan/types';
import { chip, chips, signed, tick } from './choices';

/** Who comes, what they love and what they need. */

const WHO: Record<TripPlan['who'], [sign: string, name: Word]> = {
  solo: ['🧍', 'Just me'],
  couple: ['💑', 'Couple'],
  friends: ['👯', 'Friends'],
  family: ['👨‍👩‍👧', 'Family'],
  group: ['👥', 'Group'],
  birthday: ['🎂', 'Birthday'],
  honeymoon: ['💍', 'Honeymoon'],
};

const PACE: Record<TripPlan['pace'], Word> = {
  slow: 'Slow — lots of rest',
  balanced: 'Balanced',
  full: 'Full days',
};

const BUDGET: Record<TripPlan['budget'], Word> = {
  simple: 'Simple',
  comfortable: 'Comfortable',
  luxury: 'Luxury',
};

/**
 * With satisfies the compiler checks that each field of skip has its words, while the table keeps
 * its own exact keys for the list of boxes.
 */
const SKIP = {
  here: 'I’m already in Zandrel (skip getting here)',
  stay: 'I already have a place to stay',
  oneday: 'Just one day',
} satisfies Record<keyof TripPlan['skip'], Word>;

/**
 * Object.keys gives plain strings, so the cast brings back the key type of the table. The order in
 * which entries are written is the order of the chips on the screen.
 */
const keys = <K extends string>(table: Record<K, unknown>): K[] => Object.keys(table) as K[];

/**
 * The taps send a step of -1 or 1 and not the new count, so v30Num has to work that out from the
 * plan.
 */
const count = (name: Word, field: 'adults' | 'kids', n: number): Html =>
  html`<div class="pn-q"><b>${label(name)}</b>${stepper(n, tap('v30Num', field, -1), tap('v30Num', field, 1))}</div>`;

export function whoStep(plan: TripPlan): Html {
  // A plan may come without needs; the empty object makes each lookup undefined, which reads as
  // not chosen.
  const { who, adults, kids, kidAges, interests, pace, budget, needs = {}, skip } = plan;
  // The ages are asked only once there is a child. The notes lie in the same object as the
  // yes-or-no needs, hence the strict test for true on the chips and the turning into text for the
  // field.
  return html`<h3>Who’s coming?</h3><div class="chooser">${keys(WHO).map(key =>
    chip(signed(WHO[key]), who === key, tap('planChoose', 'who', key)),
  )}</div>${count('Adults', 'adults', adults)}${count('Children', 'kids', kids)}${
    kids > 0 &&
    html`<label class="field">Children’s ages<input value="${kidAges}" placeholder="e.g. 4 and 9" maxlength="60" ${on('input', 'planType', 'kidAges', value)}></label>`
  }${chips(
    'What do you love?',
    keys(V30_INT).map(key =>
      chip(signed(V30_INT[key]), interests.includes(key), tap('planTick', 'interests', key)),
    ),
  )}${chips(
    'Pace',
    keys(PACE).map(key => chip(PACE[key], pace === key, tap('planChoose', 'pace', key))),
  )}${chips(
    'Budget',
    keys(BUDGET).map(key => chip(BUDGET[key], budget === key, tap('planChoose', 'budget', key))),
  )}${chips(
    'So we can prepare',
    keys(NEEDS).map(key => chip(signed(NEEDS[key]!), needs[key] === true, tap('planNeed', key))),
  )}<p class="mut">(only shared with the people looking after you)</p><label class="field">Anything else?<input value="${String(
    needs.notes ?? '',
  )}" placeholder="Allergies, medical needs or anything else we should know" maxlength="400" ${on('input', 'planNotes', value)}></label><fieldset class="stp-f"><legend>Shape the plan</legend>${keys(
    SKIP,
  ).map(key => tick(SKIP[key], skip[key] === true, on('change', 'planSkip', key)))}</fieldset>`;
}
