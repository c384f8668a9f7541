import { V343_C } from '../../places/categories/added-categories';
import { V341_N } from '../../places/categories/category-names';
import type { Sorted } from '../../places/categories/sea-trips';
import { qzSec, v42Tab } from '../../places/categories/sections';
import { v43Name } from '../../places/categories/sub-groups';
import type { Word } from '../../words';

/** The tabs of the search: what visitors look for, then the town's everyday trade. */

const FIRST = ['stay', 'boats', 'exp', 'svc', 'shop'];
const kindsOf = (tab: string): RegExp | undefined => V343_C[tab]?.kinds;

export const V42_T: [key: string, label: Word][] = [...FIRST, ...Object.keys(V343_C).filter(kindsOf)].map(
  key => [key, V341_N[key]!],
);

export const isTab = (key: string): boolean => V42_T.some(([tab]) => tab === key);
export const tabName = (key: string): Word => V341_N[key]!;

/** What is searched: a group of a tab, or all of it. */
export const soughtName = (tab: string, group: string): Word => (group ? v43Name(tab, group) : tabName(tab));

/** In a shop and in everyday trade nobody books days or counts guests. */
export const isTrade = (tab: string): boolean => tab === 'shop' || kindsOf(tab) !== undefined;

/** Whether a listing is found under a tab. What has a trade tab stays out of the wide ones, unless its group is asked for. */
export function inTab(item: Sorted, tab: string, group = ''): boolean {
  const kinds = kindsOf(tab);
  return kinds ? kinds.test(item.k6 ?? '') : (group ? qzSec(item) : v42Tab(item)) === tab;
}
