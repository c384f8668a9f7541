import type { Plan } from '../../../src/business/owner/types';
import type { BusinessTier } from '../../../src/market/offers/types';
import type { Payment } from '../../../src/market/types';
import { add, townDay } from '../../../src/shell/calendar/dates';
import { kenyan } from '../../accounts/phones';
import { ownBusiness } from '../../accounts/rights';
import { type Routes, refuse, signedIn } from '../../asking/ask';
import { oneOf, whole } from '../../asking/fields';
import { offersOf } from '../../market/offers/deals';
import { askForMoney, promptAnswer } from '../../market/paying/prompts';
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
    ...{ id: 'free', name: 'Free', kes: 0 },
    has: ['Your page, your listings and your bookings', 'Chats, prices, staff and the day-book'],
  },
  {
    ...{ id: 'featured', name: 'Featured', kes: 1500 },
    has: ['Everything in Free', 'A “Featured” mark on your cards'],
  },
  {
    ...{ id: 'premium', name: 'Premium', kes: 4000 },
    has: ['Everything in Featured', 'One week a month in the moving banner'],
  },
];

export interface PlanPaid {
  plan: BusinessTier;
  business: number;
  months: number;
}

const MONTH = 30;

export const planRoutes: Routes = {
  'POST provider/tier': (ask): Payment => {
    const { town, body } = ask;
    const business = ownBusiness(ask);
    const plan = oneOf(body, 'tier', ['featured', 'premium']);
    const months = whole(body, 'months', 1, 12);
    const { id: person, phone: own } = signedIn(ask);
    const phone = kenyan(own) || refuse(400, 'Add a Kenyan phone number to your account for M-Pesa');
    const total = months * PLANS.find(({ id }) => id === plan)!.kes;
    return promptAnswer(
      askForMoney(town, { person, phone, total, pays: { plan, business: business.id, months } }),
    );
  },
};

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
