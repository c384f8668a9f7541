import { smallPhoto } from '../../shell/storage/light-copies';
import './shelves.css';
import { entryAmount, entryTitle } from '../../places/card/entry-card';
import { isHidden } from '../../places/card/social';
import { v39Is } from '../../places/categories/belongs';
import { V43_SUBS, v43Name, v43Sub } from '../../places/categories/sub-groups';
import { feedNow } from '../../places/feed/feed';
import type { FeedEntry } from '../../places/types';
import { type Html, html, label } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { redraw } from '../../shell/page';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, shownPart } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { V45 } from '../state';

/** The whole shop at a glance: its shelves on the left, what stands on one of them on the right. */

interface Shelf {
  key: string;
  entries: FeedEntry[];
}

/** Those that hold something, in the order of their table; a business stands there with each of its things. */
function filledShelves(): Shelf[] {
  const all = feedNow()
    .filter(entry => v39Is(entry, 'shop') && !isHidden(entry))
    .map(entry => ({ ...entry, sk: v43Sub(entry, 'shop') }));
  return V43_SUBS.shop!.map(([key]) => ({ key, entries: all.filter(({ sk }) => sk === key) })).filter(
    ({ entries }) => entries.length > 0,
  );
}

const picture = (photo?: string): Html =>
  html`<span class="k27pic">${
    photo && html`<img src="${smallPhoto(photo)}" alt="" loading="lazy" decoding="async" data-lost="remove">`
  }</span>`;

const railButton = ({ key, entries }: Shelf, chosen: boolean): Html =>
  html`<button aria-pressed="${String(chosen)}" ${tap('k27Shelves', key)}>${picture(
    entries.find(({ imgs }) => imgs.length)?.imgs[0],
  )}${label(v43Name('shop', key))}</button>`;

const tile = (entry: FeedEntry, at: number): Html =>
  html`<button ${tap(call('closeSheet'), call('v45Play', ROW, at))}>${picture(entry.imgs[0])}<b>${entryTitle(
    entry,
  )}</b><span>${entryAmount(entry)}</span></button>`;

/** The list that plays from here. */
const ROW = 'k27sh';
const MOST = 18;

/** Opens the shelves at one of them, or at the first that holds something. */
export function k27Shelves(key = ''): void {
  const shelves = filledShelves();
  const chosen = shelves.find(shelf => shelf.key === key) ?? shelves[0];
  if (!chosen) return toast(html`The shelves are empty for now`);
  V45.rows[ROW] = chosen.entries;
  const all = tap(call('closeSheet'), call('v341Home', 'shop', chosen.key));
  const markup = html`<div id="k27sh"><nav aria-label="All shelves">${shelves.map(shelf =>
    railButton(shelf, shelf === chosen),
  )}</nav><section><header><h3>${label(v43Name('shop', chosen.key))}</h3><button class="link" ${all}>See all ${
    chosen.entries.length
  }</button></header><div>${chosen.entries.slice(0, MOST).map(tile)}</div></section></div>`;
  const open = shownPart('k27sh');
  if (!open) return openSheet(html`${sheetHead(html`Shop Zandrel shelves`)}${markup}`);
  // The rail stays as it was scrolled.
  redraw(open, markup);
  open.querySelector('section')!.scrollTop = 0;
}
