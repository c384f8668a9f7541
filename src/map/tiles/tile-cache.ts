import { hookPoint } from '../../shell/hooks';
import { MC } from '../mc';
import type { TileLayer } from '../types';
import { isAhead } from './ahead';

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

/** The map has changed: drops the tiles of one layer, or all, but those drawn in advance that still hold, and has it drawn again. */
export const mcInvalidate = hookPoint(
  'mcInvalidate',
  (layer?: TileLayer): void => {
    MC.lk = undefined;
    for (const [key, { ahead }] of [...MC.cache])
      if (ahead ? !isAhead(ahead) : !layer || key[0] === layer) dropTile(key);
    MC.ver++;
  },
  ['draw'],
);
