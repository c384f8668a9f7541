/*
 * Signs somebody in by a code sent to their email, in one sheet with two steps. signInByEmail
 * handles both submits and tells them apart by whether the form already shows the code part. The
 * request is also kept in storage, so that v34Email can go straight to the second step after the
 * page was loaded anew.
 */
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import type { SignIn } from '../../server/types';
import { now } from '../../shell/clock';
import { html } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { openSheet, panelOf } from '../../shell/sheets/sheets';
import { storedJson } from '../../shell/storage/stored';
import { xBiz } from '../business-mode';
import type { CodeSent } from '../types';
import { askCode, codePart, focusSoon, newName, waitsForCode, whereCodeIs } from './code-form';
import { v34Done } from './signed-in';

/**
 * What is kept to ask for a code again later; the code itself is not among it.
 */
interface Sent {
  email: string;
  /** As the server has written it. */
  to: string;
  /**
   * When the code was asked for, in ms by the app's clock; v34Email compares it with HOLDS.
   */
  at: number;
  earlier?: string;
}

/** So long a code holds, ms. */
const HOLDS = 10 * 60_000;

const phone = storedJson<Sent | null>('qz-code', null);
/** Whoever reads the code in another app may find the page ended: the next one asks for it. */
let sentBefore = phone.get();

/**
 * Clears both copies: with the one in memory left, the sheet would go on asking for a code already
 * used.
 */
function forgetCode(): void {
  sentBefore = null;
  phone.remove();
}

/**
 * The link passes the address on, and a non-empty address makes v34Email start at the first step
 * with it filled in.
 */
const askSent = (form: HTMLFormElement, sent: Sent, code?: string): void =>
  askCode(
    form,
    code,
    html`${whereCodeIs(sent, html`Code sent to ${sent.to} — check your inbox (and spam).`)} <button type="button" class="link" ${tap('v34Email', sent.email)}>Wrong email?</button>`,
  );

/** Signing in with a code that comes by email; `email` is what was typed before. */
export function v34Email(email = ''): void {
  // Goes on with the earlier request if no address was passed and less than ten minutes have gone
  // by: after nine it asks for the code, at exactly ten it starts anew.
  const sent = !email && sentBefore && now() - sentBefore.at < HOLDS ? sentBefore : undefined;
  openSheet(
    html`${sheetHead(html`Sign in with your email`, {
      sub: html`We email you a 6-digit code. New here? This makes your account.`,
    })}<form novalidate ${on('submit', 'signInByEmail', self)}>${field('email', 'email', 'Your email', {
      value: sent?.email ?? email,
    })}${codePart('Email me a code', newName())}</form><p class="in-foot"><button class="link" ${tap('openAccount')}>Other ways to sign in</button></p>`,
    'sheet2',
  );
  if (sent) askSent(panelOf('sheet2')!.querySelector('form')!, sent);
  else focusSoon('sheet2', 'email');
}

/** Asks for the code, and with the code signs in. */
export function signInByEmail(form: HTMLFormElement): Promise<void> {
  const email = typed(form, 'email');
  if (!waitsForCode(form))
    return sendForm(form, 'email', async () => {
      const { to, dev_code, earlier } = await api<CodeSent>('POST', 'auth/email/code', { email });
      const sent = { email, to, at: now(), earlier };
      phone.set(sent);
      // Within this page, opening the sheet again starts from the email; a page loaded later reads
      // the request from storage.
      sentBefore = null;
      askSent(form, sent, dev_code);
    });
  const more = { name: typed(form, 'name'), role: xBiz() ? 'provider' : '' };
  return sendForm(form, 'code', async () => {
    const answer = await api<SignIn>('POST', 'auth/email/verify', {
      email,
      code: typed(form, 'code'),
      ...more,
    });
    // Reached when the server has accepted the code; after a wrong one the request stays stored
    // for another try.
    forgetCode();
    return v34Done(answer);
  });
}
