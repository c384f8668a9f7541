/*
 * Shows the team one sheet with old things to be cleared and parcels on their way, both from a
 * single answer of the server. The sheet opens with a placeholder, which is replaced when the
 * answer is there. Approving or refusing posts the decision, fetches the whole answer again and
 * draws it into the same element.
 */
import { smallPhoto } from '../../shell/storage/light-copies';
import type { TeamShop } from './types';
import './team-shop.css';
import { ORDER_TXT } from '../../places/orders/order-words';
import { xTeamOnly } from '../../server/account/team-only';
import { api, img } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet, openSheet } from '../../shell/sheets/sheets';
import { money } from '../../shell/text/money';
import { asWritten } from '../../shell/text/text';
import { toast } from '../../shell/toast';

/** What the team does for the shops: old things are checked, and parcels leave the island. */

export async function shopTeam(): Promise<void> {
  if (!xTeamOnly()) return;
  // Opened before the request, because `tsBody` must exist by the time the answer is drawn into
  // it.
  openSheet(html`${sheetHead(html`Shop Zandrel — HQ`)}<div id="tsBody"><p class="mut">…</p></div>`);
  try {
    const shop = await api<TeamShop>('GET', 'team/shop');
    draw($('tsBody'), content(shop));
  } catch (error) {
    // A sheet left open would go on showing the placeholder, so it is closed before the error is
    // told.
    closeSheet();
    tell(error);
  }
}

/**
 * Derived from the answer's type, so a field changed there is checked in the rows below too.
 */
type Antique = TeamShop['antiques'][number];
type Parcel = TeamShop['shipping'][number];

/**
 * Approve submits the form, while Refuse is a plain button that does not. Both lead to
 * `shopHeritage`, with true or false, and pass the element they sit on.
 */
const antiqueRow = ({ id, title, photos, price, provider }: Antique): Html =>
  html`<li class="x-box" data-code="${id}"><div class="ts-h">${
    photos[0] && html`<img src="${img(smallPhoto(photos[0]))}" alt="" loading="lazy" data-lost="remove">`
  }<p><b>${title}</b><br><span class="mut">${provider.name} · ${money(price)}</span></p></div><form novalidate ${on(
    'submit',
    'shopHeritage',
    id,
    true,
    self,
  )}><label class="field">How it is cleared<input name="note" maxlength="300" autocomplete="off" placeholder="e.g. NMK export permit arranged by HQ"></label><div class="x-two"><button class="btn gold">Approve</button><button type="button" class="btn" ${tap(
    'shopHeritage',
    id,
    false,
    self,
  )}>Refuse</button></div></form></li>`;

/**
 * The weight is compared with undefined, so 0 kg would still be written. Without a fee the row
 * says that a quote is needed, and the carrier appears just when there is a tracking code.
 */
const parcelRow = ({ code, status, item, ship_to, ship_fee, carrier, tracking }: Parcel): Html =>
  html`<li class="x-box"><b>${item.title}</b><p class="mut">${code} · ${label(ORDER_TXT[status])}</p><p>→ ${ship_to.name}, ${ship_to.country}${
    ship_to.kg !== undefined && ` · ${asWritten(ship_to.kg)} kg`
  } · ${ship_fee ? money(ship_fee) : html`needs a freight quote`}${tracking && ` · ${carrier ?? ''} ${tracking}`}</p></li>`;

const list = (rows: Html[], none: Html): Html =>
  rows.length ? html`<ul class="ts-l">${rows}</ul>` : html`<p class="mut">${none}</p>`;

/**
 * Draws both the first answer and the one after a decision, so the counts in the headings match
 * the lists below them.
 */
const content = ({ antiques, shipping }: TeamShop): Html =>
  html`<h3>Antiques to check (${antiques.length})</h3><p class="mut">Check age and origin; objects over 100 years old or of heritage value need an export permit from the National Museums of Kenya. Write how it is cleared, then approve.</p>${list(
    antiques.map(antiqueRow),
    html`Nothing waiting.`,
  )}<h3>Parcels going out (${shipping.length})</h3>${list(shipping.map(parcelRow), html`No parcels.`)}`;

/** Says whether an old thing may leave the country, with what was written about it. */
export async function shopHeritage(id: number, ok: boolean, from: HTMLElement): Promise<void> {
  // `closest` begins with the element itself, so this finds the form whether the form or the
  // button inside it was passed.
  const form = from.closest('form')!;
  await sendForm(form, 'note', async () => {
    await api('POST', `team/shop/${id}/heritage`, { ok, note: typed(form, 'note') });
    toast(ok ? html`Approved` : html`Refused`);
    // The server's new answer decides what still waits; no row is taken out by hand. If this
    // request fails, the error goes to `sendForm`, although the decision was posted.
    draw($('tsBody'), content(await api<TeamShop>('GET', 'team/shop')));
  });
}
