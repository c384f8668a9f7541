/*
 * Answers a business with its own ledger: its totals and what comes next, joined with months that
 * are built from the town's entries and its written sales.
 */
import type { Ledger } from '../../../src/business/types';
import { ownBusiness } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { entriesOf as written } from '../day-book/day-book';
import { entriesRead } from './entries';
import { comesNext, ledgerOf } from './ledger';
import { monthsOf } from './months';

/** What a business has earned, and its months. */
export const ledgerRoutes: Routes = {
  'GET provider/ledger': (ask): Ledger => {
    const { town } = ask;
    const business = ownBusiness(ask, 'own');
    // Earners are kept as text, so business 12 is found as 'business 12', and entries without an
    // earner drop out.
    const own = entriesRead(town).filter(({ to }) => to === `business ${business.id}`);
    const sales = written(town, business).filter(({ kind }) => kind === 'sale');
    return { ...ledgerOf(town, business), next: comesNext(town, business), months: monthsOf(own, sales) };
  },
};
