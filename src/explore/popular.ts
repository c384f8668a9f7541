import { popular } from '../places/feed/feed';
import { dropFeed } from '../places/feed/feed-state';
import { api } from '../server/requests/api';
import type { PopularListing } from './types';

/** What is booked most, the first one most; none until it has been read. */
export const V4P = { l: null as PopularListing[] | null };

/** Reads it once a run; without it no list puts anything first. */
export async function readPopular(): Promise<void> {
  if (V4P.l) return;
  const list = await api<PopularListing[]>('GET', 'popular').catch(() => []);
  if (!list.length) return;
  V4P.l = list;
  const ids = list.map(({ id }) => id);
  popular.give(() => ids);
  dropFeed();
}
