/*
 * Opens a sheet with products from all shops that suit one need, each with a button that puts it
 * in the cart. The needs and their word patterns come from `V350_NEED`, the products from the
 * shared sorted list, so the sheet keeps that order. After an addition the pressed button alone is
 * redrawn, not the sheet.
 */
import './need.css';
import { v30Item } from '../../places/catalogue/find';
import { listingPicture } from '../../places/listing-art/listing-art';
import type { CatalogueItem } from '../../places/types';
import { v350Log } from '../../server/usage/wanted';
import { type Html, html, label } from '../../shell/markup';
import { self, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v344Line } from '../cart/card-stepper';
import { v30Add } from '../cart/cart';
import { v337Prods } from './products';
import { V350_NEED } from './tiles';

/** What suits an evening or an errand, out of all shops at once. */

const MOST = 12;

const row = (item: CatalogueItem): Html =>
  html`<li class="x-box"><span class="ct-p">${listingPicture(item)}</span><span><b>${item.name}</b><small class="mut">${joined(
    item.shop?.name,
    money(item.price || 0),
    item.zandrel && k29T('Made in Zandrel'),
  )}</small></span>${button(item)}</li>`;

/**
 * What is in the cart already gets a disabled button, so opening the sheet again does not offer it
 * twice.
 */
const button = ({ id, name }: CatalogueItem): Html =>
  v344Line(id)
    ? html`<button class="btn" disabled>In cart ✓</button>`
    : html`<button class="btn gold" aria-label="Add to cart: ${name}" ${tap('v350Add', id, self)}>Add to cart</button>`;

export function v350Need(key: string): void {
  const need = V350_NEED.find(([one]) => one === key);
  if (!need) return;
  const [, title, fits] = need;
  // Things without a price or marked `rx` are left out. The cut comes last, so of 30 that fit the
  // first 12 in shop order stay.
  const fitting = v337Prods()
    .filter(({ name, sub = '', desc, price, rx }) => price > 0 && !rx && fits.test(`${name} ${sub} ${desc}`))
    .slice(0, MOST);
  v350Log('interest', `need:${key}`);
  openSheet(
    html`${sheetHead(label(title), {
      sub: html`From shops and makers in Zandrel. Add what you want; nothing is added by itself.`,
    })}${fitting.length ? html`<ul class="sz-l">${fitting.map(row)}</ul>` : empty(html`Nothing listed for this yet.`, false)}`,
  );
}

export async function v350Add(id: string, pressed: HTMLButtonElement): Promise<void> {
  // Disabled before the wait, so a second press cannot add the thing again meanwhile.
  pressed.disabled = true;
  const added = await v30Add(id, 1, true).catch(() => {
    toast(html`Could not add`);
    return false;
  });
  // Stays disabled after success; after a failure it can be pressed again.
  pressed.disabled = added;
  if (!added) return;
  // The label would otherwise still be read out as "Add to cart" in place of the new text.
  pressed.ariaLabel = null;
  draw(pressed, html`In cart ✓`);
  const name = v30Item(id)?.name;
  if (name) toast(html`${name}: in your cart`);
}
