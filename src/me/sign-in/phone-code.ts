/*
 * Signs a person in with a one-time code, using one form for two steps. The first submit sends the
 * phone number and turns the form into one that waits for the code; the second sends number and
 * code together and hands the answer to `v34Done`. Which step a submit belongs to is read from the
 * form through `waitsForCode`, so this module keeps no state of its own. The channel travels along
 * in the tap and submit actions.
 */
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { SignIn } from '../../server/types';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { xBiz } from '../business-mode';
import type { CodeSent } from '../types';
import { askCode, codePart, focusSoon, newName, waitsForCode, whereCodeIs } from './code-form';
import { v34Done } from './signed-in';

/** Signing in with a code that comes to the phone. */
type Channel = 'sms' | 'whatsapp';

/** The buttons that lead here from other sheets. */
export const xOtpHtml = (): Html =>
  html`<div class="in-pair"><button class="btn" ${tap('xOtp', 'sms')}>📱 Text me a code</button>${
    SV.cfg?.ai?.whatsapp === true &&
    html`<button class="btn" ${tap('xOtp', 'whatsapp')}>${ki('chat')} WhatsApp code</button>`
  }</div>`;

/** `phone` is what was typed before. */
export function xOtp(channel: Channel, phone = ''): void {
  const byWhatsApp = channel === 'whatsapp';
  openSheet(
    html`${sheetHead(html`Sign in with a code`, {
      sub: byWhatsApp
        ? html`No password needed. We WhatsApp you a 6-digit code. New here? This makes your account.`
        : html`No password needed. We text you a 6-digit code. New here? This makes your account.`,
    })}<form novalidate ${on('submit', 'xOtpGo', channel, self)}>${field(
      'phone',
      'phone',
      'Your phone number',
      { value: phone },
    )}${codePart('Send the code', newName())}</form>`,
    'sheet2',
  );
  // Comes after `openSheet`, because the field has to be on the sheet before it can take the
  // focus.
  focusSoon('sheet2', 'phone');
}

/** Asks for the code, and with the code signs in. */
export function xOtpGo(channel: Channel, form: HTMLFormElement): Promise<void> {
  const phone = typed(form, 'phone');
  if (!waitsForCode(form))
    return sendForm(form, 'phone', async () => {
      const sent = await api<CodeSent>('POST', 'auth/otp', { phone, channel });
      // "Wrong number?" calls `xOtp` again with the typed number, so the person is back at the
      // first step with the old number there to correct.
      askCode(
        form,
        sent.dev_code,
        html`${whereCodeIs(sent)} <button type="button" class="link" ${tap('xOtp', channel, phone)}>Wrong number?</button>`,
      );
    });
  // Name and role go along with the code because the same request may also make a new account.
  // Outside business mode the role is sent empty.
  const more = { name: typed(form, 'name'), role: xBiz() ? 'provider' : '' };
  return sendForm(form, 'code', async () =>
    v34Done(await api<SignIn>('POST', 'auth/otp/verify', { phone, code: typed(form, 'code'), ...more }), [
      'sheet2',
      'sheet',
    ]),
  );
}
