import { around } from '../../map/moving/home';
import { animateVB } from '../../map/moving/transitions';
import { metres } from '../../map/units';
import { vb } from '../../map/view';
import { businessTap } from '../../places/card/card-taps';
import { entryLine, entryTitle } from '../../places/card/entry-card';
import { atTable, forSale } from '../../places/catalogue/buying';
import { v30Item } from '../../places/catalogue/find';
import { EMO } from '../../places/catalogue/tables';
import type { FoundPlace, SearchRow } from '../../places/search/types';
import type { FeedEntry } from '../../places/types';
import { kept, newFirst } from '../../server/account/kept';
import { closeOverlay } from '../../shell/back/overlays';
import { xsSnap } from '../../shell/explore/explore-sheet';
import { provider } from '../../shell/hooks';
import { emblem, html } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { goOn, goOnFromHere } from '../../shell/views/go-on';
import { go } from '../../shell/views/views';

/** What a tap on a result does, and what was picked before. */

const KEPT = 6;
const recent = kept<SearchRow[]>(
  'qz-recent',
  [],
  newFirst(({ n }) => n, KEPT),
  [{ n: '' }],
);

/** What was picked lately, the newest first. */
export const xRecent = (): SearchRow[] => recent.get();

function xRemember(row: SearchRow): void {
  const others = xRecent().filter(({ n }) => n !== row.n);
  recent.set([row, ...others].slice(0, KEPT));
}

/** Forgets one of them, or all. */
export function forgetRecent(name?: string): void {
  recent.set(name === undefined ? [] : xRecent().filter(({ n }) => n !== name));
}

/** What was typed serves the booking that comes next, once anything was; tells whether they sit down to eat. */
export const takesTyped = provider((_isStay?: boolean): boolean => false);

/** Goes on from the search to something that it has found. */
export function searchLeave(): void {
  takesTyped();
  closeOverlay('xsrch');
}

/** The same to a screen of the app: back from it leads to the results again. */
export function searchOpens(...screen: Action[]): void {
  takesTyped();
  void goOnFromHere(...screen);
}

/** What each kind of row opens in the explore sheet. */
const KINDS = ['item', 'plc', 'shop', 'her', 'sm'] as const;

/** Opens a result on the map, or leads there on foot. */
export function xqPick(row: SearchRow, walk = false): void {
  const { n, x, y } = row;
  xRemember(row);
  // Back from its page leads to the results again.
  if (row.shop && !walk) {
    takesTyped();
    return void goOn(businessTap(row.shop));
  }
  const kind = KINDS.find(key => row[key]);
  if (kind && !walk) {
    takesTyped();
    return void goOnFromHere(call('xPlace', kind, row[kind]!));
  }
  searchLeave();
  go('ramani');
  if (walk && x !== undefined && y !== undefined) return void goOn(call('xRoute', x, y, n));
  if (row.bld) goOn(call('bldFly', row.bld));
  else if (x !== undefined && y !== undefined) showPoint({ ...row, x, y });
}

/** A place without a page is shown from this near, m. */
const NEAR = 120;

function showPoint({ n, s, e, x, y }: FoundPlace): void {
  const wide = Math.min(vb[2], NEAR / metres(1));
  xsSnap('peek');
  // The sheet leaves the upper part of the map.
  animateVB(around([x, y], wide), 600);
  openSheet(
    html`${sheetHead(n, { sub: s, picture: html`<span class="x-row-i">${emblem(e)}</span>` })}<div class="x-buttons"><button class="btn" ${tap(
      call('closeSheet'),
      call('xRoute', x, y, n),
    )}>🚶 Directions</button><button class="btn" ${tap('closeSheet')}>Close</button></div>`,
  );
}

const asRow = (entry: FeedEntry): SearchRow => ({
  n: entryTitle(entry),
  s: entryLine(entry),
  e: entry.t === 'vendor' ? '🏪' : (EMO[entry.cat ?? ''] ?? '📍'),
  ...(entry.t === 'vendor' ? { shop: entry.id } : { item: entry.id }),
});

/** What the sections of the search show, by their names. */
export const found: Record<string, readonly FeedEntry[]> = {};

/** Plays the results of a section, from the one that was tapped on. Back leads to the results again. */
export function v343Go(section: string, index: number): void {
  const list = found[section] ?? [];
  const entry = list[index];
  if (!entry) return;
  if (entry.t !== 'place') xRemember(asRow(entry));
  const isMeal = takesTyped(section === 'stay');
  const item = entry.t === 'item' && isMeal ? v30Item(entry.id) : undefined;
  if (!item || !atTable(item) || !forSale(item)) return void goOn(call('v30Reels', list, index));
  void goOnFromHere(call('xPlace', 'item', item.id), call('v42Book', item.id));
}
