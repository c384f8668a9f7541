/*
 * Gives staff two reports on how the town is doing. The funnel joins stored event counts with
 * figures taken from the town's orders, both from the same first day on. The health list scores
 * every live business that is no sample, and its totals are counted from those finished rows, so
 * they agree with what is listed.
 */
import { isBought } from '../../../src/places/orders/states';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { Funnel, ProfileHealth, ProfilesHealth } from '../../../src/staff/upkeep/types';
import { allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { completenessOf } from '../../business/completeness';
import { countedBetween } from '../../store/counts';
import { isSampleShop } from './samples';

/** What the events are called when phones count them. */
const EVENTS = [
  ...(['open', 'view_item', 'view_biz', 'book_start', 'signin_done', 'map_card'] as const),
  ...(['reel', 'search', 'contact', 'cart_add', 'share'] as const),
];

/** So many parts make a page that can be shown. */
const COMPLETE = 7;
/**
 * The percentage of completenessOf is turned into this many parts, so COMPLETE is held against
 * parts and not against a percentage.
 */
const PARTS = 9;

/** The way from opening the app to paying, and how whole the pages of the businesses are. */
export const insightRoutes: Routes = {
  'GET admin/funnel': (ask): Funnel => {
    allowed(ask, staffOnly);
    const { town, query } = ask;
    // Missing, unreadable or zero days become 7, and the rest is held between 1 and 90. Today
    // counts as one of them: 7 days begin at townDay(-6).
    const first = townDay(1 - Math.min(90, Math.max(1, Number(query.days) || 7)));
    const counted = countedBetween(town, first, townDay());
    const made = town.orders.filter(order => order.made >= momentOf(`${first} 00:00`));
    return {
      ...(Object.fromEntries(EVENTS.map(name => [name, counted[`event ${name}`] ?? 0])) as Pick<
        Funnel,
        (typeof EVENTS)[number]
      >),
      orders: made.length,
      paid: made.filter(isBought).length,
      new_users: counted['new person'] ?? 0,
    };
  },
  'GET admin/health-profiles': (ask): ProfilesHealth => {
    allowed(ask, staffOnly);
    const { town } = ask;
    const rows = town.businesses
      .filter(business => business.status === 'live' && !isSampleShop(business))
      .map((business): ProfileHealth => {
        // A score of 78 gives 7.02 of nine parts, rounded to 7 and so complete; 72 gives 6.48,
        // rounded to 6. Reach is noted only for businesses without an owner.
        const claimed = business.owners.length > 0;
        return {
          slug: business.slug,
          name: business.name,
          of: PARTS,
          claimed,
          score: Math.round((completenessOf(town, business).score * PARTS) / 100),
          reach: !claimed && Boolean(business.phone || business.whatsapp || business.email),
        };
      })
      .sort((one, other) => other.score - one.score);
    return {
      total: rows.length,
      claimed: rows.filter(({ claimed }) => claimed).length,
      rows,
      complete: rows.filter(({ score }) => score >= COMPLETE).length,
      reachable: rows.filter(({ reach }) => reach).length,
    };
  },
};
