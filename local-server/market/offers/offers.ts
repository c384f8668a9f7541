/*
 * Answers public questions about what businesses offer, mostly straight from `offersOf`, which
 * gives empty lists for a town without offers. Deals that have ended are left out.
 */
import type { BusinessTier, CancelRules, Deal } from '../../../src/market/offers/types';
import { CANCEL_RULES } from '../../../src/places/orders/gives-back';
import type { Routes } from '../../asking/ask';
import { repliesIn } from '../../community/chat/reply-times';
import { isOver, offersOf } from './deals';

/** What guests round up for. */
export const DONATIONS_TO = 'the mangroves';

/**
 * In the reply times, a stored figure counts only for a business without owners. `repliesIn` is
 * spread last, so its figure wins where both name the same slug.
 */
export const offerRoutes: Routes = {
  'GET featured': ({ town }): { slug: string; tier: BusinessTier }[] =>
    Object.entries(offersOf(town).tiers).map(([slug, tier]) => ({ slug, tier })),
  'GET deals': ({ town }): Deal[] => offersOf(town).deals.filter(deal => !isOver(deal)),
  'GET donations/total': () => ({ to: DONATIONS_TO }),
  'GET cancel-rules': ({ town }): CancelRules => ({ texts: CANCEL_RULES, shops: offersOf(town).rules }),
  'GET reply-times': ({ town }): Record<string, number> => ({
    ...Object.fromEntries(
      Object.entries(offersOf(town).replies).filter(
        ([slug]) => !town.businesses.some(one => one.slug === slug && one.owners.length),
      ),
    ),
    ...repliesIn(town),
  }),
};
