/*
 * Lists land for sale, shows one plot with what else its seller offers, and serves a page on how
 * to sell. parcelsOf fills town.parcels on the first look and then hands out that same array,
 * which the routes and others read. The more field goes onto a copy, so it never enters the kept
 * parcel.
 */
import { html } from 'hono/html';
import type { Parcel, ParcelSeller, SellersOthers } from '../../../src/town/parcels/types';
import { type Routes, refuse } from '../../asking/ask';
import type { Pages } from '../../asking/folder';
import { page } from '../../asking/page';
import { onSale } from '../../places/on-sale';
import { sampleParcels } from '../../sample/town/sample-parcels';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    /** Land for sale; absent until somebody looks. */
    parcels?: KeptParcel[];
  }
}

/** Land for sale: every parcel was checked by the team before it came here. */

export type KeptParcel = Omit<Parcel, 'more' | 'seller'> & { seller: ParcelSeller };

export const parcelsOf = (town: Town): KeptParcel[] => {
  town.parcels ??= sampleParcels();
  return town.parcels;
};

/**
 * Limits the items only; the seller's other parcels are all named.
 */
const OTHERS = 4;

/** What else the seller has for sale. A plot that is listed as well is named once. */
function others(town: Town, { id, seller }: KeptParcel): SellersOthers {
  // Items are found by the seller's shop, parcels by the seller's name. A seller without a known
  // shop gets no items but can still have parcels.
  const shop = town.businesses.find(({ slug }) => slug === seller.shop);
  // Titles of all kept parcels, whatever their status or seller; an item is left out only when its
  // title is exactly the same.
  const plots = parcelsOf(town).map(({ title }) => title);
  const items = town.items.filter(
    item => shop && item.business === shop.id && onSale(town, item) && !plots.includes(item.title),
  );
  return {
    parcels: parcelsOf(town)
      .filter(one => one.id !== id && one.status === 'live' && one.seller.name === seller.name)
      .map(({ id, title, area_m2, poly, asking_price }) => ({ id, title, area_m2, poly, asking_price })),
    items: items.slice(0, OTHERS).map(({ id, title, cat, price }) => ({ id, title, cat, price })),
  };
}

export const landRoutes: Routes = {
  'GET parcels': ({ town }): Parcel[] => parcelsOf(town),
  'GET parcels/:id': ({ town, params }): Parcel => {
    // The id in the path is text, so the number is turned into text: 7 matches “7” but not “07”.
    const parcel = parcelsOf(town).find(({ id }) => String(id) === params.id);
    return parcel
      ? { ...parcel, more: others(town, parcel) }
      : refuse(404, 'This land is not listed any more');
  },
};

/**
 * HOW_TO_SELL is declared below, so it may be read only inside the handler; reading it while the
 * module loads would throw.
 */
export const landPages: Pages = { 'GET /land/': c => c.html(HOW_TO_SELL) };

const HOW_TO_SELL = page(
  'Sell your land',
  html`<p>Every plot on the map has been checked first. So buyers write to you, and not to a rumour.</p>
      <ol>
        <li>Bring us the title or lease, a recent official search and the survey plan.</li>
        <li>Your advocate confirms them, and you sign the seller’s declaration.</li>
        <li>We walk the boundary with you and confirm the market value.</li>
        <li>You pay the marketing fee, and the plot stands on the map the same day.</li>
      </ol>
      <p>This is a practice town: nobody takes papers here, and no land changes hands.</p>
      <a class="button main" href="/">Back to Marhalo Zandrel</a>`,
);
