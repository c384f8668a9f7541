import './tab.css';
import { askKitchen } from '../../places/card/ask-kitchen';
import { ki } from '../../shell/icons/icons';
import { emblem, type Html, html, label } from '../../shell/markup';
import { call, on, run, tap, value } from '../../shell/operations-table';
import { $, draw, redraw } from '../../shell/page';
import { drawnOf, goesOn, rowOf } from '../../shell/parts/long-list';
import { searchField } from '../../shell/parts/search-field';
import { S } from '../../shell/state';
import type { Word } from '../../words';
import { lsItems, tellMissed } from './items';
import { listingRow } from './row';
import { G, NO_FILTERS } from './state';

/** Every listing of the town as one plain list. */

const LS_CATS: [key: string, emoji: string, name: Word][] = [
  ['all', '✨', 'All'],
  ['stay', '🏠', 'Stays'],
  ['food', '🍛', 'Food'],
  ['experience', '⛵', 'Experiences'],
  ['shop', '🛍', 'Shop'],
  ['transport', '🚤', 'Boats'],
  ['service', '🛠', 'Services'],
  ['event', '🎉', 'Events'],
  ['history', '🏛', 'Sights'],
];

/** More than so many nobody looks through. */
const MOST = 200;

/** How many filters are on. */
const lsFilterCount = (): number =>
  [G.area, G.min, G.max, G.halal, G.rate, G.sort !== 'best'].filter(Boolean).length;

function bar(): Html {
  const on = lsFilterCount();
  return html`<div id="lsBar" class="chip-row hscroll k22m"><button class="ls-f" aria-pressed="${String(on > 0)}" ${tap('lsFilters')}>${ki('filter')}Filters${
    on > 0 && ` (${on})`
  }</button>${LS_CATS.map(
    ([key, emoji, name]) =>
      html`<button aria-pressed="${String(key === G.cat)}" ${tap('lsCat', key)}>${emblem(emoji)} ${label(name)}</button>`,
  )}</div>`;
}

function count(length: number): Html {
  const places = html`${length} [place|places]`;
  const q = G.q.trim();
  return q ? html`${places} for “${q}”` : places;
}

const none = (): Html =>
  html`<div class="xt-empty"><p>Nothing matches.</p><button class="btn" ${tap('lsFind', '')}>Clear filters</button> <button class="btn" ${tap(
    'xYavo',
    G.q,
  )}>Ask Yavo</button></div>`;

/** How many were found, and for what. */
let many = 0;
let asked = '';

/** What was found; `anew` begins the list at its top, else as much of it stays as somebody has looked through. */
function found(anew: boolean): Html {
  const items = lsItems();
  many = items.length;
  const rows = items.slice(0, MOST).map(item => rowOf(item.id, () => listingRow(item)));
  const now = JSON.stringify(G);
  const isAnother = anew || asked !== now;
  asked = now;
  return html`<div id="lsFound"><p class="ls-n"><span role="status">${count(items.length)}</span><button class="link" ${tap(
    'openShelaDirectory',
  )}>📖 Shela directory</button></p>${askKitchen(G.q, items)}${rows.length ? drawnOf('lsList', rows, isAnother) : none()}</div>`;
}

/** Draws the tab, or what has changed in it. */
export function renderGundua(anew = false): void {
  const body = $('gunduaBody');
  const field = body?.querySelector<HTMLInputElement>('input');
  const search = (): Html =>
    searchField('Search stays, food, boats, crafts…', on('input', 'lsTyped', value), { value: G.q });
  if (!field || (field.value !== G.q && field !== document.activeElement) || S.lang !== body!.dataset.lang) {
    draw(body, html`${search()}${bar()}${found(true)}`);
    body!.dataset.lang = S.lang;
  } else {
    redraw($('lsBar'), bar());
    redraw($('lsFound'), found(anew));
  }
  goesOn('lsList', $('v-gundua'));
}

export const listingsAnew = (): void => renderGundua(true);

export function lsCat(cat: string): void {
  G.cat = cat;
  listingsAnew();
}

/** Whoever types on would see each list for a moment only, ms. */
const PAUSE = 220;
let later: ReturnType<typeof setTimeout> | undefined;

function lsLater(): void {
  clearTimeout(later);
  later = setTimeout(() => {
    listingsAnew();
    tellMissed(many);
  }, PAUSE);
}

export function lsTyped(text: string): void {
  G.q = text;
  lsLater();
}

// ---- ways to the tab ----

/** Opens the tab at a category. */
export function lsOpen(cat: string): void {
  G.cat = LS_CATS.some(([key]) => key === cat) ? cat : 'all';
  run(call('go', 'gundua'));
}

/** Looks for a text among all listings. */
export function lsFind(q: string): void {
  Object.assign(G, NO_FILTERS, { cat: 'all', q });
  run(call('go', 'gundua'));
}
