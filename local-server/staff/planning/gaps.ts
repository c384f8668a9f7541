/*
 * Shows staff which faulty listings lack something, with what is missing and whose they are.
 */
import type { Gaps } from '../../../src/staff/planning/types';
import { allowed, changes, staffOnly } from '../../accounts/rights';
import type { Ask, Routes } from '../../asking/ask';
import { businessOf } from '../../wizard/drafts';
import { faultyListings } from '../upkeep/listing-faults';

export const gapRoutes: Routes = {
  'GET team/gaps': (ask): Gaps => {
    allowed(ask, staffOnly);
    const items = gapsIn(ask);
    return { n: items.length, items };
  },
};

/** Listings that guests see and that lack what makes a good page. */
const gapsIn = (ask: Ask): Gaps['items'] =>
  faultyListings(ask.town).flatMap(({ item, faults }) => {
    // A fault need not name anything missing; a listing whose faults name nothing drops out below.
    const missing = faults.flatMap(fault => fault.missing ?? []);
    const business = businessOf(ask.town, item);
    // Set only when the asker may not change this business; otherwise it stays undefined.
    const kept = !changes(ask, business) || undefined;
    return missing.length ? [{ id: item.id, title: item.title, by: business.name, missing, kept }] : [];
  });
