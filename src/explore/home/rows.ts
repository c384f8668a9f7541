import type { CategoryKey } from '../../places/categories/category-tabs';
import { call } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { goOn } from '../../shell/views/go-on';
import { v341Log } from '../for-you/opened';
import { V45 } from '../state';
import { outOfView, sectionsDrawn } from './home';
import { drawSection } from './sections';

/** Chooses a group of a category; the chosen one again shows all. */
export const v45Sub = (category: CategoryKey, group: string): void =>
  showGroup(category, V45.sub[category] === group ? undefined : group);

/** Shows one group of a category, or some of each. Its chip stays under the finger. */
function showGroup(category: CategoryKey, group?: string): void {
  V45.sub[category] = group;
  const home = $('v39');
  if (!home) return;
  const chips = (): Element | null => home.querySelector(`#v45-${category} .v45-subs`);
  const left = chips()?.scrollLeft ?? 0;
  drawSection(home, category);
  sectionsDrawn();
  const row = chips();
  if (!row) return;
  row.scrollLeft = left;
  const chosen = row.querySelector<HTMLElement>('[aria-pressed="true"]');
  if (group && chosen) row.scrollLeft = outOfView(chosen) ?? left;
}

/** Plays the films of a row, from one of them on. */
export function v45Play(row: string, index: number): void {
  const list = V45.rows[row] ?? [];
  const entry = list[index];
  if (!entry) return;
  // A row is named after its category ("h_boats_top"); in a mixed one each entry tells its own.
  v341Log(entry, entry.ck ?? row.replace(/^[hq]_/, '').split('_')[0]!);
  goOn(call('v30Reels', list, index));
}
