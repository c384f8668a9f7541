/*
 * Asks a team member for a second code after signing in. Opening the sheet sends a code at once,
 * and the button on it sends another. Submitting the form has the code checked, then reads the
 * account anew before the views are redrawn.
 */
import { readAccount } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { sendForm, tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { field, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { rerender } from '../../shell/views/views';
import type { CodeSent } from '../types';
import { whereCodeIs } from './code-form';

/** The team's second sign-in check: until it is passed, the server keeps the team tools closed. */
export function careTwoStep(): void {
  openSheet(
    html`${sheetHead(html`🔐 One more step`, {
      sub: html`You are on the Marhalo Zandrel team, so we check it's you with a code sent to your phone. Until then the team tools stay closed.`,
    })}<button class="btn wide" ${tap('careTsSend')}>📱 Text me the code</button><form id="careTs" novalidate ${on(
      'submit',
      'careTsGo',
      self,
    )}><p class="in-note mut" role="status"></p>${field('code', 'code', 'Code')}<button class="btn gold wide">Continue</button></form
    ><p class="in-foot"><button class="link" ${tap(call('closeSheet'))}>Later — use the app as a guest for now</button></p>`,
  );
  // Has to follow `openSheet`, since `careTsSend` finds the form by its id. It is not awaited: the
  // sheet stands there while the code is on its way.
  void careTsSend();
}

export async function careTsSend(): Promise<void> {
  // Looked up before the request, so that a late answer writes into the sheet it was asked from
  // and not into one opened since.
  const form = $<HTMLFormElement>('careTs');
  const say = (text: Html): void => draw(form?.querySelector('.in-note') ?? null, text);
  try {
    const sent = await api<CodeSent>('POST', 'auth/2fa/send');
    say(whereCodeIs(sent));
    if (sent.dev_code && form) input(form, 'code').value = sent.dev_code;
  } catch (error) {
    // A failed request ends as text in the sheet's note; the sheet stays, and its button can try
    // again.
    tell(error, say, html`The code could not be sent`);
  }
}

export const careTsGo = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'code', async () => {
    await api('POST', 'auth/2fa/verify', { code: typed(form, 'code') });
    await readAccount();
    closeSheetOf(form);
    toast(html`✅ Thank you — team tools are open`);
    rerender();
  });
