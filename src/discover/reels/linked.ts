import { v30Item } from '../../places/catalogue/find';
import { PV } from '../../places/catalogue/providers';
import type { FeedEntry } from '../../places/types';
import { wait } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { openEntry } from './reels';

const TRIES = 20;
/** What has arrived may still be waiting for its pictures. */
const UNDRAWN = 8;

/** Plays the reel that a link names, as soon as it is known. */
export async function playLinked(t: FeedEntry['t'], key: string): Promise<void> {
  for (let tries = 0; tries < TRIES; tries++) {
    const loading = t === 'vendor' && !PV.list;
    if (!loading && openEntry({ t, id: (t === 'item' && v30Item(key)?.id) || key })) return;
    if (!loading && tries >= UNDRAWN) break;
    await wait(600);
  }
  run(call('linkGone'));
}
