/*
 * Adds a block with one or two rows to the Me tab: the way to the shared trips, and for a business
 * the way to those that ask for it.
 */
import { SV } from '../../server/state';
import type { Block } from '../../shell/explore/explore-sheet';
import { html, nothing } from '../../shell/markup';
import { call } from '../../shell/operations-table';
import { xRow } from '../../shell/parts/rows';

/** Shared trips stand under the tiles of the Me tab, for whoever is signed in. */
export function sharedTripRows(blocks: Block[]): Block[] | undefined {
  if (!SV.user) return undefined;
  // One shop in `SV.shop` or any in `SV.shops` is enough for the second row.
  const ask = SV.shop || SV.shops.length > 0;
  const markup = html`<div class="x-card">${xRow(
    '⛵',
    'Shared trips',
    call('v336List'),
    "Travel together, pay less, with Zandrel's own providers",
  )}${
    ask
      ? xRow(
          '🤝',
          'Shared trips that ask for you',
          call('v336Mine'),
          'See the partner price and say yes or no',
        )
      : nothing
  }</div>`;
  // The new block goes right before "groups"; slicing builds a new array and leaves `blocks` as it
  // was.
  const at = blocks.findIndex(({ name }) => name === 'groups');
  return [...blocks.slice(0, at), { name: 'shared trips', markup }, ...blocks.slice(at)];
}
