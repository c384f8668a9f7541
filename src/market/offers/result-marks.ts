import type { ListingRow } from '../../explore/listings/row';
import { providerOf } from '../../places/catalogue/providers';
import type { CatalogueItem } from '../../places/types';
import { dotted, type Html, html } from '../../shell/markup';
import type { ResultCard } from '../dates-and-guests/result-card';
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

/** The same in the Listings tab, which also tells whom the team has visited. */
export function listingMarks(row: ListingRow, item: CatalogueItem): ListingRow {
  const deal = v3Deal(item);
  const slug = item.shop?.slug ?? '';
  const tier = V3.feat[slug];
  return {
    ...row,
    marks: dotted(
      tier && html`<b>${TIERS()[tier]}</b>`,
      providerOf(slug)?.checked && html`<b class="good">✓ Checked</b>`,
      deal && html`<b class="bad">${signed(deal.pct)}% ${deal.label}</b>`,
    ),
  };
}
