import { type Block, putAfter } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { SV } from '../state';

/** Where the service opens first, under the head of the explore sheet. */
export function pilotLine(blocks: Block[]): Block[] {
  const { pilot } = SV.cfg ?? {};
  if (!Array.isArray(pilot) || !pilot.length || XS.mode !== 'home') return blocks;
  const markup = html`<p class="mut">Opening in ${pilot.join(', ')} first — more of Zandrel soon</p>`;
  return putAfter(blocks, 'head', { name: 'pilot', markup });
}
