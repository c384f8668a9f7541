/*
 * Finds other things from the shop of an open card and makes a slide of each for the end of its
 * gallery. The list of past purchases is used twice: it moves things forward in the order, and it
 * changes the words on the slide and its button. How a thing can be bought decides where the
 * button leads.
 */
import './kin.css';
import { type Html, html, join } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { bought } from '../cart';
import { buying, soldOut } from '../catalogue/buying';
import { DB } from '../catalogue/db';
import { photosOf } from '../listing-art/listing-art';
import { sumLine } from '../prices/first-sum';
import type { CatalogueItem } from '../types';
import { type OpenCard, shopOf } from './open-card';

/** What else the people of a card offer, each on a slide behind its pictures. */

const MOST = 30;
/**
 * From this many on, the stock is no longer told: 49 is shown, 50 is not.
 */
const FEW = 50;

/** What was bought before comes first, then what is of the same kind, then what people like. */
function k37Kin(slug: string, id?: string): CatalogueItem[] {
  // The thing on the card itself, which hides the imported self within this function. When it
  // isn't found, nothing counts as alike.
  const self = DB.items.find(item => item.id === id);
  const known = new Set(bought.get());
  const alike = ({ sub, k6 }: CatalogueItem): boolean =>
    Boolean((sub && sub === self?.sub) || (k6 && k6 === self?.k6));
  // Bought and alike gives 3, bought alone 2, alike alone 1. Equal ranks are settled by pop, the
  // higher first.
  const rank = (item: CatalogueItem): number => Number(known.has(item.id)) * 2 + Number(alike(item));
  // Things without a photo are left out, which k37Slide relies on when it takes the first one. An
  // empty slug gives no things.
  return DB.items
    .filter(item => slug && item.shop?.slug === slug && item.id !== id && photosOf(item).length)
    .sort((a, b) => rank(b) - rank(a) || b.pop - a.pop)
    .slice(0, MOST);
}

/**
 * Undefined when there is nothing to show, so addKin leaves the gallery as it is.
 */
export function kinSlides(card: OpenCard): Html | undefined {
  const known = bought.get();
  const kin = k37Kin(shopOf(card), card.d.it?.id);
  return kin.length ? join(kin.map(item => k37Slide(item, known.includes(item.id)))) : undefined;
}

/**
 * Goods go into the cart straight from the slide, while a booking first opens the card of that
 * thing.
 */
function button({ id, name }: CatalogueItem, goods: boolean, before: boolean): Html {
  if (goods)
    return html`<button class="btn gold" aria-label="Add to cart: ${name}" ${tap('k37Add', id, self)}>${
      before ? html`Buy again` : html`Add to cart`
    }</button>`;
  return html`<button class="btn gold" aria-label="Book ${name}" ${tap('k30Open', 'item', id)}>${
    before ? html`Book again` : html`Book`
  }</button>`;
}

function k37Slide(item: CatalogueItem, before: boolean): Html {
  const { name, price, stock = 0 } = item;
  // Sold out goes before any way of buying, and the button then just opens the thing.
  const how = soldOut(item) ? 'no' : buying(item);
  return html`<figure class="k31s k37s"><img src="${photosOf(item)[0]!}" alt="" loading="lazy" data-lost="remove"><figcaption>${
    before && html`<small>Bought before</small>`
  }<b>${name}</b><span>${price ? sumLine(item) : html`Ask for a price`}${
    stock > 0 && stock < FEW && html` · ${stock} in stock`
  }</span>${
    how === 'no' || how === 'ask'
      ? html`<button class="btn gold" aria-label="Open ${name}" ${tap('k30Open', 'item', item.id)}>See it</button>`
      : button(item, how === 'cart', before)
  }</figcaption></figure>`;
}
