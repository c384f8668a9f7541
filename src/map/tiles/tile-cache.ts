import { hookPoint } from '../../shell/hooks';
import { MC } from '../mc';
import type { TileLayer } from '../types';

/** Takes a tile out of the cache; its surface is used again. */
export function dropTile(key: string): void {
  const entry = MC.cache.get(key);
  if (entry?.cv) MC.pool.push(entry.cv);
  MC.cache.delete(key);
}

/** A picture has come: the tiles that were painted without it are painted again. */
export const mcPendingRedo = hookPoint('mcPendingRedo', (): void => {
  for (const [key, { pending }] of [...MC.cache]) if (pending) dropTile(key);
  MC.ver++;
}, ['draw']);

/** The map has changed: drops the tiles of one layer, or all, and has the map drawn again. */
export const mcInvalidate = hookPoint(
  'mcInvalidate',
  (layer?: TileLayer): void => {
    MC.lk = undefined;
    for (const [key, entry] of [...MC.cache]) if (entry.pre || !layer || key[0] === layer) dropTile(key);
    MC.ver++;
  },
  ['draw'],
);
