import './tab.css';
import { v30Item } from '../../places/catalogue/find';
import { whyTaken } from '../../places/catalogue/start-times';
import { readCosts } from '../../places/prices/day-prices';
import { takesAll } from '../../places/proposed';
import type { CatalogueItem } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import { k22Calm } from '../../shell/motion';
import { call, tap } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { S } from '../../shell/state';
import { wholeIn } from '../../shell/text/text';
import { toast } from '../../shell/toast';
import { drawAgain } from '../../shell/views/draw-again';
import { followForecast } from '../../town/conditions/weather';
import { dayPlan } from '../../town/heritage/trail';
import { bookedAhead, isBusy, isHoused } from '../booked-days';
import { hoursFor, readHours } from '../hours';
import { meet, outing, unlisted } from '../outings';
import { planFoot, repaint } from '../parts';
import { housesFor } from '../rooms';
import { forGuests, hasDay } from '../trip-plan/for-guests';
import { planForm } from './form';
import { momentOfStep, people, planLines, sayKind } from './lines';
import { makeDay, swapped } from './make-day';
import { planOut } from './plan-out';
import { P, type TripStyle } from './state';
import type { DayPlan, DayStep } from './types';

/** The Plan tab: one day within a budget, around the conditions of today. */

/** Beds, meals and things to do that all of them can have on a day. */
const choices = (): CatalogueItem[] => [
  ...housesFor({ people: people() }),
  ...forGuests().filter(item => item.cat !== 'event' && hasDay(item) && takesAll(item, { people: people() })),
];

const build = (): Html =>
  html`<button class="btn gold" ${tap('doPlan')}>✨ Build my plan — budget & times</button>`;

const again = (): void => drawAgain('mpango', call('renderMpango'));

export function renderMpango(): void {
  dayPlan.give(() => {
    const { steps, date } = P.plan ?? { steps: [], date: '' };
    return steps.flatMap(step => (step.id ? [{ t: step.t, id: step.id, at: momentOfStep(step, date) }] : []));
  });
  repaint(
    $('mpangoBody')!,
    html`${planForm(choices())}${
      P.plan
        ? html`<h3 id="mpOut">Your plan</h3>${planOut(P.plan)}`
        : html`<button class="btn wide" ${tap('xYavo', '')}>Ask Yavo to plan it with you</button>${planFoot(false, build())}`
    }`,
  );
  void readCosts(P.plan ? planLines(P.plan) : []).then(other => {
    if (other) again();
  });
  if (P.plan) followForecast(again);
}

const known = (ids: Iterable<string>): CatalogueItem[] =>
  [...ids].map(id => v30Item(id)).filter(item => item !== undefined);

/** Who has a house needs no other, and nobody does two things at once. */
const besideBookings = (plan: DayPlan): DayPlan => ({
  ...plan,
  stayId: isHoused(plan.date) ? undefined : plan.stayId,
  steps: plan.steps.filter(({ what, t }) => (what === 'stay' ? !isHoused(plan.date) : !isBusy(plan.date, t))),
});

/** What is booked comes no second time. */
function unbooked(): CatalogueItem[] {
  const booked = bookedAhead();
  return choices().filter(({ id }) => !booked.includes(id));
}

/** What somebody has asked for: it was ticked or saved. */
const asked = (): string[] => [...P.picks, ...(P.useLiked ? S.saves : [])];

export function doPlan(): void {
  const plan = makeDay(unbooked(), { ...P, picks: known(asked()) });
  P.plan = besideBookings(plan);
  renderMpango();
  $('mpOut')!.scrollIntoView({ behavior: k22Calm() ? 'auto' : 'smooth' });
  void settleHours();
}

/** Puts something else into a step, but none of `unfit`; nothing when there is none. */
function swap(plan: DayPlan, index: number, unfit?: ReadonlySet<string>): CatalogueItem | undefined {
  const step = plan.steps[index]!;
  const open = unbooked().filter(({ id }) => id === step.id || !unfit?.has(id));
  const other = swapped(open, plan, index, P);
  if (!other) return undefined;
  step.id = other.id;
  if (step.what === 'stay') plan.stayId = other.id;
  return other;
}

/** Who works does so until the afternoon, minutes. */
const WORK = 7 * 60;

const isAsked = ({ id }: DayStep): boolean => asked().includes(id ?? '');

/** Gives each step an hour at which its thing can be had beside the others, `last` of all; tells for which there is none. */
function clashing({ steps, date }: DayPlan, last?: DayStep): DayStep[] {
  const out = steps.flatMap(({ what, t }) => (what === 'work' ? [unlisted(t, WORK)] : []));
  const things = steps.flatMap(step =>
    step.what === 'stay'
      ? []
      : known([step.id ?? '']).map(item => ({ step, item, hours: hoursFor(item, date, step.t) })),
  );
  // What was asked for chooses first, then what has the fewest hours.
  const turn = (step: DayStep): number => (step === last ? 2 : isAsked(step) ? 0 : 1);
  things.sort((a, b) => turn(a.step) - turn(b.step) || a.hours.length - b.hours.length);
  return things.flatMap(({ step, item, hours }) => {
    const free = hours.find(t => !isBusy(date, t, item) && !out.some(one => meet(one, outing(item, t))));
    if (!free && !whyTaken(item, date)) return [step];
    step.t = free ?? step.t;
    out.push(outing(item, step.t));
    return [];
  });
}

/**
 * Each step stands at an hour at which its thing can be had, once that is known. What is taken that day, or can't be had
 * beside the rest, makes way for the next best; what somebody has asked for is named. `unfit` was tried already.
 */
async function settleHours(last?: DayStep, unfit = new Set<string>()): Promise<void> {
  const { plan } = P;
  if (!plan) return;
  await readHours(planLines(plan));
  const clash = clashing(plan, last);
  for (const { id } of clash) unfit.add(id!);
  const isLost = (step: DayStep): boolean =>
    !isAsked(step) &&
    (clash.includes(step) || known([step.id ?? '']).some(item => whyTaken(item, plan.date) !== ''));
  const lost = plan.steps.flatMap((step, i) => (isLost(step) ? [i] : []));
  if (lost.map(i => swap(plan, i, unfit)).some(Boolean)) return settleHours(last, unfit);
  plan.steps = plan.steps.filter(step => !clash.includes(step)).sort((a, b) => a.t.localeCompare(b.t));
  if (P.plan !== plan) return;
  again();
  const names = known(clash.filter(isAsked).map(({ id }) => id!)).map(({ name }) => name);
  if (names.length) toast(html`Not on your days: ${names.join(', ')}`);
}

/** What does not fit beside the rest of the day makes way for the next best: that is what is named. */
export async function swapStep(index: number): Promise<void> {
  const { plan } = P;
  const step = plan?.steps[index];
  if (!step) return;
  if (!swap(plan, index)) return toast(html`No alternative within your budget — raise the max.`);
  step.swaps++;
  renderMpango();
  await settleHours(step);
  if (P.plan === plan && plan.steps.includes(step)) toast(html`⇄ Swapped to ${v30Item(step.id!)!.name}`);
}

export function mpRemove(index: number): void {
  P.plan?.steps.splice(index, 1);
  renderMpango();
}

// ---- the form ----

/** Another answer: the plan that was made for the old ones goes. */
function answer(change: Partial<typeof P>): void {
  Object.assign(P, change, { plan: null });
  renderMpango();
}

export const mpStyle = (style: TripStyle): void => answer({ style });
export const mpArea = (area: string): void => answer({ area: area === P.area ? '' : area });
export function mpBound(key: 'min' | 'max', typed: string): void {
  const bound = wholeIn(typed || '0');
  if (bound !== undefined) answer({ [key]: bound });
}
export const mpNights = (by: number): void => answer({ nights: Math.max(1, P.nights + by) });
export const mpLiked = (): void => answer({ useLiked: !P.useLiked });

export function mpParty(party: string): void {
  sayKind(party);
  answer({});
}

export function mpPick(id: string): void {
  if (!P.picks.delete(id)) P.picks.add(id);
  answer({});
}

export function mpAll(): void {
  P.all = true;
  renderMpango();
}
