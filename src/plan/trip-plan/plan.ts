import {
  counted,
  firstDay,
  type Party,
  partyAsSaid,
  partySaid,
  sayParty,
  sayVisit,
  visitParty,
} from '../../places/visit';
import { kept } from '../../server/account/kept';
import { k32Team } from '../../server/account/rights';
import { townDay } from '../../shell/calendar/dates';
import type { DayPick } from '../my-days/types';
import { partySize } from '../party';
import type { PartOfDay } from '../types';
import { type Paid, thingOf } from './paid';
import { V30_PRESETS } from './ready-days';
import type { PlanBooking, TripDay, TripPlan, TripSlot } from './types';

/** The one plan to book and to share. The wizard and the step planner edit it, and every change is kept at once. */

const store = kept<unknown>('qz30-plan', null);

const fresh = (): TripPlan => ({
  v: 1,
  who: 'couple',
  adults: 2,
  kids: 0,
  kidAges: '',
  pace: 'balanced',
  budget: 'comfortable',
  interests: [],
  needs: {},
  skip: {},
  from: '',
  to: '',
  travel: {},
  stay: {},
  days: [],
  extras: [],
  more: '',
  step: 'who',
  title: 'My Zandrel plan',
});

const kind = (value: unknown): string => (Array.isArray(value) ? 'list' : typeof value);

const isDay = ({ date, slots, ev }: Partial<TripDay> = {}): boolean =>
  typeof date === 'string' && typeof slots === 'object' && slots !== null && Array.isArray(ev);

const isPick = ({ k, kind: its, d, t, s }: Partial<DayPick> = {}): boolean =>
  [k, its, d, t, s].every(text => typeof text === 'string');

const isBooking = ([key, booking]: [string, PlanBooking | null]): boolean => {
  const { by, time, qty, people, kids, helpers, amount, day: moved } = booking ?? {};
  const [, day] = thingOf(key).split('@');
  return (
    [by, time ?? ''].every(text => typeof text === 'string') &&
    [qty, people, kids, helpers, amount, day && Date.parse(day), moved && Date.parse(moved)].every(number =>
      Number.isFinite(Number(number ?? 0)),
    )
  );
};

/** What friends have booked, as their phones say it: only what is whole. */
export const asBooked = (said: unknown): Paid =>
  kind(said) === 'object' ? Object.fromEntries(Object.entries(said ?? {}).filter(isBooking)) : {};

/** A plan out of what was kept or came by a link: what is missing or broken is as in a new plan. */
export function asPlan(data: unknown): TripPlan | null {
  if (typeof data !== 'object' || !data || !('adults' in data)) return null;
  const { needs, more, ...usual } = fresh();
  const its = Object.entries(data).filter(
    ([key, value]) => !(key in usual) || kind(value) === kind(usual[key as keyof typeof usual]),
  );
  const plan: TripPlan = { ...usual, ...Object.fromEntries(its) };
  const { picks, booked, told } = plan;
  return {
    ...plan,
    days: plan.days.filter(day => isDay(day)),
    ...(picks && { picks: Array.isArray(picks) ? picks.filter(isPick) : [] }),
    ...(booked && { booked: asBooked(booked) }),
    ...(told && { told: asBooked(told) }),
  };
}

/** A friend's plan may only say how many come; whoever comes along knows by now who of them is a child. */
const knowsMore = (plan: TripPlan): boolean =>
  plan.only === true && !k32Team() && visitParty() === partySize(plan);

/** The plan of whoever is signed in, for those who come; none until one is made. A friend's is for as many as it says. */
export function thePlan(): TripPlan | null {
  const plan = asPlan(store.get());
  return plan && { ...plan, ...((!plan.lent || knowsMore(plan)) && partyAsSaid()) };
}

export const v30PlanSave = (plan: TripPlan | null): void => void store.set(plan);

/** Puts a new plan in the place of the old one; a ready-made day brings its title and what it is about. */
export function v30PlanNew(key = ''): TripPlan {
  const ready = V30_PRESETS[key];
  const plan: TripPlan = {
    ...fresh(),
    ...partyAsSaid(),
    ...(ready && {
      interests: [...ready.interests],
      preset: key,
      title: ready.title,
      skip: { oneday: true },
    }),
  };
  v30PlanSave(plan);
  return plan;
}

/** Changes the plan and keeps it. */
export function changePlan(change: (plan: TripPlan) => void): TripPlan {
  const plan = thePlan() ?? v30PlanNew();
  const days = `${plan.from} ${lastDay(plan)}`;
  change(plan);
  v30PlanSave(plan);
  if (!plan.lent && days !== `${plan.from} ${lastDay(plan)}`)
    sayVisit({ from: plan.from, to: lastDay(plan) });
  return plan;
}

/** What is picked for a day leaves the other days of the plan: nobody books it twice without wanting to. */
export function leaveOtherDays(id: string, day: string): void {
  const isThere = (slot?: TripSlot | null): boolean => Boolean(slot && 'id' in slot && slot.id === id);
  const leaves = ({ date, slots }: TripDay): boolean => date !== day && Object.values(slots).some(isThere);
  const plan = thePlan();
  if (!plan?.days.some(leaves)) return;
  for (const { slots } of plan.days.filter(leaves))
    for (const [part, slot] of Object.entries(slots)) if (isThere(slot)) slots[part as PartOfDay] = null;
  v30PlanSave(plan);
}

/** One more or one fewer of those who come. */
export const countIn = (who: keyof Party, by: number): void =>
  void changePlan(plan => {
    // Who came by a friend's plan comes with them, unless they have said otherwise.
    const withAll = partySaid()?.adults === plan.adults && partySaid()?.kids === plan.kids;
    Object.assign(plan, counted(plan, who, by), { only: undefined });
    if (!plan.lent || withAll) sayParty(plan);
  });

/** Whoever goes on with the number that the plan has proposed has agreed to it; to look at its days says nothing. */
export function agreeToParty(plan: TripPlan): void {
  if (!plan.lent && !partySaid()) sayParty(plan);
}

/** Takes something into one of the plan's lists, or out of it. */
export const v30Tog = (list: 'interests' | 'extras', one: string): void =>
  void changePlan(plan => {
    const had = plan[list];
    plan[list] = had.includes(one) ? had.filter(other => other !== one) : [...had, one];
  });

/** A plan for which nobody has chosen a day begins with the visit, or today. */
export const usualDay = (): string => firstDay() || townDay();

/** Another first or last day; the last never lies before the first. */
export function setDay(plan: TripPlan, end: 'from' | 'to', day: string): void {
  if (!day) return;
  plan[end] = day;
  if (end === 'to') plan.from ||= day;
  if (plan.to && plan.to < plan.from) plan.to = plan.from;
}

/** The last day of the plan; a plan for one day has only its first. */
export const lastDay = ({ from, to, skip }: TripPlan): string => (skip.oneday ? from : to || from);

/** A plan whose days are over asks for new ones; what was put there by hand comes along. */
export function forgetOldDays(): void {
  const plan = thePlan();
  if (plan?.from && !plan.lent && lastDay(plan) < townDay()) v30PlanSave({ ...plan, from: '', to: '' });
}

/** What the days hold, to tell whether somebody has changed it. */
export const contentOf = ({ days }: TripPlan): string => JSON.stringify(days.map(({ slots }) => slots));
