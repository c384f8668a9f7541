/*
 * Draws the comparison page for listings picked in the search. The picked ids are turned into
 * catalogue items, and each entry of ROWS makes one table row by calling its cell function for
 * each item. All is drawn in one go, without waiting for anything. The button at the foot empties
 * the choice and runs the search results again.
 */
import { unitText } from '../../places/catalogue/buying';
import { itemBySrv } from '../../places/catalogue/find';
import { compare, compareClear } from '../../places/catalogue/phone-lists';
import { listingPicture } from '../../places/listing-art/listing-art';
import type { CatalogueItem } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { type CompareRow, compared, compareTable } from '../../shell/parts/compare-table';
import { empty, nightsText } from '../../shell/parts/parts';
import { money0, tenths } from '../../shell/text/text';
import { v30View } from '../../shell/views/view-head';
import { cancelsFree, ruleOf } from '../offers/rules';
import { chosenNights, totalOf } from '../search/list';
import { ENOUGH } from '../search/result-card';

/** What the search compares, side by side: up to three listings. */

function price(item: CatalogueItem): Html {
  // A total of 0 means there is no price to show. With nights chosen, the small text says how many
  // the total covers; without them it names the unit, if the listing has one.
  const nights = chosenNights();
  const total = totalOf(item);
  if (!total) return html`Ask for a price`;
  return html`${money0(total)}<small>${nights ? nightsText(nights) : item.unit && unitText(item.unit)}</small>`;
}

/** Out of ten, as guests know it from other places. */
const score = ({ rating = 0, nReviews = 0 }: CatalogueItem): Html =>
  rating > 0 && nReviews >= ENOUGH ? html`${tenths(rating * 2)} · ${html`${nReviews} reviews`}` : html`New`;

/**
 * The cells are handed straight to items.map, which also passes an index: a cell that gained a
 * second parameter would receive that number.
 */
const ROWS: [CompareRow[0], (item: CatalogueItem) => Html][] = [
  ['Price', price],
  ['Score', score],
  ['Where', ({ area }) => html`${area}`],
  ['Business', ({ shop }) => html`${shop?.name ?? '—'}`],
  ['Confirms', ({ bookType }) => (bookType === 'instant' ? html`Straight away` : html`The host confirms`)],
  ['Cancel|rule', item => (cancelsFree(item) ? html`Free (see the rule)` : html`${ruleOf(item) || '—'}`)],
  ['Halal', ({ halal }) => html`${halal ? '✓' : '—'}`],
];

/** Opens the table of what was chosen to be compared. */
export function v44Compare(): void {
  // An id whose listing is no longer found drops out here, so the columns may be fewer than what
  // was picked, or none.
  const items = compare().flatMap(id => itemBySrv(Number(id)) ?? []);
  draw(
    v30View('k44cmp', 'Compare'),
    html`${
      items.length
        ? compareTable(
            items.map(item => compared(listingPicture(item), item.name)),
            ROWS.map(([name, cell]) => [name, items.map(cell)]),
            items.map(({ id }) => html`<button class="btn" ${tap('v42Open', id)}>Choose</button>`),
          )
        : empty(html`What you compared is not offered any more.`, false)
    }<button class="btn plain wide" ${tap('compareBack')}>Clear and go back</button>`,
  );
}

/** Forgets what was compared and shows the results again. */
export function compareBack(): void {
  // The choice is emptied before the results are drawn, not after.
  compareClear();
  run(call('v42Results'));
}
