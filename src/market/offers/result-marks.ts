import { dotted } from '../../places/page/place-data';
import type { CatalogueItem } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import type { ResultCard } from '../search/result-card';
import { signed, v3Deal } from './offers';
import { V3 } from './state';
import type { BusinessTier } from './types';

const TIERS = (): Record<BusinessTier, Html> => ({ premium: html`★ Premium`, featured: html`Featured` });

/** What is cheaper on some days says so over its picture, and a business that pays to be seen says that too. */
export function offerMarks(card: ResultCard, item: CatalogueItem): ResultCard {
  const deal = item.price && !card.marks.length ? v3Deal(item) : undefined;
  const tier = V3.feat[item.shop?.slug ?? ''];
  return {
    ...card,
    marks: deal ? [html`${signed(deal.pct)}% ${deal.label}`] : card.marks,
    sub: tier ? dotted(TIERS()[tier], card.sub) : card.sub,
  };
}
