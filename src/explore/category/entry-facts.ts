import { v36Area } from '../../places/catalogue/area-names';
import { v30Item } from '../../places/catalogue/find';
import type { FeedEntry } from '../../places/types';

/** Names an entry among all kinds of them. */
export const keyOf = ({ t, id }: Pick<FeedEntry, 't' | 'id'>): string => `${t}:${id}`;

/** The area of an entry as lists name it; empty when it has none. */
export function v341Area({ t, id, ar }: Pick<FeedEntry, 't' | 'id' | 'ar'>): string {
  const area = (t === 'item' ? v30Item(id)?.area : undefined) ?? ar;
  return area ? v36Area(area) : '';
}
