import type { Plan } from '../../../src/business/owner/types';
import type { BusinessTier } from '../../../src/market/offers/types';
import { add, daysBetween, townDay } from '../../../src/shell/calendar/dates';
import { own } from '../../../src/shell/own';
import { offersOf } from '../../market/offers/deals';
import { tellOwners } from '../../me/notes/notes';
import type { Happening } from '../../store/happenings';
import type { Business, Town } from '../../store/town';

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

export interface PlanPaid {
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
  if (!business || business.status === 'suspended') return false;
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

/** A plan that nobody has paid on ends by itself. */
export const planTimes: Happening = {
  tend(town) {
    for (const business of town.businesses) {
      const { plan_until: until, plan_rest: rest } = business;
      if (!until || until >= townDay()) continue;
      delete business.plan_until;
      delete business.plan_rest;
      if (rest && add(until, rest) >= townDay()) {
        setPlan(town, business, 'featured', add(until, rest));
        continue;
      }
      delete offersOf(town).tiers[business.slug];
      tellOwners(town, business, 'Your plan has ended', 'You are on the free plan now', '?go=week');
    }
  },
};
