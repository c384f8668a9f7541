import type { Plan } from '../../../src/business/owner/types';
import type { BusinessTier } from '../../../src/market/offers/types';
import { add, townDay } from '../../../src/shell/calendar/dates';
import { offersOf } from '../../market/offers/deals';
import { tellOwners } from '../../me/notes/notes';
import type { Happening } from '../../store/happenings';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Business {
    /** The last day of its paid plan. */
    plan_until?: string;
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

/** The money has come: the plan begins, or goes on for longer. */
export function planPaid(town: Town, { plan, business: id, months }: PlanPaid): boolean {
  const business = town.businesses.find(one => one.id === id);
  if (!business) return false;
  const offers = offersOf(town);
  const goesOn = offers.tiers[business.slug] === plan && (business.plan_until ?? '') >= townDay();
  business.plan_until = add(goesOn ? business.plan_until! : townDay(), months * MONTH);
  town.offers = { ...offers, tiers: { ...offers.tiers, [business.slug]: plan } };
  return true;
}

/** A plan that nobody has paid on ends by itself. */
export const planTimes: Happening = {
  tend(town) {
    for (const business of town.businesses) {
      if (!business.plan_until || business.plan_until >= townDay()) continue;
      delete business.plan_until;
      delete offersOf(town).tiers[business.slug];
      tellOwners(town, business, 'Your plan has ended', 'You are on the free plan now', '?go=week');
    }
  },
};
