import type { Plan } from '../../../src/business/owner/types';
import type { BusinessTier } from '../../../src/market/offers/types';
import { goesBack } from '../../../src/places/orders/gives-back';
import { add, daysBetween, townDay } from '../../../src/shell/calendar/dates';
import { deadlineOf, untilWhen } from '../../../src/shell/calendar/deadline';
import { own } from '../../../src/shell/own';
import { joined } from '../../../src/shell/text/text';
import { offersOf } from '../../market/offers/deals';
import { unusedBack } from '../../market/paying/paid';
import { tellOwners } from '../../me/notes/notes';
import type { Happening } from '../../store/happenings';
import { type Business, isHere, type Town } from '../../store/town';
import type { Waiting } from '../../store/waiting';

declare module '../../store/town' {
  interface Business {
    /** The last day of its paid plan. */
    plan_until?: string;
    /** Days of its lesser plan that are paid and come after that. */
    plan_rest?: number;
  }
}

declare module '../../market/paying/kept-prompts' {
  interface Buys {
    plan: PlanPaid;
  }
}

/** What a business can pay for by the month. */
export const PLANS: Plan[] = [
  {
    id: 'free',
    name: 'Free',
    kes: 0,
    has: ['Your page, your listings and your bookings', 'Chats, prices, staff and the day-book'],
  },
  {
    id: 'featured',
    name: 'Featured',
    kes: 1500,
    has: ['Everything in Free', 'A “Featured” mark on your cards'],
  },
  {
    id: 'premium',
    name: 'Premium',
    kes: 4000,
    has: ['Everything in Featured', 'One week a month in the moving banner'],
  },
];

interface PlanPaid {
  plan: BusinessTier;
  business: number;
  months: number;
}

const MONTH = 30;

const priceOf = (plan: BusinessTier): number => PLANS.find(({ id }) => id === plan)!.kes;

/** What a business has paid for; nothing on the free plan. */
function planOf(town: Town, { slug, plan_until: until = '' }: Business) {
  const tier = own(offersOf(town).tiers, slug);
  return tier && until >= townDay() ? { tier, until } : undefined;
}

function setPlan(town: Town, business: Business, plan: BusinessTier, until: string): void {
  const offers = offersOf(town);
  business.plan_until = until;
  town.offers = { ...offers, tiers: { ...offers.tiers, [business.slug]: plan } };
}

/**
 * The money has come: the plan begins, or goes on for longer. Of two plans the better one runs first, and the paid days of
 * the other come after it.
 */
export function planPaid(town: Town, { plan, business: id, months }: PlanPaid): boolean {
  const business = town.businesses.find(one => one.id === id);
  if (!business || !isHere(town, { business: id })) return false;
  const now = planOf(town, business);
  const days = months * MONTH;
  const { plan_rest: rest = 0 } = business;
  if (now && priceOf(plan) < priceOf(now.tier)) business.plan_rest = rest + days;
  else {
    if (now && now.tier !== plan) business.plan_rest = rest + daysBetween(townDay(), now.until);
    setPlan(town, business, plan, add(now?.tier === plan ? now.until : townDay(), days));
  }
  return true;
}

/** So many days of each plan are paid and still to come. */
function daysLeft(town: Town, business: Business): Partial<Record<BusinessTier, number>> {
  const now = planOf(town, business);
  if (!now) return {};
  const rest = { featured: business.plan_rest ?? 0 };
  return { ...rest, [now.tier]: daysBetween(townDay(), now.until) };
}

/** Opens the plans of a business, where it pays on. */
export const PAY_ON = '?go=grow';

export const isPlanOwed = (town: Town, business: Business): boolean =>
  Object.values(daysLeft(town, business)).some(days => days > 0);

/** Nobody sees the business any more: the money for the days that are left goes back, and its owners hear of it. */
export function planEnds(town: Town, business: Business): void {
  const left = daysLeft(town, business);
  let back = 0;
  // The days that are left are those that were paid last.
  for (const prompt of town.prompts?.toReversed() ?? []) {
    const { pays, status, returned } = prompt;
    if (status !== 'paid' || returned || !('plan' in pays) || pays.business !== business.id) continue;
    const days = pays.months * MONTH;
    const unused = Math.min(days, left[pays.plan] ?? 0);
    left[pays.plan] = (left[pays.plan] ?? 0) - unused;
    if (unused) back += unusedBack(town, [prompt], { what: `Plan of ${business.name}` }, unused / days);
  }
  freeAgain(town, business);
  tellOwners(town, business, 'Your plan has ended', joined(business.name, back && goesBack(back)), PAY_ON);
}

function freeAgain(town: Town, business: Business): void {
  delete business.plan_until;
  delete business.plan_rest;
  delete offersOf(town).tiers[business.slug];
}

/** After the better plan come the paid days of the other. */
export const planTimes: Happening = {
  tend(town) {
    for (const business of town.businesses) {
      const { plan_until: until, plan_rest: rest } = business;
      if (!until || !rest || until >= townDay()) continue;
      freeAgain(town, business);
      const last = add(until, rest);
      setPlan(town, business, 'featured', last);
      const goesOn = joined(business.name, 'Featured', untilWhen(last));
      tellOwners(town, business, 'Your Premium plan has ended', goesOn, PAY_ON);
    }
  },
};

const DAY = 86_400_000;

/** A plan that nobody has paid on ends by itself. */
export const plansWait = (town: Town): Waiting[] =>
  town.businesses.flatMap(business => {
    const { id, name, owners, plan_until: last, plan_rest: rest } = business;
    if (!last || rest) return [];
    const until = deadlineOf(last);
    return {
      kind: 'plan',
      code: id,
      person: 0,
      what: name,
      link: '',
      asked: owners,
      by: business,
      work: PAY_ON,
      remind: [until - 7 * DAY],
      until,
      ends() {
        freeAgain(town, business);
        return '';
      },
    };
  });
