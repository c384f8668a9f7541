/*
 * Turns the remembered ids into a row of tiles, each of which closes the open sheet before it
 * opens its listing.
 */
import { itemBySrv } from '../../places/catalogue/find';
import { recent } from '../../places/catalogue/phone-lists';
import { sumLine } from '../../places/prices/first-sum';
import { type Html, html } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { tile } from '../shop/tiles';

/** What was looked into last; a single thing makes no row. */

const MOST = 10;

export function seenLately(): Html | false {
  // An id without a listing drops out here, so two remembered ids with one listing left make no
  // row.
  const items = recent().flatMap(({ id }) => itemBySrv(id) ?? []);
  return (
    items.length > 1 &&
    html`<section><h3>Recently viewed</h3><div class="pr-row hscroll">${items
      .slice(0, MOST)
      .map(item =>
        tile(
          item,
          [call('closeSheet'), call('v42Open', item.id)],
          item.price > 0 && html`<span class="sz-m">${sumLine(item, true)}</span>`,
        ),
      )}</div></section>`
  );
}
