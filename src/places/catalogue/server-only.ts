import { after } from '../../shell/hooks';
import { storedText } from '../../shell/storage/stored';
import { DB } from './db';

/** The packaged listings stand in for the server's. A phone that has seen those does without them, also offline. */

const seen = storedText('qz322-srv');

/** What is there whoever sells it. */
const STAYS = ['history', 'transport'];

function v322Prune(): void {
  const kept = DB.items.filter(({ srvId, cat }) => srvId != null || STAYS.includes(cat));
  if (kept.length < DB.items.length) DB.items = kept;
}

export function installServerOnly(): void {
  if (seen.get() === '1') v322Prune();
  after('mergeServerItems', 'server-only catalogue', (_, list) => {
    if (!Array.isArray(list)) return;
    if (seen.get() !== '1') seen.set('1');
    v322Prune();
  });
}
