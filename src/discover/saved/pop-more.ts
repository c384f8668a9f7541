import { K30, k30Open, k30PopClose } from '../../places/pop/pop-card';
import { allBuilt, call, run } from '../../shell/operations-table';
import { openEntry } from '../reels/reels';

/** Plays the listing of the card; what has no reel leads to others like it, or to its full page. */
export function k36More(): void {
  const { kind, id, d } = K30.pop!;
  if (kind === 'item') {
    k30PopClose();
    if (openEntry({ t: 'item', id })) return;
  }
  const others = d.area ? call('k30Reels', 'area', d.area) : call('k30Reels', 'cat', d.cat ?? '');
  if (kind !== 'item' && (d.area || d.cat) && allBuilt(others)) return void run(others);
  k30Open(kind, id);
}
