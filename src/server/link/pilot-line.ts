import './pilot-line.css';
import { type Block, putAfter } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { storedJson } from '../../shell/storage/stored';
import { SV } from '../state';

/** What the server said last: so the line stands from the start, and nothing moves under a thumb when it answers. */
const known = storedJson<string[] | null>('qz-pilot', null, ['']);

/** None while no server has ever said. */
function places(): string[] | null {
  if (!SV.cfg) return known.get();
  const pilot = SV.cfg.pilot ?? [];
  if (String(pilot) !== String(known.get() ?? '…')) known.set(pilot);
  return pilot;
}

/** At the very first start an empty place is kept, whatever the answer will be. */
let reserved = false;

/** Where the service opens first, under the head of the explore sheet. */
export function pilotLine(blocks: Block[]): Block[] {
  const pilot = places();
  reserved ||= pilot === null;
  if (XS.mode !== 'home' || !(reserved || pilot?.length)) return blocks;
  const markup = html`<p class="mut ${reserved && 'pilot-l'}">${
    Boolean(pilot?.length) && html`Opening in ${pilot!.join(', ')} first — more of Zandrel soon`
  }</p>`;
  return putAfter(blocks, 'head', { name: 'pilot', markup });
}
