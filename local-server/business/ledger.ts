import type { Ledger } from '../../src/business/types';
import { isBought } from '../../src/places/orders/states';
import { ownBusiness } from '../accounts/rights';
import type { Routes } from '../asking/ask';
import type { Business, Town } from '../store/town';
import { COMMISSION, earnedBySending } from './owner/referrals';

declare module '../store/town' {
  interface Business {
    /** Shillings that it has got so far. */
    paid_out?: number;
  }
}

/** What the business gets of a payment, in whole shillings. */
export const shareOf = (amount: number): number => Math.round((amount * (100 - COMMISSION)) / 100);

export const ledgerRoutes: Routes = {
  'GET provider/ledger': (ask): Ledger => ledgerOf(ask.town, ownBusiness(ask, 'own')),
};

export function ledgerOf(town: Town, business: Business): Ledger {
  const { id, paid_out = 0 } = business;
  const paid = town.orders.filter(order => order.business === id && isBought(order));
  const earned = paid.reduce((sum, { amount }) => sum + shareOf(amount), 0) + earnedBySending(town, business);
  return { earned, paid_out, balance: earned - paid_out };
}
