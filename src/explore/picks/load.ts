/*
 * Fetches the live adverts and the team's picks side by side into V311 and V323, which the choice
 * of the top row reads. When a request fails, its former value stays.
 */
import { itemBySrv } from '../../places/catalogue/find';
import { api } from '../../server/requests/api';
import type { LiveAdvert } from '../types';
import { V311, V323 } from './state';

export const readPicks = (): Promise<unknown> => Promise.all([v311Ads(), v323Picks()]);

/** Reads the live adverts; when that fails, those known stay. */
async function v311Ads(): Promise<void> {
  const adverts = await api<LiveAdvert[]>('GET', 'ads/live?placement=top').catch(() => undefined);
  if (!adverts) return;
  // Turns server ids into app ids, so the catalogue has to be there first: an advert whose listing
  // is not found is dropped. Of two adverts for one listing the later one counts.
  V311.ads = Object.fromEntries(
    adverts.flatMap(({ ad, item_id }) => {
      const item = itemBySrv(item_id);
      return item ? [[item.id, ad]] : [];
    }),
  );
}

/** Reads what the team picked. */
async function v323Picks(): Promise<void> {
  V323.picks = await api<number[]>('GET', 'top-picks').catch(() => V323.picks);
}
