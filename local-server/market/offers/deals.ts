import type { BusinessTier, Deal } from '../../../src/market/offers/types';
import { USUAL_RULE } from '../../../src/places/orders/gives-back';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Listing, Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Deals, packages and rules of the businesses. */
    offers?: Offers;
  }
}

/** What businesses offer beside their listings; businesses go by their slugs. */
interface Offers {
  deals: Deal[];
  tiers: Record<string, BusinessTier>;
  /** What guests get back when they cancel: the key of a rule. */
  rules: Record<string, string>;
  /** Minutes until they usually reply. */
  replies: Record<string, number>;
  bundles: KeptBundle[];
}

/** Things that are sold together, so many percent cheaper. */
export interface KeptBundle {
  id: number;
  title: string;
  line: string;
  pct: number;
  items: number[];
}

const NONE: Offers = { deals: [], tiers: {}, rules: {}, replies: {}, bundles: [] };

export const offersOf = (town: Town): Offers => town.offers ?? NONE;

/** What guests get back who book a listing now: its own rule, else that of its business. */
export const ruleFor = (town: Town, { business, more }: Listing): string =>
  String(more?.attrs?.pol_cancel ?? '') ||
  (offersOf(town).rules[town.businesses.find(({ id }) => id === business)?.slug ?? ''] ?? USUAL_RULE);

export const isOver = ({ ends }: Deal): boolean => ends !== '' && ends < townDay();

/** A season counts on its days; a last-minute deal today and tomorrow. */
function countsOn({ kind, starts, ends }: Deal, day: string): boolean {
  if (ends && day > ends) return false;
  return kind === 'season' ? day >= starts : day >= townDay() && day <= townDay(1);
}

const isFor =
  ({ id, business }: Listing) =>
  ({ item_id, provider_id }: Deal): boolean =>
    item_id === id || provider_id === business;

/** On some days it may cost less. */
export const hasDeals = (town: Town, item: Listing): boolean => offersOf(town).deals.some(isFor(item));

/** The deal of a listing on a day, else the one for all that its business lists; what it asks for by itself has none. */
export function dealOn(town: Town, item: Listing, day: string): Deal | undefined {
  if (town.unlisted?.some(({ id }) => id === item.id)) return undefined;
  const deals = offersOf(town).deals.filter(deal => countsOn(deal, day));
  return (
    deals.find(({ item_id }) => item_id === item.id) ??
    deals.find(({ provider_id }) => provider_id === item.business)
  );
}
