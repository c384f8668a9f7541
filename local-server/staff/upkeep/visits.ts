/*
 * Tells those who visit businesses where to go, and keeps what came of it. Each call is added to
 * one list on the town, and the next list of vendors takes the latest outcome for each business
 * from there. Staff can also see the drafted pages that have no owner yet.
 */
import { townTime } from '../../../src/shell/calendar/dates';
import type { DraftProfile, VendorToVisit, VisitOutcome } from '../../../src/staff/upkeep/types';
import { allowed, staffOnly, team } from '../../accounts/rights';
import { type Routes, refuse } from '../../asking/ask';
import { oneOf, text, whole } from '../../asking/fields';
import { type Business, keepNote } from '../../store/town';
import { isSampleShop } from './samples';

declare module '../../store/town' {
  interface Business {
    /** Who of the team looks after it; those of nobody are everybody's. */
    visited_by?: number;
    /** Somebody has written its page from what it says about itself in public; its owner has not confirmed it. */
    drafted?: true;
  }

  interface Town {
    /** What came of visits and calls, the newest last. */
    vendor_visits?: Note[];
  }
}

const OUTCOMES: VisitOutcome[] = [
  ...(['called', 'visit', 'no_answer', 'call_back', 'claimed'] as const),
  ...(['needs_photos', 'not_interested', 'wrong_number'] as const),
];

/** Field agents go from business to business and note what happened. */
export const visitRoutes: Routes = {
  'GET team/vendors': (ask): { vendors: VendorToVisit[] } => {
    const { id } = allowed(ask, team);
    const { businesses, vendor_visits: visits = [] } = ask.town;
    // A later entry replaces an earlier one with the same key. This gives the latest visit only as
    // long as the list runs from old to new.
    const last = new Map(visits.map(visit => [visit.business, visit]));
    // A business that nobody looks after takes the asker's own id here and so fits everybody; one
    // that is a colleague's is left out. Claimed businesses stay in the list.
    const own = ({ visited_by, ...business }: Business): boolean =>
      business.status === 'live' && !isSampleShop(business) && (visited_by ?? id) === id;
    return {
      vendors: businesses.filter(own).map(business => {
        const { name, kind = '', category = '', area = '', phone, whatsapp, owners } = business;
        // For a business without a visit this is undefined, and so is its last_call; otherwise
        // that holds the outcome, a bar and the time.
        const visit = last.get(business.id);
        return {
          id: business.id,
          name,
          kind,
          category,
          area,
          phone: phone || whatsapp,
          claimed: owners.length ? 1 : 0,
          last_call: visit && `${visit.outcome}|${townTime(visit.at)}`,
        };
      }),
    };
  },
  'POST team/calls': (ask): { warning?: string } => {
    const { id: from } = allowed(ask, team);
    const { body, town } = ask;
    const id = whole(body, 'provider_id', 1, Number.MAX_SAFE_INTEGER);
    const business = town.businesses.find(one => one.id === id) ?? refuse(404, 'No such business');
    const outcome = oneOf(body, 'outcome', OUTCOMES);
    // The list has to be put on the town itself: a default value, as in the route above, would be
    // lost after this request.
    town.vendor_visits ??= [];
    keepNote(town.vendor_visits, {
      from,
      at: Date.now(),
      business: id,
      outcome,
      note: text(body, 'note'),
    });
    // The call is kept either way. The outcome makes nobody an owner, so the caller is told when
    // the two do not agree.
    const unclaimed = outcome === 'claimed' && !business.owners.length;
    return { warning: unclaimed ? 'Saved. Nobody has claimed this profile in the app yet' : undefined };
  },
  'GET team/drafts': (ask): DraftProfile[] => {
    allowed(ask, staffOnly);
    // The status is not asked about but sent along, so drafts that are not live are listed too.
    return ask.town.businesses
      .filter(({ drafted, owners }) => drafted && !owners.length)
      .map(({ slug, name, kind = '', status, bio = '' }) => ({ slug, name, kind, status, bio }));
  },
};
