import './shop.css';
import { provNow } from '../../places/catalogue/providers';
import { V337_SH } from '../../places/categories/shelves';
import type { CatalogueItem } from '../../places/types';
import { type Html, html, label, type Part } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { call, on, tap, value } from '../../shell/operations-table';
import { $, draw, insert, redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { xRow } from '../../shell/parts/rows';
import { searchField } from '../../shell/parts/search-field';
import { v341H } from '../../shell/parts/section-head';
import { openSheet } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import { type Shelf, shelves, v337Prods, v337Shops } from './products';
import { needChips, products, productsText, shops } from './tiles';

/** The product shop: one sheet with everything that the town's shops sell, shelf by shelf. */

/** What is shown: a shelf, "zandrel", "shops" or everything; or what was searched for. */
const shown = { f: '', q: '', more: false };

/** Kinds of the culture pages and of older links. */
const V337_OLDK: Record<string, string> = {
  Antiques: 'dhow',
  'Dhow models': 'dhow',
  'Zandrel doors & carving': 'wood',
  'Furniture & chests': 'wood',
  'Baskets & mats (vikapu, mikeka)': 'basket',
  'Paintings & art': 'art',
  'Textiles (kikoi, kanga, kofia)': 'kikoi',
  Jewellery: 'jewel',
};

const KEYS = ['zandrel', 'shops', ...V337_SH.map(([key]) => key)];

const nameOf = (key: string): Word => V337_SH.find(([shelf]) => shelf === key)?.[1] ?? 'More';

/** Opens the shop, at a shelf or with a search. */
export function shopZandrel(filter = '', query = ''): void {
  const key = V337_OLDK[filter] ?? filter;
  another = true;
  Object.assign(shown, { f: KEYS.includes(key) ? key : '', q: query });
  openSheet(
    html`${sheetHead(html`Shop Zandrel`, { sub: html`Things made here come first, then everything else in the shops` })}<div id="k7shop">${searchField(
      'Search the shops',
      on('input', 'v337ShopQ', value),
      { value: query },
    )}<div id="szChips"></div><div id="szBody"></div></div>`,
  );
  // Their pictures come with the businesses.
  provNow(v337ShopDraw);
  v337ShopDraw();
  showChosen();
}

/** The chosen shelf may stand far along the row. */
function showChosen(): void {
  const row = document.querySelector<HTMLElement>('.sz-c');
  const chosen = row?.querySelector<HTMLElement>('[aria-pressed="true"]');
  if (row && chosen) row.scrollLeft = chosen.offsetLeft - (row.clientWidth - chosen.offsetWidth) / 2;
}

const SHELVES_FIRST = 6;

const chip = (key: string, name: Part, count: number): Html =>
  html`<button aria-pressed="${String(shown.f === key && !shown.q)}" ${tap('v337ShopF', key)}>${name} <small>${count}</small></button>`;

function chips(full: Shelf[]): Html {
  const all = v337Prods();
  const here = all.filter(({ zandrel }) => zandrel).length;
  const sellers = v337Shops().length;
  const hidden = full.length > SHELVES_FIRST + 1 ? full.slice(SHELVES_FIRST) : [];
  const open = shown.more || hidden.some(([key]) => key === shown.f);
  return html`<div class="sz-c chip-row hscroll" role="group" aria-label="Shelves">${chip('', html`All`, all.length)}${
    here > 0 && chip('zandrel', html`★ Made in Zandrel`, here)
  }${sellers > 0 && chip('shops', html`Shops`, sellers)}${(
    open ? full : full.slice(0, full.length - hidden.length)
  ).map(([key, items]) =>
    chip(key, label(nameOf(key)), items.length),
  )}${!open && hidden.length > 0 && html`<button ${tap('showMoreInShop')}>+ ${hidden.length} more shelves</button>`}</div>`;
}

const OF_EACH = 4;
const MOST_FOUND = 160;

/** So many fill the screen: products of a list, and parts of the first page. */
const first = (): number => (xIsWide() ? 12 : 4);
const PARTS_FIRST = 3;

type Piece = () => Html;

/** What the shop does not show yet, and how many pieces it shows. */
let rest: Piece[] = [];
let standing = 0;
/** Another shelf or search was asked for: nothing of the list that stands is in it. */
let another = true;
let following: ReturnType<typeof setTimeout> | undefined;

/** Begins with what the screen holds; the others follow one after the other. Drawn again, it keeps what stood. */
function inPieces(pieces: Piece[], atOnce: number): Html {
  standing = Math.max(atOnce, standing);
  rest = pieces.slice(standing);
  return html`<div id="szLong">${pieces.slice(0, standing).map(piece => piece())}</div>`;
}

/** A long list as pieces, each as large as the screen. */
function screens<T>(things: readonly T[], side: (some: readonly T[]) => Html): Piece[] {
  const size = first();
  return Array.from(
    { length: Math.ceil(things.length / size) },
    (_, at) => () => side(things.slice(at * size, (at + 1) * size)),
  );
}

/** Goes on with a page that is not whole yet, also after it was left for a product. */
export function followList(): void {
  clearTimeout(following);
  const list = $('szLong');
  if (!list || !rest.length) return;
  following = setTimeout(() => {
    if (!list.isConnected) return;
    insert(list, 'append', rest.shift()!());
    standing++;
    followList();
  }, 40);
}

const section = (title: Word | Html, body: Html, more?: Html | false): Html =>
  html`<section class="sz-x">${v341H(title, more)}${body}</section>`;

const counted = (title: Word, count: number): Html => html`${label(title)} <small>${count}</small>`;

/** A few of a shelf, and the way to all of it. */
const beginning = (key: string, items: CatalogueItem[]): Html =>
  section(
    counted(nameOf(key), items.length),
    products(items.slice(0, OF_EACH)),
    items.length > OF_EACH && html`<button ${tap('v337ShopF', key)}>See all ›</button>`,
  );

function everything(full: Shelf[]): Html {
  const sellers = v337Shops();
  const theirs = (): Html =>
    section(
      counted('Shops', sellers.length),
      shops(sellers.slice(0, OF_EACH)),
      sellers.length > OF_EACH && html`<button ${tap('v337ShopF', 'shops')}>All shops ›</button>`,
    );
  const pieces = full.map(
    ([key, items]) =>
      () =>
        beginning(key, items),
  );
  return html`${needChips()}${inPieces(sellers.length ? [theirs, ...pieces] : pieces, PARTS_FIRST)}`;
}

const madeInZandrel = (full: Shelf[]): Html =>
  html`<p class="sz-n">★ Made, grown or prepared in the Zandrel archipelago, as each seller tells us.</p><div class="x-card sz-own">${xRow('🗺️', 'Our own goods', call('openDuka'), 'Map, jigsaw, T-shirt')}</div>${full.map(
    ([key, items]) => {
      const here = items.filter(({ zandrel }) => zandrel);
      return here.length > 0 && section(nameOf(key), products(here));
    },
  )}`;

/** What reads a search comes with its first letters. */
let search: typeof import('./found') | undefined;

function found(query: string): Html {
  const { things, sellers, note } = search!.inShops(query);
  const count = productsText(things.length);
  const also = sellers.length > 0 && html` · ${sellers.length} [shop|shops]`;
  if (!things.length && !sellers.length)
    return section(
      count,
      html`<p class="mut">Nothing matches. Try one word, such as “basket”, “sunscreen” or “oil”.</p>`,
    );
  return section(
    html`${count}${also}`,
    html`${note}${inPieces(
      [...screens(sellers, shops), ...screens(things.slice(0, MOST_FOUND), products)],
      sellers.length && sellers.length < first() ? 2 : 1,
    )}`,
  );
}

function body(full: Shelf[]): Html {
  const query = shown.q.trim();
  if (query) return found(query);
  if (shown.f === 'shops') return section('Shops in Zandrel', shops(v337Shops()));
  if (shown.f === 'zandrel') return madeInZandrel(full);
  if (!shown.f) return everything(full);
  const items = full.find(([key]) => key === shown.f)?.[1] ?? [];
  return section(counted(nameOf(shown.f), items.length), inPieces(screens(items, products), 1));
}

const nothingYet = (): Html =>
  html`<p class="xt-empty">Zandrel's makers and shops are adding what they make and sell. Do you make or sell something here? <button class="link" ${tap(
    call('closeSheet'),
    call('studioOpen'),
  )}>Open your shop</button></p>`;

/** Draws the open shop again. */
function v337ShopDraw(): void {
  if (!$('k7shop')) return;
  if (shown.q.trim() && !search)
    return void import('./found').then(found => {
      search = found;
      v337ShopDraw();
    });
  const full = shelves();
  redraw($('szChips'), html`<div id="szChips">${full.length > 0 && chips(full)}</div>`);
  // Another list has nothing in common with the one before: to compare them would take longer than to draw it.
  if (another) standing = 0;
  const content = full.length ? body(full) : nothingYet();
  if (another) draw($('szBody'), content);
  else redraw($('szBody'), html`<div id="szBody">${content}</div>`);
  another = false;
  followList();
}

export function v337ShopF(key: string): void {
  another = true;
  Object.assign(shown, { f: key, q: '' });
  v337ShopDraw();
  showChosen();
  const field = $('k7shop')?.querySelector('input');
  if (field) field.value = '';
  $('szChips')?.scrollIntoView({ block: 'start' });
}

export function showMoreInShop(): void {
  shown.more = true;
  v337ShopDraw();
}

const RESTS = 160;
let typing: ReturnType<typeof setTimeout> | undefined;

/** Looks once the fingers rest. */
export function v337ShopQ(text: string): void {
  const same = text.trim() === shown.q.trim();
  shown.q = text;
  if (same) return;
  another = true;
  // What still follows belongs to the search before.
  clearTimeout(following);
  clearTimeout(typing);
  typing = setTimeout(v337ShopDraw, RESTS);
}
