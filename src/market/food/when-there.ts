import { v30Item } from '../../places/catalogue/find';
import type { CatalogueItem } from '../../places/types';
import { moment } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { dayOut } from '../booking/day-out';
import { cardsFollow } from '../cart/card-stepper';
import { slotsOf } from './kitchen-hours';
import { kitchensDue, mealOf, v346IsKitchen, v346Kitchens, v346KOf, v346Lt } from './kitchens';

/** When a dish can be at somebody's door, said where it is sold. */

/** On the day with which it would come into the cart, or from then on; nothing while its kitchen is not known. */
export function whenThere(item: CatalogueItem): Html | false {
  if (!v346KOf(item)) return false;
  const [day, now] = [dayOut(item), v346Lt()];
  const { slots, open } = slotsOf([mealOf(item)], now, day);
  if (open && day <= now.date) return html`With you in about 1 to 1½ hours`;
  const first = slots.find(({ value }) => value >= day);
  return first ? html`It can be with you from ${moment(first.value)}` : html`Not cooked these days`;
}

/** The same on the page of a dish: it comes as soon as the kitchens have been read. */
export function whenLine(item: CatalogueItem): Html | false {
  if (!v346IsKitchen(item)) return false;
  if (kitchensDue()) void v346Kitchens().then(fill);
  return html`<p class="mut" data-dish="${item.id}">${whenThere(item)}</p>`;
}

function fill(): void {
  for (const line of document.querySelectorAll<HTMLElement>('[data-dish]')) {
    const item = v30Item(line.dataset.dish!);
    const text = item && v346IsKitchen(item) && whenThere(item);
    if (text) draw(line, text);
  }
}

/** A dish among the pictures says when it can come, and whether it lies in the cart. */
export function dishSeen(): void {
  cardsFollow();
  void v346Kitchens().then(fill);
}
