import { K30, k30Open, k30PopClose } from '../../places/pop/pop-card';
import { k30Reels } from '../reels/reel-choice';
import { openEntry } from '../reels/reels';

/** Plays the listing of the card. A business has a page of its own; other places lead to reels from around there. */
export function k36More(): void {
  const { kind, id, d } = K30.pop!;
  if (kind === 'item') {
    k30PopClose();
    if (openEntry({ t: 'item', id })) return;
  }
  const hasPage = kind === 'item' || kind === 'shop';
  if (!hasPage && (d.area || d.cat)) return k30Reels(d.area ? { area: d.area } : { cat: d.cat });
  k30Open(kind, id);
}
