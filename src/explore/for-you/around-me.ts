import './around-me.css';
import { pictureRow } from '../../places/card/row';
import { bought } from '../../places/cart';
import { buying, forSale, v322Sample, v346IsRest } from '../../places/catalogue/buying';
import { DB } from '../../places/catalogue/db';
import { itemBySrv, v30Item } from '../../places/catalogue/find';
import { listingPicture } from '../../places/listing-art/listing-art';
import { myOrders } from '../../places/orders/my-orders';
import { isBought } from '../../places/orders/states';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { XS } from '../../shell/explore/explore-state';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label, nothing } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { call, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { joined } from '../../shell/text/text';
import { k29T } from '../../shell/text/words';
import { withinWalk } from '../../town/walking/on-foot';
import { phoneAt } from '../../town/walking/walk-start';

/** Over the sections of the open explore sheet: what can be reached on foot, and what the person liked before. */

// ---- again ----

const MOST_AGAIN = 6;

/** What the person has paid for, then what this phone once chose; what still lies in the cart comes by itself. */
function known(): CatalogueItem[] {
  const paid = (myOrders() ?? []).filter(isBought).map(({ item }) => itemBySrv(item.id));
  const inCart = new Set(V30.cart.map(({ id }) => id));
  const chosen = bought.get().flatMap(id => (inCart.has(id) ? [] : v30Item(id)));
  return [...new Set([...paid, ...chosen])]
    .filter((item): item is CatalogueItem => item !== undefined && forSale(item))
    .slice(0, MOST_AGAIN);
}

/** Goods go into the cart at once; everything else has a day or a question first. */
const again = (item: CatalogueItem): Html =>
  buying(item) === 'cart' && !v346IsRest(item)
    ? html`<button class="btn gold" aria-label="Buy again: ${item.name}" ${tap('k37Add', item.id, self)}>Buy again</button>`
    : html`<button class="btn gold" aria-label="Book again: ${item.name}" ${tap('k30Open', 'item', item.id)}>Book again</button>`;

const card = (item: CatalogueItem): Html =>
  html`<article data-card><button class="ag-p" ${tap('k30Pop', 'item', item.id)}>${listingPicture(item)}<b>${item.name}</b></button>${again(item)}</article>`;

function k37AgainHTML(): Html {
  const items = known();
  return items.length
    ? html`<h3>${label('Again|bought')}</h3><div class="ag-r hscroll">${items.map(card)}</div>`
    : nothing;
}

// ---- near me ----

const WALK = 10;
const MOST_NEAR = 30;

const nearButton = (): Html =>
  html`<button class="ag-n" ${tap('k37Near')}>${ki('walk')}<b>Near me now</b><small>10-minute walk</small><i aria-hidden="true">›</i></button>`;

/** What lies within a short walk of the phone. */
export function k37Near(): void {
  const here = phoneAt();
  const real = DB.items.filter(item => item.name && !v322Sample(item));
  const near = here ? withinWalk(real, here, WALK).slice(0, MOST_NEAR) : [];
  openSheet(
    html`${sheetHead(html`Near me now`, { sub: html`Within a 10-minute walk` })}${
      near.length
        ? html`<div class="x-card">${near.map(({ one, minutes }) =>
            pictureRow([call('closeSheet'), call('k30Pop', 'item', one.id)], {
              picture: listingPicture(one),
              cat: one.cat,
              name: one.name,
              line: joined(k29T('{1} min', minutes), one.area),
            }),
          )}</div>`
        : empty(html`Nothing listed this close yet.`, false)
    }`,
  );
}

// ---- both ----

let shown = '';

/** Draws them anew where something has changed, but moves nothing from under a finger. */
export function k37Ensure(): void {
  const place = $('k37me');
  if (!place) return;
  const inUse = place.childElementCount > 0 && (xIsWide() || XS.state !== 'peek');
  const markup = html`${phoneAt() && nearButton()}${k37AgainHTML()}`;
  if (markup.text === shown || inUse) return;
  shown = markup.text;
  draw(place, markup);
}
