/*
 * Lets the team put a listing into the top row or take it out, from the listing's own page.
 * withStaffPick adds a button that carries the opposite of the present state, and v323Pick sends
 * that wish. Both meet in V323.picks, which holds server ids.
 */
import { v30Item } from '../../places/catalogue/find';
import { k32Team } from '../../server/account/rights';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { type Block, xsRender } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { toast } from '../../shell/toast';
import { V323 } from './state';

/** The team puts a listing among the top picks, from its page. */

export function withStaffPick(blocks: Block[]): Block[] | undefined {
  // Gives undefined instead of blocks unless the open place is a listing with a server id and the
  // user belongs to the team.
  const listing = XS.place?.kind === 'item' && k32Team() && v30Item(XS.place.id)?.srvId;
  if (!listing) return undefined;
  const picked = V323.picks.includes(listing);
  const markup = picked
    ? html`<button class="btn wide" ${tap('v323Pick', listing, false)}>★ Remove from Top picks</button>`
    : html`<button class="btn gold wide" ${tap('v323Pick', listing, true)}>★ Make it a Top pick</button>`;
  return [...blocks, { name: 'top pick', markup }];
}

/**
 * The server answers with the whole list, which replaces the local one, so picks that others made
 * come along. It is set before the redraw, and a failure leaves it as it was.
 */
export async function v323Pick(item_id: number, on: boolean): Promise<void> {
  try {
    const { picks } = await api<{ picks: number[] }>('POST', 'team/top-picks', { item_id, on });
    V323.picks = picks;
    toast(on ? html`★ Added to Top picks in Zandrel` : html`Removed from Top picks`);
    xsRender();
  } catch (error) {
    tell(error);
  }
}
