/*
 * Builds one sheet with a tile for each category and a few more for jobs, events and updates.
 * tiles collects icon, name, action and count, tile turns one of them into markup, and grid puts
 * them into the element k13all. v343All opens the sheet at once; when the groups have not been
 * read yet, it reads them and draws the grid again.
 */
import './everything.css';
import { V343_C } from '../places/categories/added-categories';
import { V341_N } from '../places/categories/category-names';
import { V45_ORD } from '../places/categories/category-tabs';
import { ki } from '../shell/icons/icons';
import { type Html, html } from '../shell/markup';
import { type Action, call, tap } from '../shell/operations-table';
import { $, redraw } from '../shell/page';
import { sheetHead } from '../shell/parts/parts';
import { xTile } from '../shell/parts/tiles';
import { openSheet } from '../shell/sheets/sheets';
import type { Word } from '../words';
import { GROUPS, v343Groups } from './groups/groups';
import { v45Feed } from './home/section-groups';
import { iconOf } from './home/tabs';

/** The sheet that leads to every category and to what else the town offers. */

interface Tile {
  icon: string;
  name: Word;
  action: Action;
  count?: number;
}

/** How much there is in a category. */
function v343Count(category: string): number {
  // Before the groups have been read this is 0, and a tile with 0 shows no number at all.
  if (category === 'grp') return GROUPS.list?.length ?? 0;
  return category === 'her' ? 0 : v45Feed(category).length;
}

const category = (key: string): Tile => ({
  icon: iconOf(key),
  name: V341_N[key]!,
  action: call('v341Home', key),
  count: v343Count(key),
});

const tiles = (): Tile[] => [
  ...[...V45_ORD, ...Object.keys(V343_C)].map(category),
  { icon: 'brief', name: 'Jobs & shifts', action: call('v329Jobs') },
  { icon: 'calendar', name: 'Events', action: call('openEvents') },
  { icon: 'news', name: 'Zandrel updates', action: call('v37Follow') },
];

/**
 * The sheet closes before the action runs, so an action that opens a sheet of its own does not
 * lose it again.
 */
const tile = ({ icon, name, action, count }: Tile): Html =>
  xTile(ki(icon), name, tap(call('closeSheet'), action), count ? html`${count}` : undefined);

const grid = (): Html => html`<div class="qk-grid" id="k13all">${tiles().map(tile)}</div>`;

/** Everything that the town offers, by groups. */
export function v343All(): void {
  // When reading the groups fails, the sheet stays as it was drawn, only without their number.
  openSheet(
    html`${sheetHead(html`Everything in Zandrel`)}${grid()}<p class="mut">Marhalo Zandrel lists what is made, grown, caught, built or done in Zandrel.</p>`,
  );
  // Their number comes once they have been read.
  if (!GROUPS.list)
    v343Groups()
      .then(() => redraw($('k13all'), grid()))
      .catch(() => {});
}
