/*
 * Adds a block with the buttons for cart, dates and saving to the blocks of an open place. It
 * gives undefined unless XS holds a listing that is on sale; otherwise the kind of listing decides
 * which buttons stand in the markup. The list that was passed in is left as it was, and a new one
 * is returned.
 */
import '../orders/orders.css';
import { v30IsSaved } from '../../places/card/saved';
import { forSale, v346IsRest } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { isRide, v42Dated } from '../../places/categories/sections';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { IGI } from '../../shell/icons/igi';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { buyCounted, isCounted } from '../cart/card-stepper';
import { v346IsKitchen } from '../food/kitchens';
import { whenLine } from '../food/when-there';
import { mpesaOnly } from '../paying/mpesa-only';

/** Buying and keeping, on the open place of a listing that has a price. */
export function placeButtons(blocks: Block[]): Block[] | undefined {
  const item = XS.place?.kind === 'item' ? v30Item(XS.place.id) : undefined;
  if (!item?.srvId || !forSale(item)) return undefined;
  const saved = v30IsSaved('item', item.id);
  const markup = html`<div class="pl-b">${
    isCounted(item)
      ? buyCounted(item, 'page')
      : !(isRide(item) || v346IsRest(item)) &&
        html`<button class="btn gold" data-main ${tap('v30Add', item.id)}>🧺 Add to cart</button>`
  }${
    v42Dated(item) &&
    !v346IsKitchen(item) &&
    html`<button class="btn" data-main ${tap('v40Buy', item.id)}>Choose dates</button>`
  }<button class="btn pl-s" aria-label="Save ${item.name}" aria-pressed="${String(saved)}" ${tap('xSave', item.id)}>${IGI.save(saved)}</button></div>${whenLine(item)}${v346IsKitchen(item) && mpesaOnly(item.name)}`;
  // The buttons go right behind the block named media. Without one, findIndex gives -1 and
  // slice(0, 0) is empty, so they come first.
  const at = blocks.findIndex(({ name }) => name === 'media');
  return [...blocks.slice(0, at + 1), { name: 'buy', markup }, ...blocks.slice(at + 1)];
}
