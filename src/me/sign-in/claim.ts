/*
 * Lets somebody take over a shop with a claim code. claimSheet draws the form according to whether
 * SV.user is set, and its submit comes by name to claimGo, which sends the fields, enters the
 * account in the answer and draws the page again.
 */
import { enter } from '../../server/account/account';
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { SignIn } from '../../server/types';
import { html } from '../../shell/markup';
import { call, on, run, self } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { drawNav } from '../../shell/views/nav';
import { rerender } from '../../shell/views/views';

/** Taking over a business that the team set up or that stands on the map already; with an account only the code is asked for. */
export function claimSheet(): void {
  // Read once, while drawing: a guest also gets the phone and new password fields, somebody signed
  // in just the code. What the form holds then decides what is sent.
  const { user } = SV;
  openSheet(
    html`${sheetHead(html`Claim your shop`, {
      sub: user
        ? html`Enter the claim code you were given. The shop then belongs to the account of ${user.name || user.email || user.phone}.`
        : html`An agent set up your shop, or your business is listed from the Shela map — enter the claim code you were given.`,
    })}<form novalidate ${on('submit', 'claimGo', self)}>${
      !user && field('phone', 'phone', 'Your phone number', { enter: 'next' })
    }${field('code', 'code', 'Code from your agent', {
      placeholder: '6 or 8 digits',
      enter: user ? 'go' : 'next',
    })}${
      !user && field('newPassword', 'password', 'Choose a password', { placeholder: '8+ characters' })
    }<button class="btn gold wide">Claim my shop</button></form>`,
    'sheet2',
  );
}

/** A number that has an account already is the phone's fault, all else the code's. */
const about = (status: number): string => (status === 409 ? 'phone' : 'code');

export const claimGo = (form: HTMLFormElement): Promise<void> =>
  sendForm(form, about, async () => {
    // Takes whatever fields the form was drawn with. `code` stands after the spread so that the
    // value from typed() replaces the raw one.
    const claim = { ...Object.fromEntries(new FormData(form)), code: typed(form, 'code') };
    // Has to finish before the redraw below, which should show the new account and shop. If the
    // server refuses, the steps after it do not run and the sheet stays open.
    await enter(await api<SignIn>('POST', 'auth/claim', claim));
    const stays = closeSheetOf(form);
    toast(html`🎉 Your shop is yours — marhalo!`);
    drawNav();
    rerender();
    if (stays) await run(call('studioOpen', '', 'profile'));
  });
