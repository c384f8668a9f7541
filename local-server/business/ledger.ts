import type { Ledger } from '../../src/business/types';
import { isBought, isUnderWay, lastDay } from '../../src/places/orders/states';
import { townDay } from '../../src/shell/calendar/dates';
import { ownBusiness } from '../accounts/rights';
import type { Routes } from '../asking/ask';
import type { KeptOrder } from '../market/orders/kept-order';
import { worthOf } from '../market/orders/money-back';
import type { Business, Town } from '../store/town';
import { COMMISSION, earnedBySending } from './owner/referrals';

declare module '../store/town' {
  interface Business {
    /** Shillings that it has got so far. */
    paid_out?: number;
  }
}

declare module '../market/orders/kept-order' {
  interface KeptOrder {
    /** Why its business does not get its money yet. */
    payout_hold?: string;
  }
}

/** What the business gets of a booking, in whole shillings. */
export const shareOf = (order: Parameters<typeof worthOf>[0]): number =>
  Math.round((worthOf(order) * (100 - COMMISSION)) / 100);

export const ledgerRoutes: Routes = {
  'GET provider/ledger': (ask): Ledger => ledgerOf(ask.town, ownBusiness(ask, 'own')),
};

/** A business gets its share once the day of the booking has passed, unless the team looks into it. */
function isHeld(order: KeptOrder): boolean {
  const day = lastDay(order);
  const ahead = order.status === 'paid' || (day ? day >= townDay() : isUnderWay(order));
  return ahead || order.payout_hold !== undefined;
}

export function ledgerOf(town: Town, business: Business): Ledger {
  const { id, paid_out = 0 } = business;
  const paid = town.orders.filter(order => order.business === id && isBought(order));
  const sum = (orders: KeptOrder[]): number => orders.reduce((all, order) => all + shareOf(order), 0);
  const earned = sum(paid) + earnedBySending(town, business);
  return { earned, paid_out, balance: earned - paid_out, held: sum(paid.filter(isHeld)) };
}
