/*
 * Shows a collection from the list already held in K27, without asking the server, and leads from
 * its tiles to the listings. Items carry server ids, so each is looked up in the catalogue by that
 * id, once for its price line and again when it is tapped.
 */
import '../card/card-row.css';
import { itemBySrv } from '../../places/catalogue/find';
import { sumLine } from '../../places/prices/first-sum';
import { dotted, type Html, html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { toast } from '../../shell/toast';
import { tile } from '../card/tile';
import type { CollectionItem } from '../types';
import { K27, k27Pic } from './load';

/** One collection with its listings. */

function item(one: CollectionItem): Html {
  const photo = k27Pic(one);
  const listing = itemBySrv(one.id);
  // An item without a price, or with 0, shows its area alone; one missing from the catalogue shows
  // its own stored price.
  return tile(call('colItem', one.id), {
    picture: photo && html`<img src="${photo}" alt="" loading="lazy" decoding="async" data-lost="remove">`,
    title: one.title,
    line: dotted(!!one.price && (listing ? sumLine(listing, true) : money(one.price)), one.area),
  });
}

export function k27ColOpen(id: number): void {
  const known = K27.col.find(one => one.id === id);
  if (!known) return;
  const { title, note, items } = known;
  openSheet(html`${sheetHead(title, { sub: note })}<div class="v39-grid">${items.map(item)}</div>`);
}

/** Opens a listing of a collection. */
export function colItem(id: number): void {
  const listing = itemBySrv(id);
  if (!listing) return toast(html`This one is not open right now`);
  closeSheet();
  // The page wants the catalogue's own id, not the server id that came in.
  run(call('xPlace', 'item', listing.id));
}
