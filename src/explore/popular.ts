import { bookedMost, popular } from '../places/feed/feed';
import { dropFeed } from '../places/feed/feed-state';
import { api } from '../server/requests/api';
import { XS } from '../shell/explore/explore-state';
import { anySheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import type { PopularListing } from './types';

/** What is booked most, the first one most; none until it has been read. */
export const V4P = { l: null as PopularListing[] | null };

/** Nobody looks through a list yet. */
const atStart = (): boolean => S.tab === 'ramani' && XS.mode === 'home' && XS.state === 'peek' && !anySheet();

/** Reads it once a run. A list that somebody looks through keeps its order: the new one then counts from the next run on. */
export async function readPopular(): Promise<void> {
  if (V4P.l) return;
  const list = await api<PopularListing[]>('GET', 'popular').catch(() => []);
  if (!list.length) return;
  V4P.l = list;
  const ids = list.map(({ id }) => id);
  const known = popular().length > 0;
  bookedMost.set(ids);
  if (known || !atStart()) return;
  popular.give(() => ids);
  dropFeed();
}
