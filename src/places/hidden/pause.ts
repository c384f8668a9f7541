/*
 * Asks for how long and why a seller is to be left out, and sends that to the server. The form
 * hands the id of the business on to pauseSeller; once the server has taken it, k35Muted reads the
 * whole list of paused sellers anew instead of adding this one here.
 */
import { needAccount } from '../../server/account/need-account';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { html, label } from '../../shell/markup';
import { call, on, self } from '../../shell/operations-table';
import { chips } from '../../shell/parts/chips';
import { typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import { k35Muted } from './paused';

/** Seeing nothing of a seller for a while. */

const FOR: [days: number, name: Word][] = [
  [7, 'A week'],
  [30, 'A month'],
  [90, 'Three months'],
];

export function k33Mute(business: number, name: string): void {
  if (!needAccount(call('k33Mute', business, name))) return;
  openSheet(
    html`${sheetHead(html`Not from ${name} for now`, {
      sub: html`Their items are left out for you. Your reason reaches them without your name, so they can do better.`,
    })}<form ${on('submit', 'pauseSeller', business, self)}><div class="chooser" role="group" aria-label="For how long">${chips('radio', 'days', FOR, [30])}</div><label class="field">Why (optional)<textarea name="reason" rows="2" maxlength="300"></textarea></label><button class="btn gold wide">${label('Pause|seller')}</button></form>`,
  );
}

export const pauseSeller = (business: number, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'reason', async () => {
    // The form gives text: the month chosen at the start arrives as "30" and is sent as the number
    // 30.
    const days = Number(new FormData(form).get('days'));
    // If this fails, nothing below runs: the sheet is not closed here and no listing is left out.
    await api('POST', 'mute', { provider_id: business, days, reason: typed(form, 'reason') });
    closeSheetOf(form);
    toast(html`Done. Their items are left out.`);
    // Comes after the POST, since the list that it asks for has to hold the new pause already.
    await k35Muted();
  });
