import type { CategoryKey } from '../places/categories';
import { call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { sectionsDrawn } from './home';
import { drawSection } from './sections';
import { V45 } from './state';

/** Chooses a group of a category; the chosen one again shows all. */
export function v45Sub(category: CategoryKey, group: string): void {
  V45.sub[category] = V45.sub[category] === group ? undefined : group;
  const home = $('v39');
  if (!home) return;
  drawSection(home, category);
  sectionsDrawn();
}

/** Plays the films of a row, from one of them on. */
export function v45Play(row: string, index: number): void {
  const list = V45.rows[row];
  if (list?.[index]) run(call('v30Reels', list, index));
}
