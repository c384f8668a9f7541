/*
 * Finds listings by name and tags them in the post being written. k30TagFind draws matches during
 * typing, k30TagAdd takes one over, and k30TagDraw shows the chosen ones. K30.tags is the draft's
 * own array once k30Compose has run, so it has to be changed in place; a new array would not reach
 * the draft.
 */
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { ki } from '../../shell/icons/icons';
import { type Html, html, join, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { K30 } from '../state';
import { keepDrafts } from './draft';

/** Naming places and businesses in a new post. */

const MOST = 5;
const SHOWN = 6;

/** Looks for listings while their name is typed. */
export function k30TagFind(): void {
  const text = $<HTMLInputElement>('k30tq')?.value.trim().toLowerCase() ?? '';
  // A single letter clears the results; two letters, such as "re", start a search.
  const searches = text.length > 1;
  draw($('k30tr'), searches ? results(text) : nothing);
  if (searches) document.querySelector('.k30tq')?.scrollIntoView();
}

function results(text: string): Html {
  // Listings without a srvId are passed over, since that id is what a tag holds. The shop's name
  // is searched as well, so it finds the shop's listings.
  const found = DB.items
    .filter(({ srvId, name, shop }) => srvId && `${name} ${shop?.name ?? ''}`.toLowerCase().includes(text))
    .slice(0, SHOWN);
  if (!found.length) return html`<p class="mut">Nothing with that name</p>`;
  return join(
    found.map(
      ({ srvId, name, shop, area }) =>
        html`<button ${tap('k30TagAdd', srvId!)}><b>${name}</b> <small>${shop?.name || area}</small></button>`,
    ),
  );
}

export function k30TagAdd(id: number): void {
  // A repeated or sixth tag is ignored; the search field is emptied all the same.
  if (!K30.tags.includes(id) && K30.tags.length < MOST) K30.tags.push(id);
  const field = $<HTMLInputElement>('k30tq');
  if (field) field.value = '';
  k30TagFind();
  k30TagDraw();
}

export function dropPostTag(id: number): void {
  K30.tags.splice(K30.tags.indexOf(id), 1);
  k30TagDraw();
}

/** Draws the chosen ones. */
export function k30TagDraw(): void {
  draw(
    $('k30tgl'),
    join(
      K30.tags.map(
        id =>
          html`<span>${ki('pin')}<b>${v30Item(id)?.name ?? `#${id}`}</b><button aria-label="Remove" ${tap('dropPostTag', id)}>✕</button></span>`,
      ),
    ),
  );
  // Adding and dropping both end in this function, so the change is stored here.
  keepDrafts();
}
