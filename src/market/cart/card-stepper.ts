import './card-stepper.css';
import { V30 } from '../../places/card/v30';
import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { type Html, html, isEmpty, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { redraw } from '../../shell/page';
import { stepper } from '../../shell/parts/stepper';
import { v346IsKitchen } from '../food/kitchens';
import type { CartLine } from '../types';

/** What a shop sells is counted on its card once it is in the cart. */

export const v344IsShop = ({ cat, k6 = '' }: Pick<CatalogueItem, 'cat' | 'k6'>): boolean =>
  cat === 'shop' || /^(shop|store|pharm)\./.test(k6);

/** Its number is set on its card: things from shops, and what the kitchens cook. */
const isCounted = (item: CatalogueItem): boolean => v344IsShop(item) || v346IsKitchen(item);

export const v344Line = (id: string): CartLine | undefined =>
  V30.cart.find(line => line.id === id && !line.trip);

/** Nothing when the listing is not in the cart. */
export function v344Step(id: string): Html {
  const line = v344Line(id);
  if (!line) return nothing;
  return html`<span class="v344s" data-buy="${id}">${stepper(line.qty, tap('v344Q', id, -1), tap('v344Q', id, 1))}</span>`;
}

/** What the card of a listing offers in place of its buy button: its number in the cart, or a way to put it there. */
function quick(item: CatalogueItem): Html | undefined {
  if (v346IsRest(item)) return asking(item);
  if (!isCounted(item)) return undefined;
  const step = v344Step(item.id);
  if (!isEmpty(step)) return step;
  if (!v346IsKitchen(item)) return undefined;
  return html`<button class="v40-b" data-buy="${item.id}" aria-label="Add to cart: ${item.name}" ${tap('v30Add', item.id)}>Add to cart</button>`;
}

/** Somebody collects what a restaurant cooks. */
const asking = ({ id, name, shop }: CatalogueItem): Html =>
  html`<button class="v40-b" aria-label="Ask about ${name}" ${tap('v40Buy', id)}>Ask</button><button class="v40-b" ${tap(
    'v346Errand',
    shop?.name || name,
  )}>Send a runner</button>`;

/** The step on the buttons of a card. */
export function quickAdd(buttons: CardButton[], { t, id }: FeedEntry): CardButton[] | undefined {
  const item = t === 'item' ? v30Item(id) : undefined;
  const markup = item && quick(item);
  return markup && buttons.map(button => (button.name === 'buy' ? { ...button, markup } : button));
}

/** Brings the cards of a listing up to date. */
export function v344Refresh(id: string): void {
  const item = v30Item(id);
  if (!item || !isCounted(item)) return;
  const now = quick(item) ?? buyButton(itemEntry(item));
  for (const shown of document.querySelectorAll(`[data-buy="${CSS.escape(id)}"]`)) redraw(shown, now);
}

/** Every card follows the cart, whatever has changed it. */
export function cardsFollow(): void {
  const counted = [...document.querySelectorAll<HTMLElement>('.v344s')].map(({ dataset }) => dataset.buy!);
  for (const id of new Set([...counted, ...V30.cart.map(line => line.id)])) v344Refresh(id);
}
