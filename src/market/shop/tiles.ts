import './tiles.css';
import { v322Sample } from '../../places/catalogue/buying';
import { providerOf } from '../../places/catalogue/providers';
import { listingPicture } from '../../places/listing-art/listing-art';
import { fullPage } from '../../places/page/full-page';
import { costOf } from '../../places/prices/day-prices';
import type { CatalogueItem } from '../../places/types';
import { img } from '../../server/requests/api';
import { type Html, html, label, type Part } from '../../shell/markup';
import { type Action, asList, call, tap } from '../../shell/operations-table';
import { money } from '../../shell/text/money';
import type { Word } from '../../words';
import type { ShopSummary } from './products';

/** How products and shops look wherever they stand side by side. */

/** Made here, as the seller says. */
export const madeHere = (): Html => html`<span class="sz-here">★ Made in Zandrel</span>`;

/** What is said of a product over its picture. */
export const v337Marks = (item: CatalogueItem): Html =>
  html`${item.zandrel && madeHere()}${v322Sample(item) && html`<span class="sz-demo">Team only</span>`}`;

/** A badge once few are left. */
function v337Stock({ stock }: CatalogueItem): Html | false {
  if (stock === undefined || stock > 3) return false;
  return stock < 1
    ? html`<em class="sz-out">Sold out</em>`
    : html`<em class="sz-few">Only ${stock} left</em>`;
}

/** What one costs today, an option and the offer of the day counted. */
export const priceOf = (item: CatalogueItem, delta = 0): Part =>
  item.price > 0 ? money(costOf({ qty: 1, delta }, item)) : html`Ask for a price`;

/** One thing with its picture, its name and a line about it. */
export const tile = (item: CatalogueItem, open: Action | readonly Action[], line: Part): Html =>
  html`<button class="sz-t" ${tap(...asList(open))}><span class="sz-p">${listingPicture(item)}${v337Marks(
    item,
  )}</span><b>${item.name}</b>${line}</button>`;

/** A product: whose it is, what it costs, and whether there are few. */
export const v337Card = (item: CatalogueItem): Html =>
  tile(
    item,
    call('v337Product', item.id),
    html`<small>${item.shop?.name}</small><span class="sz-m">${priceOf(item)}${v337Stock(item)}</span>`,
  );

const face = ({ slug, name, photo }: ShopSummary): Html => {
  const { logo, cover } = providerOf(slug) ?? {};
  const picture = logo || cover || photo;
  return picture
    ? html`<img src="${img(picture)}" alt="" loading="lazy" decoding="async" data-lost="remove" data-of="${name}">`
    : html`${[...name][0]}`;
};

export const productsText = (n: number): Html => html`${n} [product|products]`;

const v337ShopTile = (shop: ShopSummary): Html => {
  const { slug, name, n, zandrel } = shop;
  return html`<button class="sz-s" ${tap(fullPage('shop', slug))}><span>${face(shop)}</span><b>${name}</b><small>${productsText(n)}${
    zandrel > 0 && html` · ${zandrel} made in Zandrel`
  }</small></button>`;
};

export const products = (items: readonly CatalogueItem[]): Html =>
  html`<div class="sz-g">${items.map(v337Card)}</div>`;

export const shops = (list: readonly ShopSummary[]): Html =>
  html`<div class="sz-ss">${list.map(v337ShopTile)}</div>`;

// ---- by need ----

/** Words begin like these; the short ones stand whole or with an "s". */
const words = (begins: string, whole: string): RegExp =>
  new RegExp(`\\b(?:${begins}|(?:${whole})s?\\b)`, 'i');

export const V350_NEED: [key: string, title: Word, fits: RegExp][] = [
  [
    'sail',
    'For a sunset sail',
    words('snack|juice|water|samosa|fruit|drink|kanga|kikoi|sunscreen', 'hat|sun'),
  ],
  [
    'cook',
    'Cooking tonight',
    words('spice|coconut|fish|flour|tomato|onion|masala|sugar', 'rice|oil|salt|egg'),
  ],
  [
    'gift',
    'A gift from Zandrel',
    words('basket|kikapu|carv|kofia|kanga|kikoi|henna|jewel|bead|silver', 'soap|oil|mat|wood'),
  ],
];

export const needChips = (): Html =>
  html`<div class="chip-row hscroll" role="group" aria-label="Shop by need">${V350_NEED.map(
    ([key, title]) => html`<button ${tap('v350Need', key)}>${label(title)}</button>`,
  )}</div>`;
