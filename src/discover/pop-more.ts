import { K30, k30Open, k30PopClose, type PopBlock } from '../places/pop-card';
import { html } from '../shell/markup';
import { allBuilt, call, run, tap } from '../shell/operations-table';
import { openEntry } from './reels';

/** The small card of a thing leads on with one link. */
export const oneLink = (blocks: PopBlock[]): PopBlock[] =>
  blocks.map(block =>
    block.name === 'more'
      ? {
          name: 'more',
          markup: html`<div class="k30rl"><button ${tap('k36More')}>More details ›</button></div>`,
        }
      : block,
  );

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
