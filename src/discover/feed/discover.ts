import { listingPicture } from '../../places/listing-art/listing-art';
import { k27TopBtn } from '../../shell/parts/back-to-top';
import { searchField } from '../../shell/parts/search-field';
import './discover.css';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { V341_N } from '../../places/categories/category-names';
import { V39_T } from '../../places/categories/category-tabs';
import { itemEntry } from '../../places/feed/feed';
import { qzfOn, v331Pass } from '../../places/feed/filter';
import { V30_TAGS } from '../../places/feed/tags';
import { sumLine } from '../../places/prices/first-sum';
import { V30 } from '../../places/state';
import type { CatalogueItem, FeedEntry } from '../../places/types';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { type Html, html, join, label } from '../../shell/markup';
import { call, on, run, tap, value } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { S } from '../../shell/state';
import { enter } from '../../shell/views/tab-keys';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import { V40 } from '../state';
import { ofCategory, ofTab, visibleFeed } from './feed-screen';
import { v30Grid } from './grid';
import { isOfWeek, v36Seen } from './news';

/** Discover: everything of the town in one place, to look through without knowing what one wants. */

/** A named piece of the screen; features put theirs between the others. */
interface DiscoverBlock {
  name: string;
  markup: Html;
}

const SEEN_AFTER = 3500;
let seeing: ReturnType<typeof setTimeout> | undefined;

/** Opens Discover; with a tag, at that. */
export function v30Discover(tag?: string): void {
  if (tag) Object.assign(V30, { tag });
  if (tag) V40.dtab = 'all';
  const from = S.tab;
  const body = v30View('discover', 'Discover');
  k27TopBtn($('v-discover'));
  showRooms();
  if (from === 'discover' || !asLeft()) drawScreen(body);
  clearTimeout(seeing);
  seeing = setTimeout(() => {
    if (S.tab === 'discover') v36Seen('discover');
  }, SEEN_AFTER);
}

function drawScreen(body: HTMLElement): void {
  if (drawn.choice) $('v-discover')!.scrollTop = 0;
  draw(body, withBar(discoverBlocks()));
  setTimeout(() => redraw(true));
}

let rooms = false;

/** The rooms of a house are in the feed only while something is looked for: it is then put together anew. */
function showRooms(): void {
  const wanted = V30.tag !== 'all' || V30.q.trim().length > 2;
  if (wanted !== rooms) V30.feed = null;
  rooms = wanted;
}

/** What stands over the grid, from top to bottom. */
export const discoverBlocks = hookPoint(
  'discoverBlocks',
  (): DiscoverBlock[] => [
    {
      name: 'tabs',
      markup: html`<div class="dv-tabs icon-tabs hscroll" id="v40Tabs" role="tablist" aria-label="Categories"></div>`,
    },
    { name: 'search', markup: find() },
    {
      name: 'reels',
      markup: html`<button class="btn" ${tap('v31ReelsTab')}>${ki('reel')}Reels</button>`,
    },
    { name: 'tags', markup: html`<div class="chip-row hscroll k22m" id="v30Tags" hidden></div>` },
    { name: 'week', markup: html`<div id="v36Wk">${v36Week()}</div>` },
    { name: 'grid', markup: html`<div id="v30G"></div>` },
  ],
  ['filter button', 'left off', 'stories'],
);

/** These stand side by side, in the place of the first of them. */
const BAR = new Set(['search', 'filter', 'reels']);

function withBar(blocks: DiscoverBlock[]): Html {
  const bar = blocks.filter(({ name }) => BAR.has(name));
  return join(
    blocks.map(block => {
      if (block === bar[0]) return html`<div class="dv-bar">${bar.map(({ markup }) => markup)}</div>`;
      return !bar.includes(block) && block.markup;
    }),
  );
}

const find = (): Html =>
  searchField('Search', on('input', 'typeFeedWords', value), { id: 'v30Q', value: V30.q });

/** Draws what fits the choice. The tabs count what there is: they follow when that has changed. */
export function redraw(countAnew = !sameThings()): void {
  if (countAnew) draw($('v40Tabs'), tabs());
  drawn = { from: visibleFeed(), choice: choice() };
  void v30Grid();
  paintTags();
  $('discoverBody')!.classList.toggle('finds', V30.q.trim() !== '');
}

// ---- categories ----

const tab = (key: string, icon: Html, name: Word, count: number): Html =>
  html`<button role="tab" data-k="${key}" aria-selected="${String(key === V40.dtab)}" ${tap('v40DTab', key)}>${icon}<span>${label(name)}${
    count > 0 && html`<i>${count}</i>`
  }</span></button>`;

function tabs(): Html {
  return html`${tab('all', ki('spark'), 'All', 0)}${V39_T.map(({ k, ic }) => tab(k, ki(ic), V341_N[k]!, ofCategory(k).length))}`;
}

/** Shows one category alone. */
export function v40DTab(key: string): void {
  V40.dtab = key;
  V30.tag = 'all';
  for (const button of $('v40Tabs')?.children ?? []) {
    const chosen = (button as HTMLElement).dataset.k === key;
    button.setAttribute('aria-selected', String(chosen));
    if (chosen) button.scrollIntoView({ block: 'nearest', inline: 'center' });
  }
  draw($('v36Wk'), html`${v36Week()}`);
  redraw();
  $('v-discover')!.scrollTop = 0;
  enter($('v30G'));
}

// ---- tags: only those that split what is shown ----

function usefulTags(): typeof V30_TAGS {
  if (V40.dtab === 'all' && V30.tag === 'all') return [];
  const entries = ofTab(visibleFeed());
  const many = new Map<string, number>();
  for (const { tags } of entries) for (const tag of tags) many.set(tag, (many.get(tag) ?? 0) + 1);
  return V30_TAGS.filter(([tag]) => {
    const count = many.get(tag) ?? 0;
    return tag === 'all' || tag === V30.tag || (count > 0 && count < entries.length);
  });
}

function paintTags(): void {
  const row = $('v30Tags');
  const useful = usefulTags();
  if (!row) return;
  row.hidden = useful.length < 2;
  draw(
    row,
    join(
      useful.map(
        ([tag, name]) =>
          html`<button aria-pressed="${String(tag === V30.tag)}" ${tap('chooseFeedTag', tag)}>${label(name)}</button>`,
      ),
    ),
  );
}

export function chooseFeedTag(tag: string): void {
  V30.tag = tag;
  redraw();
}

// ---- new this week ----

const MOST_NEW = 12;

const newCard = (item: CatalogueItem): Html =>
  html`<button data-card ${tap(call('xPlace', 'item', item.id))}>${listingPicture(item)}<b>${item.name}</b><small>${
    item.price ? sumLine(item, true) : item.area
  }</small></button>`;

/** Plays what is new. */
export function playNew(): void {
  // A card that stands for several boats would ask which of them first.
  const fresh = visibleFeed().filter(
    ({ nw, t, id, expN }) => !expN && (nw || (t === 'item' && isOfWeek(v30Item(id)))),
  );
  run(call('v30Reels', fresh, 0));
}

/** The strip of the week's new listings; one alone makes none. */
function v36Week(): Html | false {
  const fresh = DB.items
    .filter(item => isOfWeek(item) && (!qzfOn() || v331Pass(itemEntry(item), item)))
    .slice(0, MOST_NEW);
  return (
    fresh.length > 1 &&
    html`<section class="dv-week"><h3 class="dg-h"><button ${tap('playNew')}>${ki('spark')}New this week</button></h3><div class="hscroll">${fresh.map(newCard)}</div></section>`
  );
}

const choice = (): string => JSON.stringify([V40.dtab, V30.tag, V30.q]);

/** What the screen shows, and what was chosen then. */
let drawn = { from: [] as FeedEntry[], choice: '' };

function sameThings(): boolean {
  const entries = visibleFeed();
  const all = new Set([...drawn.from, ...entries].map(({ t, id }) => `${t}:${id}`));
  return all.size === entries.length && all.size === drawn.from.length;
}

/** Who was reading further down and comes back finds the screen as it was. */
const asLeft = (): boolean => drawn.choice === choice() && $('v-discover')!.scrollTop > 0 && sameThings();

const PAUSE = 120;
let freshening: ReturnType<typeof setTimeout> | undefined;

/**
 * The feed has changed: the screen follows, unless somebody is reading further down. Another order of the same things
 * waits until it is opened again, so that nothing moves under a finger.
 */
export function discoverFresh(): void {
  clearTimeout(freshening);
  freshening = setTimeout(freshen, PAUSE);
}

function freshen(): void {
  if (S.tab !== 'discover' || $('v-discover')!.scrollTop > 0 || sameThings()) return;
  // A strip that comes only now would push everything down.
  const week = $('v36Wk');
  if (week?.childElementCount) draw(week, html`${v36Week()}`);
  redraw();
}
