/*
 * Writes each answer of the planner's steps into the plan through changePlan. Buttons go through
 * `answer` or draw afterwards themselves, so the step shows the new choice; text fields and the
 * boat's tick box change the plan without drawing. Drawing must come after the change, as it shows
 * the plan as it then is.
 */
import { readDays, v30AutoDays } from '../trip-plan/auto-days';
import { changePlan, countIn, setDay, v30Tog } from '../trip-plan/plan';
import type { TripPlan } from '../trip-plan/types';
import type { PartOfDay } from '../types';
import { drawLater, drawStep } from './steps';

/** What the buttons and fields of the steps write into the plan; it is kept at once. */

function answer(change: (plan: TripPlan) => void): void {
  changePlan(change);
  drawStep();
}

export const planChoose = (field: 'who' | 'pace' | 'budget', one: string): void =>
  answer(plan => Object.assign(plan, { [field]: one }));

/** A text while it is typed: nothing is drawn under the fingers. */
export const planType = (field: 'kidAges' | 'title' | 'more', text: string): void =>
  void changePlan(plan => {
    plan[field] = text;
  });

export const planNotes = (notes: string): void =>
  void changePlan(plan => {
    // A plan may have no needs yet; spreading undefined gives an empty object, and the other needs
    // are carried over.
    plan.needs = { ...plan.needs, notes };
  });

export const planNeed = (key: string): void =>
  answer(plan => {
    // A need that was never set counts as off, so the first tap turns it on.
    plan.needs = { ...plan.needs, [key]: !plan.needs?.[key] };
  });

export const planDay = (end: 'from' | 'to', day: string): void => answer(plan => setDay(plan, end, day));

export function v30Num(who: 'adults' | 'kids', by: number): void {
  countIn(who, by);
  drawStep();
}

export function planTick(list: 'interests' | 'extras', key: string): void {
  v30Tog(list, key);
  drawStep();
}

export const planSkip = (key: keyof TripPlan['skip']): void =>
  answer(plan => {
    plan.skip[key] = !plan.skip[key];
  });

export const planTravel = (field: 'from' | 'mode', one: string): void =>
  answer(plan => {
    plan.travel[field] = one;
  });

export const planFlight = (flight: string): void =>
  void changePlan(plan => {
    plan.travel.flight = flight;
  });

export const planBoat = (box: HTMLInputElement): void =>
  void changePlan(plan => {
    plan.travel.boat = box.checked;
  });

/**
 * The two answers that are no listing, by the word that their buttons send.
 */
const OTHERWISE: Record<string, TripPlan['stay']> = { own: { own: 1 }, agent: { agent: 1 } };

/** A listing, "own" for a place that they have, "agent" when the team chooses. */
export const planStay = (id: string): void =>
  answer(plan => {
    // The stay is replaced as a whole, so nothing of an earlier choice remains: "own" gives `{
    // own: 1 }`, and any other id not in the table gives `{ id }`.
    plan.stay = OTHERWISE[id] ?? { id };
  });

export const planClear = (day: number, part: PartOfDay): void =>
  answer(plan => {
    // Null empties the one part and leaves the rest of the day. A day that the plan does not have
    // is passed over.
    if (plan.days[day]) plan.days[day].slots[part] = null;
  });

export function planRefill(): void {
  // The days are filled and drawn at once with what is known; readDays then runs unawaited and
  // gets drawLater to draw with.
  v30AutoDays(true);
  drawStep();
  void readDays(drawLater);
}
