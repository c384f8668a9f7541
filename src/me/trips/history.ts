/*
 * Builds the page of what was looked at on this phone: the last search, then listings, then
 * businesses. The phone's lists hold only ids and slugs, so `k30History` looks each one up in the
 * catalogue as it is now and draws what it finds. The whole page is built anew on each call, and
 * nothing is written back.
 */
import { pictureRow } from '../../places/card/row';
import { itemBySrv } from '../../places/catalogue/find';
import { lastSearch, recent, seenBusinesses } from '../../places/catalogue/phone-lists';
import { providerOf } from '../../places/catalogue/providers';
import { CAT_OK } from '../../places/catalogue/tables';
import { V341_N } from '../../places/categories/category-names';
import { listingPicture } from '../../places/listing-art/listing-art';
import { fullPage } from '../../places/page/full-page';
import { sumLine } from '../../places/prices/first-sum';
import type { CatalogueItem, Provider } from '../../places/types';
import { img } from '../../server/requests/api';
import { now } from '../../shell/clock';
import { dotted, type Html, html, isEmpty, label, nothing } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { empty } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { smallPhoto } from '../../shell/storage/light-copies';
import { serverText } from '../../shell/text/words';
import { v30View } from '../../shell/views/view-head';

/** What somebody has looked at on this phone, so that they can go on from there. */

const MOST = { listings: 30, businesses: 10 };
/** An older search has nothing to do with today, ms. */
const SEARCH_LASTS = 30 * 86_400_000;

/**
 * Gives `nothing` without a search or with one older than 30 days; one of exactly 30 days still
 * counts. The dot stands only between two parts: a known tab with "basket" reads as its name, " ·
 * " and "basket", while an unknown tab leaves just the query.
 */
function search(): Html {
  const last = lastSearch();
  if (!last || now() - last.at > SEARCH_LASTS) return nothing;
  const { tab = '', q } = last;
  const name = V341_N[tab];
  return xRow(
    '🔍',
    'Pick up where you left off',
    call('searchAgain'),
    html`${name && label(name)}${name && q && ' · '}${q}`,
  );
}

const listing = (item: CatalogueItem): Html =>
  pictureRow(call('k30Pop', 'item', item.id), {
    picture: listingPicture(item),
    cat: item.cat,
    name: item.name,
    line: dotted(item.area, item.price > 0 && sumLine(item, true)),
  });

const business = ({ slug, name, kind, cover, category = 'shop' }: Provider): Html =>
  pictureRow(fullPage('shop', slug), {
    picture: cover && smallPhoto(img(cover)),
    cat: CAT_OK(category),
    name,
    line: serverText(kind ?? ''),
  });

export function k30History(): void {
  const again = search();
  // A missing listing becomes an empty list, which `flatMap` removes. The cut to 30 comes later,
  // so listings that are gone do not use up places.
  const listings = recent().flatMap(({ id }) => itemBySrv(id) ?? []);
  const businesses = seenBusinesses().flatMap(slug => providerOf(slug) ?? []);
  const rows = [
    ...listings.slice(0, MOST.listings).map(listing),
    ...businesses.slice(0, MOST.businesses).map(business),
  ];
  // The empty message needs both parts to be missing. A recent search alone still gives its card,
  // without the heading line for opened places.
  draw(
    v30View('k30h', 'Your history'),
    isEmpty(again) && !rows.length
      ? empty(
          html`<h3>Nothing yet</h3>What you open on Explore and Discover shows here, so you can pick up where you left off.`,
          html`<button class="btn" ${tap('xExplore')}>Explore Zandrel</button>`,
        )
      : html`${!isEmpty(again) && html`<div class="x-card">${again}</div>`}${
          rows.length > 0 &&
          html`<p class="mut">The places and listings you opened, newest first.</p><div class="x-card">${rows}</div>`
        }`,
  );
}
