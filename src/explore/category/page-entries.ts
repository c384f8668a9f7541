import { V43_SUBS } from '../../places/categories/sub-groups';
import { foldList } from '../../places/feed/folding';
import type { FeedEntry } from '../../places/types';
import { MADE_HERE, madeHere } from '../home/section-groups';
import { v341List } from './entries-of';
import { v341Area } from './entry-facts';
import { v341Rank } from './order';
import { V341 } from './state';

/** What the blocks of one page have in common: read once for each drawing. */
interface Shown {
  /** Everything of the category, listing by listing. */
  all: FeedEntry[];
  /** The listings that fit the chosen sub-group and area. */
  apart: FeedEntry[];
  /** The same, each business once as long as no sub-group is chosen. */
  fitting: FeedEntry[];
  /** The same, first what is like that which was opened before. */
  ranked: FeedEntry[];
  /** The sub-groups that have something in the chosen area. */
  groups: { key: string; count: number }[];
}

export let shown: Shown = { all: [], apart: [], fitting: [], ranked: [], groups: [] };

const inArea = (entry: FeedEntry): boolean => !V341.area || v341Area(entry) === V341.area;

export const inGroup =
  (group: string) =>
  (entry: FeedEntry): boolean =>
    group === MADE_HERE ? madeHere(entry) : entry.sk === group;

/** Whether a group has anything, in the chosen area; as long as nothing is known, it may have. */
export function k24Has(category: string, group: string): boolean {
  const all = v341List(category, true);
  const here = category === V341.k ? all.filter(inArea) : all;
  return !all.length || here.some(inGroup(group));
}

const madeHereFirst = (entries: FeedEntry[]): FeedEntry[] => [
  ...entries.filter(madeHere),
  ...entries.filter(entry => !madeHere(entry)),
];

export function readShown(category: string): void {
  const all = v341List(category, true);
  const here = all.filter(inArea);
  const apart = V341.sub ? here.filter(inGroup(V341.sub)) : here;
  const fitting = V341.sub ? apart : V341.area ? foldList(here) : v341List(category, false);
  const ranked = v341Rank(fitting, category);
  shown = {
    all,
    apart,
    fitting,
    ranked: category === 'shop' ? madeHereFirst(ranked) : ranked,
    groups: (V43_SUBS[category] ?? [])
      .map(([key]) => ({ key, count: here.filter(inGroup(key)).length }))
      .filter(({ count }) => count > 0),
  };
}
