import { K30, k30Open, k30PopClose } from '../../places/pop/pop-card';
import { k30Reels } from '../reels/reel-choice';
import { openEntry } from '../reels/reels';

/** Plays the listing of the card; what has no reel leads to others like it, or to its full page. */
export function k36More(): void {
  const { kind, id, d } = K30.pop!;
  if (kind === 'item') {
    k30PopClose();
    if (openEntry({ t: 'item', id })) return;
  }
  if (kind !== 'item' && (d.area || d.cat)) return k30Reels(d.area ? { area: d.area } : { cat: d.cat });
  k30Open(kind, id);
}
