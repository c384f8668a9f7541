import { entryLine, entryThumb, entryTitle } from '../../places/card/entry-card';
import { pictureRow } from '../../places/card/row';
import { V341_N } from '../../places/categories/category-names';
import type { SearchRow } from '../../places/search/types';
import type { FeedEntry } from '../../places/types';
import { type Html, html, label, type Part } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';

/** What the search is made of, with a text and without one. */

export const closing = call('searchLeave');

/** A row that opens by itself, with what stands at its end. */
export const plainRow = (row: SearchRow, icon: Part, end: Part): Html =>
  html`<div class="sr-row"><button class="x-row" ${tap('xqPick', row)}><span class="x-row-i">${icon}</span><span class="x-row-t"><b>${row.n}</b><small>${row.s}</small></span></button>${end}</div>`;

/** What a price is for, or why it cannot be had, stands below it. */
export const priceTag = (price: Part, below: Part): Html =>
  html`<span class="sr-kes"><b>${price}</b><small>${below}</small></span>`;

/** A listing, a business or an area; a search may say more of it than a list does. */
export function entryAsRow(
  entry: FeedEntry,
  key: string,
  index: number,
  said: { name?: string; line?: string; end?: Html },
): Html {
  return pictureRow(call('v343Go', key, index), {
    picture: entryThumb(entry),
    cat: entry.cat ?? (entry.t === 'vendor' ? 'shop' : 'history'),
    name: entryTitle(entry),
    line: entryLine(entry),
    ...said,
  });
}

export const heading = (title: Part, tools?: Part): Html => html`<h3 class="sr-h">${title}${tools}</h3>`;

/** A heading with its rows; without rows it gives nothing. */
export const section = (title: Part, rows: readonly Html[], tools?: Part): Html[] =>
  rows.length ? [heading(title, tools), ...rows] : [];

export const chips = (all: readonly Html[]): Html[] =>
  all.length ? [html`<div class="chip-row wraps">${all}</div>`] : [];

const toCategory = (key: string): Html =>
  html`<button ${tap(closing, call('v341Home', key))}>${label(V341_N[key]!)}</button>`;

/** A way into every category. */
export const goTo = (): Html[] => section(html`Go to`, chips(Object.keys(V341_N).map(toCategory)));

/** Rows over those that are made as they are drawn. */
export function* above(rows: readonly Html[], others: Iterator<Html>): Generator<Html> {
  yield* rows;
  for (let next = others.next(); !next.done; next = others.next()) yield next.value;
}
