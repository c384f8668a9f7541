import type { Gaps } from '../../../src/staff/planning/types';
import { allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import type { Town } from '../../store/town';
import { businessOf } from '../../wizard/drafts';
import { faultyListings } from '../upkeep/listing-faults';

export const gapRoutes: Routes = {
  'GET team/gaps': (ask): Gaps => {
    allowed(ask, staffOnly);
    const items = gapsIn(ask.town);
    return { n: items.length, items };
  },
};

/** Listings that guests see and that lack what makes a good page. */
export const gapsIn = (town: Town): Gaps['items'] =>
  faultyListings(town).flatMap(({ item, faults }) => {
    const missing = faults.flatMap(fault => fault.missing ?? []);
    return missing.length
      ? [{ id: item.id, title: item.title, by: businessOf(town, item).name, missing }]
      : [];
  });
