import './card-stepper.css';
import { v344IsShop } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { groupBy } from '../../places/feed/group-by';
import { priceForAll } from '../../places/prices/how-many';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { type Html, html, isEmpty, nothing } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { redraw } from '../../shell/page';
import { stepper } from '../../shell/parts/stepper';
import { v346IsKitchen } from '../food/kitchens';
import type { CartLine } from '../types';

/** What a shop sells is counted on its card once it is in the cart. */

/** Its number is set on its card: things from shops, and what the kitchens cook. */
export const isCounted = (item: CatalogueItem): boolean => v344IsShop(item) || v346IsKitchen(item);

export const v344Line = (id: string): CartLine | undefined =>
  V30.cart.find(line => line.id === id && !line.trip);

/** Where a thing is bought: on its card, on its own page, or over its pictures. */
type Look = 'card' | 'page' | 'reel';

const lookOf = (button: Element): Look =>
  button.closest('.pl-b') ? 'page' : button.closest('.k9cap') ? 'reel' : 'card';

/** Nothing when the listing is not in the cart. Its own page has room to say what the number means. */
function v344Step(id: string, look: Look = 'card'): Html {
  const line = v344Line(id);
  if (!line) return nothing;
  return html`<span class="v344s" data-buy="${id}">${look !== 'card' && html`<button class="link" ${look === 'reel' ? tap(call('v30RClose'), call('v30Cart')) : tap('v30Cart')}>In your cart</button>`}${stepper(line.qty, tap('v344Q', id, -1), tap('v344Q', id, 1))}</span>`;
}

/** Puts it into the cart at once. */
const addButton = (item: CatalogueItem, look: Look): Html =>
  html`<button class="${look === 'card' ? 'v40-b' : 'btn gold'}" ${look === 'page' && 'data-main'} data-buy="${item.id}" aria-label="Add to cart: ${item.name}" ${tap('v344Add', item.id)}>${
    look === 'reel' ? html`Add to cart · ${priceForAll(item)}` : html`Add to cart`
  }</button>`;

/** Buys the first, and from then on says how many lie in the cart. */
export function buyCounted(item: CatalogueItem, look: Look = 'card'): Html {
  const step = v344Step(item.id, look);
  return isEmpty(step) ? addButton(item, look) : step;
}

/** Brings the cards of a listing up to date. */
function v344Refresh(
  id: string,
  cards: Iterable<Element> = document.querySelectorAll(`[data-buy="${CSS.escape(id)}"]`),
): void {
  const item = v30Item(id);
  if (!item || !isCounted(item)) return;
  for (const shown of cards) redraw(shown, buyCounted(item, lookOf(shown)));
}

/** Every card follows the cart, whatever has changed it. */
export function cardsFollow(): void {
  const bought = new Set(V30.cart.map(({ id }) => id));
  const cards = [...document.querySelectorAll<HTMLElement>('[data-buy]')];
  const changing = cards.filter(card => card.matches('.v344s') || bought.has(card.dataset.buy!));
  for (const [id, theirs] of groupBy(changing, ({ dataset }) => dataset.buy!)) v344Refresh(id, theirs);
}
