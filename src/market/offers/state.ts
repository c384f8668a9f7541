import type { BusinessTier, CancelRules, Deal } from './types';

/** What businesses offer beside their listings, as the server told it in this run. */
export const V3 = {
  /** The paid tier of businesses, by slug. */
  feat: {} as Record<string, BusinessTier>,
  /** Deals by the server id of their listing, and by the id of the business. */
  deal: { item: {} as Record<number, Deal>, prov: {} as Record<number, Deal> },
  /** What a rounded-up booking supports; empty until the server says it. */
  don: '',
};

/** What guests learn of a business before they pay. */
export const V5 = {
  cancel: null as CancelRules | null,
  /** Minutes until a business usually replies, by slug. */
  reply: {} as Record<string, number>,
};
