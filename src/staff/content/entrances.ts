/*
 * Puts the team's buttons for hiding and deleting where content is normally met: under the menu of
 * a post and on the sheet of a listing or business. Neither function adds anything for people
 * outside the team. The buttons all run modAsk with 'close' or 'home' as the way back, because no
 * moderation list lies behind them.
 */
import { v30Item } from '../../places/catalogue/find';
import { providerOf } from '../../places/catalogue/providers';
import { meIsTeam, modAdmin } from '../../server/account/rights';
import type { Block } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import { insert } from '../../shell/page';
import { xGroup, xRow } from '../../shell/parts/rows';
import { panelOf } from '../../shell/sheets/sheets';
import { TRASH_DAYS } from './trash-days';

/** Where somebody of the team sees what breaks the rules, they can hide it. */

/** Beneath the menu of a post. */
export function postTools(_: unknown, id: number): void {
  // The group goes in after the last element of the sheet, so a closed or empty sheet gets
  // nothing.
  const sheet = panelOf('sheet');
  if (!meIsTeam() || !sheet?.lastElementChild) return;
  insert(
    sheet.lastElementChild,
    'after',
    xGroup('Team', [
      xRow(
        '🙈',
        'Hide this post',
        call('modAsk', 'post', id, 'hide', 'close'),
        'For everyone — the team can show it again',
      ),
      modAdmin()
        ? xRow(
            '🗑',
            'Delete (admin)',
            call('modAsk', 'post', id, 'delete', 'close'),
            html`Kept in the trash for ${TRASH_DAYS} days`,
          )
        : html``,
    ]),
  );
}

const button = (text: Html, action: Html): Html => html`<button class="btn" ${action}>${text}</button>`;

/** On the sheet of a listing or a business. */
export function placeTools(blocks: Block[]): Block[] | undefined {
  if (!meIsTeam() || !XS.place) return undefined;
  const { kind, id } = XS.place;
  // modAsk needs the id the server knows, not the one in the catalogue. An item without srvId
  // therefore gets no buttons. At most one of these two constants is set, as kind has a single
  // value.
  const listing = kind === 'item' ? v30Item(id)?.srvId : undefined;
  const business = kind === 'shop' ? providerOf(id)?.id : undefined;
  if (!listing && !business) return undefined;
  const markup = html`<div class="x-buttons">${
    listing && button(html`🙈 Hide listing`, tap('modAsk', 'listing', listing, 'hide', 'home'))
  }${listing && modAdmin() && button(html`🗑 Delete`, tap('modAsk', 'listing', listing, 'delete', 'home'))}${
    business && button(html`⏸ Suspend business`, tap('modAsk', 'business', business, 'hide', 'home'))
  }</div>`;
  // A new array with the block at its end; the one passed in stays as it was.
  return [...blocks, { name: 'team content', markup }];
}
