import { v39Is } from '../places/belongs';
import { feedNow } from '../places/feed';
import { v30Item } from '../places/find';
import { isHidden } from '../places/social';
import type { FeedEntry } from '../places/types';
import { V30 } from '../places/v30';
import { call, run } from '../shell/operations-table';
import { S } from '../shell/state';
import { V40 } from './state';

/** What the Discover screen leaves of the feed. */

export const visibleFeed = (): FeedEntry[] => feedNow().filter(entry => !isHidden(entry));

/** The entries of each category, worked out once for a feed. */
let sorted = { feed: null as FeedEntry[] | null, lists: new Map<string, FeedEntry[]>() };

export function ofCategory(key: string): FeedEntry[] {
  const feed = feedNow();
  if (sorted.feed !== feed) sorted = { feed, lists: new Map() };
  const list = sorted.lists.get(key) ?? visibleFeed().filter(entry => v39Is(entry, key));
  sorted.lists.set(key, list);
  return list;
}

export function ofTab(entries: FeedEntry[]): FeedEntry[] {
  if (V40.dtab === 'all') return entries;
  const here = new Set(ofCategory(V40.dtab));
  return entries.filter(entry => here.has(entry));
}

/** Every word that was typed stands somewhere in what is known of the thing. */
export function ofWords(entries: FeedEntry[]): FeedEntry[] {
  const words = V30.q.toLowerCase().split(/\s+/).filter(Boolean);
  if (!words.length) return entries;
  return entries.filter(({ t, id, title, sub, tags }) => {
    const item = t === 'item' ? v30Item(id) : undefined;
    const text = `${title} ${sub} ${tags.join(' ')} ${item?.desc ?? ''}`.toLowerCase();
    return words.every(word => text.includes(word));
  });
}

/** The feed has changed while the screen shows it. */
export function feedChanged(): void {
  if (S.tab === 'discover') run(call('discoverFresh'));
}
