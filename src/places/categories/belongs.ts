import { v30Item } from '../catalogue/find';
import { v331Pass } from '../feed/filter';
import type { FeedEntry } from '../types';
import { V343_C } from './added-categories';
import { qzSec } from './sections';
import { v343K } from './sub-groups';
import { vendorIs } from './vendor-sections';

/** A heritage site, or a topic of the town's culture. */
export const isHeritage = (entry: FeedEntry): boolean => Boolean(entry.her || entry.topic);

/** Whether an entry is shown in a category; one may be shown in several. */
export function v39Is(entry: FeedEntry, category: string): boolean {
  const kinds = V343_C[category]?.kinds;
  if (V343_C[category]) return kinds?.test(v343K(entry)) ?? false;
  const item = entry.t === 'item' ? v30Item(entry.id) : undefined;
  if (category === 'her') return (isHeritage(entry) || item?.cat === 'history') && v331Pass(entry, item);
  if (isHeritage(entry)) return false;
  const here = item
    ? qzSec(item) === category && !(category === 'svc' && item.k6?.startsWith('property.'))
    : vendorIs(entry, category);
  return here && v331Pass(entry, item);
}
