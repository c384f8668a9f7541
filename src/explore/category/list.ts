import { v36Area } from '../../places/catalogue/area-names';
import { v30Item } from '../../places/catalogue/find';
import { v39Is } from '../../places/categories/belongs';
import { v43Sub } from '../../places/categories/sub-groups';
import { feedNow } from '../../places/feed/feed';
import type { FeedEntry } from '../../places/types';
import { v45Feed } from '../home/section-list';

/** So many entries follow those of the explore sheet. */
const FURTHER = 600;

/** Everything of a category, what the explore sheet shows of it first, each with its sub-group. */
export function v341List(category: string): FeedEntry[] {
  const first = v45Feed(category);
  if (category === 'her' || category === 'grp') return first;
  const shown = new Set(first.map(keyOf));
  const businesses = new Set(first.flatMap(({ biz }) => biz ?? []));
  const further = feedNow()
    .filter(entry => v39Is(entry, category) && !shown.has(keyOf(entry)) && !businesses.has(sellerOf(entry)))
    .slice(0, FURTHER)
    .map(entry => ({ ...entry, sk: v43Sub(entry, category) }));
  return [...first, ...further];
}

/** Names an entry among all kinds of them. */
export const keyOf = ({ t, id }: FeedEntry): string => `${t}:${id}`;

const sellerOf = ({ t, id }: FeedEntry): string =>
  t === 'vendor' ? id : (t === 'item' && v30Item(id)?.shop?.slug) || '';

/** The area of an entry as lists name it; empty when it has none. */
export function v341Area({ t, id, ar }: FeedEntry): string {
  const area = (t === 'item' ? v30Item(id)?.area : undefined) ?? ar;
  return area ? v36Area(area) : '';
}
