import { type Block, putAfter } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { stillSays } from './standstill';

/** What does not work in the whole town now, under the head of the explore sheet. */
export function standstillLine(blocks: Block[]): Block[] {
  const says = [stillSays('boats'), stillSays('mpesa')].filter(Boolean);
  if (XS.mode !== 'home' || !says.length) return blocks;
  const markup = html`<div role="status">${says.map(text => html`<p class="ck-e">${text}</p>`)}</div>`;
  return putAfter(blocks, 'head', { name: 'standstill', markup });
}
