import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { now, wait } from '../../shell/clock';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { storedText } from '../../shell/storage/stored';
import { toast, xOffline } from '../../shell/toast';

/** Reads the guides once, so that the phone has their copies when there is no signal, and then saves the map. */

const GUIDES = [
  'essentials',
  'walks',
  'tides',
  'events',
  'builds',
  'heritage',
  'jobs',
  'catches',
  'promos',
  'deals',
  'featured',
  'boats/runs',
];

const savedAt = storedText('qz-offline-at');

/** Saves guides and map for days without signal. */
export async function v3Offline(): Promise<void> {
  if (!SV.on) return void xOffline();
  toast(html`⬇ Saving for offline…`, 3000);
  const reads = await Promise.allSettled(GUIDES.map(path => api('GET', path)));
  const count = reads.filter(({ status }) => status === 'fulfilled').length;
  if (count === GUIDES.length) {
    savedAt.set(new Date(now()).toISOString());
    toast(html`✓ ${count} guides saved. Now the map…`, 3000);
  } else toast(html`Only ${count} of ${GUIDES.length} guides saved. Try again later. Now the map…`, 3000);
  await wait(800);
  await run(call('goOffline'));
}
