import type { CardButton } from '../../places/card/card-actions';
import { forSale, soldOut, v346IsRest } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { comesBy } from '../../places/catalogue/ways-to-get';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { v344Next } from '../delivery/rounds';
import { v346IsKitchen } from '../food/kitchens';
import { whenThere } from '../food/when-there';
import { buyCounted, isCounted } from './card-stepper';

/** The buy button of a card adds at once, and gives way to the stepper; over it stands when deliveries leave. */
export function quickAdd(buttons: CardButton[], { t, id }: FeedEntry): CardButton[] | undefined {
  const item = t === 'item' ? v30Item(id) : undefined;
  if (!item?.srvId || !forSale(item) || soldOut(item)) return undefined;
  if (v346IsRest(item)) return buttons.map(button => (button.name === 'buy' ? askFor(item) : button));
  if (!isCounted(item)) return undefined;
  const markup = buyCounted(item);
  // A kitchen delivers when the food is ready.
  const round = v346IsKitchen(item)
    ? whenThere(item)
    : comesBy(item, 'carried')
      ? v344Next(item)
      : html`You collect it at the shop`;
  return [
    ...(round ? [{ name: 'round', markup: html`<small class="v40-n">${round}</small>` }] : []),
    ...buttons.map(button => (button.name === 'buy' ? { ...button, markup } : button)),
  ];
}

/** Somebody collects what a restaurant cooks. */
const askFor = ({ id, name, shop }: CatalogueItem): CardButton => ({
  name: 'buy',
  markup: html`<button class="v40-b" aria-label="Ask about ${name}" ${tap('v40Buy', id)}>Ask</button><button class="v40-b" ${tap(
    'v346Errand',
    shop?.name || name,
  )}>Send a runner</button>`,
});
