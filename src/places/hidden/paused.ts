import { catalogue } from '../../server/copies/catalogue';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { after } from '../../shell/hooks';
import { DB } from '../catalogue/db';
import { dropFeed } from '../feed/feed-state';
import { V30 } from '../state';
import type { PausedSellers } from './types';

/** The businesses whose listings the person has paused; for somebody else there are others. */
let paused: readonly string[] = [];

/** Asks whose listings are to be left out, and leaves them out; those that are shown again come back. */
export async function k35Muted(): Promise<void> {
  after('mergeServerItems', 'paused sellers', leaveOut);
  const { token } = SV;
  const { slugs } = SV.user
    ? await api<PausedSellers>('GET', 'me/muted').catch(() => ({ slugs: paused }))
    : { slugs: [] };
  if (token !== SV.token) return;
  const back = paused.some(slug => !slugs.includes(slug));
  paused = slugs;
  if (back) await (await catalogue()).readItems().catch(() => {});
  else leaveOut();
}

/** What lies in the cart stays, so that it can be bought. */
function leaveOut(): void {
  const inCart = new Set(V30.cart.map(({ id }) => id));
  const kept = DB.items.filter(({ id, shop }) => !shop || !paused.includes(shop.slug) || inCart.has(id));
  if (kept.length === DB.items.length) return;
  DB.items = kept;
  dropFeed();
}
