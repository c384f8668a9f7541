/*
 * Changes the phone number of the signed-in account in two submits of one form: the first has a
 * code sent to the new number, the second sends number and code and stores what the server
 * answers. The actions in `next` ride along in the form's submit action, so they are still known
 * when the code has been accepted.
 */
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { type Action, call, on, run, self } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { rerender } from '../../shell/views/views';
import type { CodeSent } from '../types';
import { askCode, codePart, focusSoon, waitsForCode, whereCodeIs } from './code-form';

/** Changing the account's phone number; a code shows that it is the person's own. What waits for it goes on after it. */
export function carePhone(next: readonly Action[] = []): void {
  if (!SV.user) return void run(call('openAccount', 'in'));
  // An account without a number gets no "Now: +…" in the subtitle.
  const { phone } = SV.user;
  openSheet(
    html`${sheetHead(html`📱 Phone number`, {
      sub: html`${phone && html`Now: +${phone}. `}We text a code to check it's yours. It is used for bookings, sign-in and — for the team — two-step sign-in.`,
    })}<form novalidate ${on('submit', 'carePhoneGo', self, next)}>${field(
      'phone',
      'phone',
      'Phone',
      {},
    )}${codePart('Send the code')}</form>`,
  );
  focusSoon('sheet', 'phone');
}

export function carePhoneGo(form: HTMLFormElement, next: readonly Action[]): Promise<void> {
  const phone = typed(form, 'phone');
  if (!waitsForCode(form))
    return sendForm(form, 'phone', async () => {
      const sent = await api<CodeSent>('POST', 'me/phone', { phone });
      askCode(form, sent.dev_code, whereCodeIs(sent), 'Save');
    });
  return sendForm(form, 'code', async () => {
    const code = typed(form, 'code');
    const saved = await api<{ phone: string }>('POST', 'me/phone/verify', { phone, code });
    // The account may have been left while the request ran, hence the check. The number is taken
    // from the answer, not from what was typed.
    if (SV.user) SV.user.phone = saved.phone;
    // The result decides what follows: the waiting actions run only if it is truthy and there are
    // some, otherwise the views are redrawn.
    const stays = closeSheetOf(form);
    toast(html`✅ Phone saved`);
    if (stays && next.length) void run(next);
    else rerender();
  });
}
