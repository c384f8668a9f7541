import type { Gaps } from '../../../src/staff/planning/types';
import { allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { businessOf } from '../../wizard/drafts';
import { faultyListings } from '../upkeep/listing-faults';

/** Listings that guests see and that lack what makes a good page. */
export const gapRoutes: Routes = {
  'GET team/gaps': (ask): Gaps => {
    allowed(ask, staffOnly);
    const items = faultyListings(ask.town).flatMap(({ item, faults }) => {
      const missing = faults.flatMap(fault => fault.missing ?? []);
      return missing.length
        ? [{ id: item.id, title: item.title, by: businessOf(ask.town, item).name, missing }]
        : [];
    });
    return { n: items.length, items };
  },
};
