import type { Ledger } from '../../src/business/types';
import { isBought } from '../../src/places/orders/states';
import { ownBusiness } from '../accounts/rights';
import type { Routes } from '../asking/ask';

declare module '../store/town' {
  interface Business {
    /** Shillings that it has got so far. */
    paid_out?: number;
  }
}

/** Percent of a payment that the town keeps. */
export const COMMISSION = 10;

/** What the business gets of a payment, in whole shillings. */
export const shareOf = (amount: number): number => Math.round((amount * (100 - COMMISSION)) / 100);

export const ledgerRoutes: Routes = {
  'GET provider/ledger': (ask): Ledger => {
    const { id, paid_out = 0 } = ownBusiness(ask, 'own');
    const paid = ask.town.orders.filter(order => order.business === id && isBought(order));
    const earned = paid.reduce((sum, { amount }) => sum + shareOf(amount), 0);
    return { earned, paid_out, balance: earned - paid_out };
  },
};
