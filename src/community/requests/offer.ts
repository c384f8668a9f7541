/*
 * Draws the form with which a business answers a request, and posts what was filled in. The form
 * carries the business, the request id and itself in its submit binding, so the handler needs no
 * state kept elsewhere. Once the offer has gone through, a toast confirms it and the board comes
 * back.
 */
import { ofBusiness } from '../../server/account/of-business';
import { businessName } from '../../server/account/own-business';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm } from '../../server/requests/send-form';
import { emblem, type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { k35Box } from '../../shell/parts/spoken-box';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { backToBoard } from './board';
import type { HelpRequest } from './types';

/** A business says what it can do, and for how much. */

export const offerForm = (of: string, id: number, request?: HelpRequest): Html =>
  html`${sheetHead(html`💬 Make an offer`, {
    sub: html`As ${businessName(of)}. The person who asked sees your offer and chooses.`,
  })}${
    request && html`<blockquote class="x-aside">${emblem(request.emoji)} ${request.body}</blockquote>`
  }<form novalidate ${on('submit', 'reqOfferGo', of, id, self)}>${field(
    'price',
    'price',
    'Your price in KES (optional)',
    { enter: 'next' },
  )}<label class="field">${html`Your offer`}${k35Box(
    html`<textarea name="note" rows="3" maxlength="400" placeholder="What you can do, when, what is included"></textarea>`,
  )}</label><button class="btn gold wide">Send offer</button></form>`;

/**
 * Without `request` the sheet still works: the quote of what was asked is left out, and the id
 * alone says where the offer goes.
 */
export const reqOffer = (of: string, id: number, request?: HelpRequest): void =>
  openSheet(offerForm(of, id, request));

export function reqOfferGo(of: string, id: number, form: HTMLFormElement): Promise<void> | void {
  // Both fields are read before `sendForm` is called, so the offer holds what stood in the form
  // when it was submitted.
  const offer = { price: typed(form, 'price'), note: typed(form, 'note') };
  return sendForm(form, 'note', async () => {
    // A falsy result ends the work here, with neither the toast nor the return to the board.
    if (!(await oneTap(ofBusiness(of, `requests/${id}/offers`), offer))) return;
    toast(html`✅ Offer sent`);
    await backToBoard();
  });
}
