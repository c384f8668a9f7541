/*
 * Adds an edit button below the blocks of an open listing, for its owner or the team, and gives
 * undefined where there is nothing to add.
 */
import { v30Item } from '../places/catalogue/find';
import { meIsTeam, ownsShop } from '../server/account/rights';
import type { Block } from '../shell/explore/explore-sheet';
import { XS } from '../shell/explore/explore-state';
import { html } from '../shell/markup';
import { tap } from '../shell/operations-table';

/** Whoever sells the open listing, and the team, can change it from here. */
export function editListing(blocks: Block[]): Block[] | undefined {
  const item = XS.place?.kind === 'item' ? v30Item(XS.place.id) : undefined;
  const owner = ownsShop(item?.shop?.slug);
  // The button hands over srvId, so an item without one gets none. A team member who also owns the
  // listing sees the owner's wording.
  if (!item?.srvId || !(owner || meIsTeam())) return undefined;
  const markup = html`<button class="btn wide" ${tap('qzwOpen', { id: item.srvId })}>${
    owner ? html`✎ Edit listing` : html`✎ Edit listing (team)`
  }</button>`;
  return [...blocks, { name: 'edit listing', markup }];
}
