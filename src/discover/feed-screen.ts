import { v39Is } from '../places/belongs';
import { v30Item } from '../places/find';
import type { FeedEntry } from '../places/types';
import { V30 } from '../places/v30';
import { call, run } from '../shell/operations-table';
import { S } from '../shell/state';
import { V40 } from './state';

/** What the Discover screen leaves of the feed. */

export const ofTab = (entries: FeedEntry[]): FeedEntry[] =>
  V40.dtab === 'all' ? entries : entries.filter(entry => v39Is(entry, V40.dtab));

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
