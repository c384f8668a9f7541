import './list.css';
import { qzfOn } from '../../places/feed/filter';
import { nothingFits } from '../../places/feed/nothing-fits';
import { whenNear } from '../../shell/ahead';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html, label } from '../../shell/markup';
import { xIsWide } from '../../shell/motion';
import { on, tap, value } from '../../shell/operations-table';
import { $, draw, insert, redraw } from '../../shell/page';
import { drawnOf, goesOn, type Row } from '../../shell/parts/long-list';
import { searchField } from '../../shell/parts/search-field';
import { money, money0 } from '../../shell/text/money';
import { wordsNow } from '../../shell/text/words';
import { k22Centre } from '../../shell/touch/chip-rows';
import { xOrigin } from '../../town/streets/distance';
import { K29_AM, K29_BUD, K29_NAME, K29_ORDER } from './choices';
import { k29Cards, sightRows } from './rows';
import { K29 } from './state';

/** The list of a category in the explore sheet; at its end the next category follows. */

/** What scrolls: beside the map the whole panel, else its body. */
const scroller = (): HTMLElement | null => $(xIsWide() ? 'xs' : 'xsBody');

/** The list stays as it was left while a place is looked at. */
let kept: { element: HTMLElement; of: string } | undefined;

/** Its category, and those that have followed it. */
let shown: string[] = [];

/** What would make another list of it. */
const now = (): string => JSON.stringify([XS.cat, wordsNow(), money(1000), K29.q, K29.am, K29.max]);

/** Puts the list into the sheet, as it was left or anew. */
export function drawList(): void {
  const place = $('xList');
  if (!place || !XS.cat) return;
  if (kept?.of === now()) {
    if (kept.element.parentElement !== place) {
      place.replaceChildren(kept.element);
      toChosenChip();
    }
    return k29Draw();
  }
  shown = [XS.cat];
  K29.from = xOrigin();
  draw(place, html`<div id="xl">${filterBar(XS.cat)}${found(true)}</div>`);
  kept = { element: $('xl')!, of: now() };
  watch();
}

// ---- over the list ----

const chip = (chosen: boolean, text: Html, action: Html): Html =>
  html`<button aria-pressed="${String(chosen)}" ${action}>${text}</button>`;

const chips = (): Html =>
  html`<div id="xlChips" class="chip-row hscroll k22m"><p class="xl-l">What do you want?</p>${K29_AM.map(
    ([key, name]) => {
      const chosen = K29.am.includes(key);
      return chip(chosen, html`${chosen && '✓ '}${label(name)}`, tap('k29Am', key));
    },
  )}<p class="xl-l">Budget per night</p>${K29_BUD.map(most =>
    chip(most === K29.max, most ? html`Up to ${money0(most)}` : html`Any price`, tap('k29Bud', most)),
  )}</div>`;

/** A row that was taken out of the page and put back begins at its start again. */
function toChosenChip(): void {
  const chip = narrowed('stay') && document.querySelector('#xlChips [aria-pressed="true"]');
  if (chip) k22Centre(chip.parentElement!, chip, true);
}

const filterBar = (cat: string): Html =>
  html`${searchField(cat === 'stay' ? 'Search stays by name' : 'Search by name', on('input', 'k29Q', value), {
    value: K29.q,
  })}${cat === 'stay' && chips()}`;

// ---- the list ----

const narrowed = (cat: string): boolean =>
  K29.q.trim() !== '' || (cat === 'stay' && (K29.am.length > 0 || K29.max > 0));

function count(cat: string, length: number): Html {
  return html`<p class="ls-n"><span role="status">${html`${length} [place|places]`}${
    cat === 'stay' && K29.max > 0 && html` · places with no price listed are left out while a budget is set`
  }</span>${narrowed(cat) && html`<button class="link" ${tap('k29Clear')}>Clear</button>`}</p>`;
}

function none(cat: string): Html {
  if (qzfOn()) return html`<div class="xt-empty">${nothingFits()}</div>`;
  return html`<div class="xt-empty"><p>Nothing matches yet.</p>${
    narrowed(cat) && html`<button class="btn" ${tap('k29Clear')}>Clear the search</button>`
  } <button class="btn" ${tap('xYavo', K29.q)}>Ask Yavo</button></div>`;
}

const sights = (): Html =>
  html`<h3>Sights & heritage</h3><div class="xl-c">${sightRows(false).map(row => row())}</div>`;

/** The cards of a category. */
const cardsOf = (cat: string, rows: Row[], anew: boolean): Html =>
  html`${drawnOf(`xl-${cat}`, rows, anew, { look: 'xl-c' })}${cat === 'experience' && !K29.q.trim() && sights()}`;

/** A category that has followed. */
const following = (cat: string): Html =>
  html`<section><h3 class="xl-h">${label(K29_NAME[cat]!)}<button class="link" ${tap('xCat', cat)}>See all ›</button></h3>${cardsOf(
    cat,
    k29Cards(cat, false),
    false,
  )}</section>`;

function found(anew: boolean): Html {
  const [cat = '', ...others] = shown;
  const rows = k29Cards(cat, true, k29Draw);
  return html`<div id="xlFound">${count(cat, rows.length)}${
    rows.length ? cardsOf(cat, rows, anew) : none(cat)
  }<button class="btn wide" ${tap('lsOpen', cat)}>Filters, prices & every listing ›</button>${others.map(following)}${end()}</div>`;
}

/** Draws the list again: from its beginning, or as far as somebody has looked. */
function k29Draw(anew = false): void {
  if (!kept || XS.mode !== 'list' || !$('xlFound')) return;
  if (anew) shown = shown.slice(0, 1);
  redraw($('xlFound'), found(anew));
  kept.of = now();
  watch();
}

// ---- what is chosen ----

const MOST_LETTERS = 60;
/** Whoever types on would see each list for a moment only, ms. */
const PAUSE = 220;
let later: ReturnType<typeof setTimeout> | undefined;

export function k29Q(text: string): void {
  K29.q = text.slice(0, MOST_LETTERS);
  clearTimeout(later);
  later = setTimeout(() => k29Draw(true), PAUSE);
}

function chosen(): void {
  redraw($('xlChips'), chips());
  k29Draw(true);
}

export function k29Am(key: string): void {
  K29.am = K29.am.includes(key) ? K29.am.filter(one => one !== key) : [...K29.am, key];
  chosen();
}

export function k29Bud(most: number): void {
  K29.max = most;
  chosen();
}

export function k29Clear(): void {
  Object.assign(K29, { q: '', am: [], max: 0 });
  const field = $('xl')?.querySelector('input');
  if (field) field.value = '';
  chosen();
}

// ---- on to the next category ----

/** The next category that has not been shown; after the last one the first follows. */
export function k29Next(cat: string, shown: readonly string[]): string | undefined {
  const at = K29_ORDER.indexOf(cat) + 1;
  return [...K29_ORDER.slice(at), ...K29_ORDER.slice(0, at)].find(next => !shown.includes(next));
}

function end(): Html {
  const next = k29Next(shown.at(-1)!, shown);
  return next
    ? html`<div id="xlEnd"><button class="btn wide" ${tap('k29More')}>Keep going: <b>${label(K29_NAME[next]!)}</b></button></div>`
    : html`<div id="xlEnd"><p class="mut">That is everything for now.</p><button class="btn wide" ${tap('xListBack')}>Back to the map</button></div>`;
}

/** The next category comes when the end is so near, px. */
const NEAR = 240;
let nearEnd: IntersectionObserver | undefined;

/** The cards go on, and after them the categories. */
function watch(): void {
  for (const cat of shown) goesOn(`xl-${cat}`, scroller());
  nearEnd?.disconnect();
  nearEnd = whenNear(scroller(), NEAR, k29More);
  nearEnd.observe($('xlEnd')!);
}

/** The next category in place of the button that leads to it. */
export function k29More(): void {
  const next = k29Next(shown.at(-1)!, shown);
  const place = $('xlEnd');
  if (!next || !place) return;
  shown.push(next);
  insert(place, 'before', following(next));
  redraw(place, end());
  watch();
}
