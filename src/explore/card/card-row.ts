import './card-row.css';
import type { FeedEntry } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import { onDesk } from '../../shell/motion';
import { insert } from '../../shell/page';
import { V45 } from '../state';
import { v45Card } from './cards';

/** A row of cards that scrolls sideways: few at first, more before its end comes in sight. */

/** On a desk they stand in a grid of all that is shown. */
const atFirst = (): number => (onDesk() ? 8 : 4);
const MORE = 8;
/** More come when the end of the row is as near as that, px. */
const NEAR = 1200;

const cardsOf = (name: string, category: string, from: number, to?: number): Html[] =>
  V45.rows[name]!.slice(from, to).map((entry, at) => v45Card(entry, entry.ck ?? category, name, from + at));

/**
 * A row under the name by which its films play; `first` are cards of another kind that begin it, `end` is a last card
 * that leads on, `whole` makes it a grid of all.
 */
export function cardRow(
  name: string,
  category: string,
  entries: FeedEntry[],
  { first, end, whole }: { first?: Html[]; end?: Html | false; whole?: boolean } = {},
): Html {
  V45.rows[name] = entries;
  const more = !whole && entries.length > atFirst();
  return html`<div class="${whole ? 'v39-grid' : 'v39-row xs-row hscroll'}" data-row="${name}" data-k="${category}" ${more && html`data-more`}>${first}${cardsOf(
    name,
    category,
    0,
    more ? atFirst() : undefined,
  )}${end}</div>`;
}

/** Whoever scrolls a row within this element gets its next cards. */
export const fillRows = (within: HTMLElement): void =>
  within.addEventListener('scroll', fillScrolled, { capture: true, passive: true });

function fillScrolled({ target: row }: Event): void {
  if (!(row instanceof HTMLElement) || row.dataset.more === undefined) return;
  if (row.scrollWidth - row.scrollLeft - row.clientWidth > NEAR) return;
  const { row: name, k: category } = row.dataset as { row: string; k: string };
  const last = row.querySelector(':scope > .k35end');
  const from = row.querySelectorAll(':scope > [data-card]').length;
  const to = from + MORE;
  if (to >= V45.rows[name]!.length) delete row.dataset.more;
  const cards = html`${cardsOf(name, category, from, to)}`;
  if (last) insert(last, 'before', cards);
  else insert(row, 'append', cards);
}
