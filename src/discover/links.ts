import { DB } from '../places/catalogue/db';
import { v30Item } from '../places/catalogue/find';
import { PV } from '../places/catalogue/providers';
import type { FeedEntry } from '../places/types';
import { wait } from '../shell/clock';
import { call, run } from '../shell/operations-table';

/** Links that open the app on a reel or on the feed, once: a reload shows the app as usual. */

const REEL = /^(item|vendor|place):(.{1,60})$/;
const TRIES = 20;

/** Waits until the thing is known, then plays it. */
async function playLinked(t: FeedEntry['t'], key: string): Promise<void> {
  const { openEntry } = await import('./reels/reels');
  for (let tries = 0; tries < TRIES; tries++) {
    const loading = !DB.items.length || (t === 'vendor' && !PV.list);
    if (!loading && openEntry({ t, id: (t === 'item' && v30Item(key)?.id) || key })) return;
    if (!loading && tries >= 8) return;
    await wait(loading ? 600 : 700);
  }
}

export function openLinks(): void {
  const query = new URLSearchParams(location.search);
  const [reel, tag] = ['reel', 'discover'].map(name => query.get(name));
  if (reel == null && tag == null) return;
  for (const name of ['reel', 'discover']) query.delete(name);
  history.replaceState(history.state, '', `${location.pathname}${query.size ? `?${query}` : ''}`);
  const [, t, id] = REEL.exec(reel ?? '') ?? [];
  if (t && id) void playLinked(t as FeedEntry['t'], id);
  else if (tag != null) run(call('v30Discover', tag || 'all'));
}
