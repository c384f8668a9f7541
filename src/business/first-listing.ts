import { DB } from '../places/catalogue/db';
import { shopMay } from '../server/account/rights';
import { SV } from '../server/state';
import { type Html, html } from '../shell/markup';
import { type Action, call, tap } from '../shell/operations-table';

const toListings = (): Action[] => (shopMay('run') ? [call('closeSheet'), call('v322Listings')] : []);

/** Without a listing that guests see no booking comes: says so to whoever waits for one, and leads to the listings. */
export const notOnSale = (slug = SV.shop?.slug, listings = toListings()): Html | false =>
  // Before the listings have come nobody knows.
  DB.items.some(({ srvId }) => srvId) &&
  !DB.items.some(({ shop }) => shop?.slug === slug) &&
  html`<p>Guests find no listing of yours yet. Add one, or see what yours wait for.</p>${
    listings.length > 0 && html`<button class="btn" ${tap(...listings)}>My listings</button>`
  }`;
