/*
 * Draws the sheet for signing in or joining with a password and sends it. passwordSheet returns
 * the markup for one of the two modes, with the other ways to sign in around the form; its submit
 * reaches doAccount by name with 'in' or 'up'. Both ways end in enterWith, which posts the fields
 * and passes the answer to v34Done.
 */
import { api } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { SignIn } from '../../server/types';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { field, fieldError, filled, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import type { Word } from '../../words';
import { pageLink } from '../settings/server-pages';
import { xOtpHtml } from './phone-code';
import { v34Done } from './signed-in';

/** Signing in and joining with a password. */

/** The services that sign in through the browser, as far as the server offers them. */
function stuSocialHtml(): Html | false {
  // With neither service offered the result is false, so the line 'or with your phone / email'
  // goes too. With one, just its button shows.
  const { google, facebook } = SV.social;
  if (!google && !facebook) return false;
  // Both buttons start the same handoff, because the service itself is chosen on the page in the
  // browser.
  const button = (icon: string, name: Word): Html =>
    html`<button class="btn wide in-way" ${tap('socialStart')}>${ki(icon)}<span>${label(name)}</span></button>`;
  return html`${google && button('person', 'Continue with Google')}${
    facebook && button('people', 'Continue with Facebook')
  }<p class="in-or">or with your phone / email</p>`;
}

/**
 * 'pw' is the mode for signing in, and the form then submits as 'in'; 'up' adds the name, the
 * agreement and the field for a new password.
 */
export function passwordSheet(mode: 'pw' | 'up'): Html {
  const joining = mode === 'up';
  return html`${sheetHead(joining ? html`Create your account` : html`Sign in`, {
    sub: html`Book with M-Pesa, review places, post your Zandrel moments and follow your favourite captains and kitchens.`,
  })}${xOtpHtml()}${stuSocialHtml()}<form novalidate ${on('submit', 'doAccount', joining ? 'up' : 'in', self)}>${
    joining && field('name', 'name', 'Your name', { enter: 'next' })
  }${field('login', 'login', 'Phone or email', { placeholder: '07… or name@example.com', enter: 'next' })}${field(
    joining ? 'newPassword' : 'password',
    'password',
    'Password',
    { placeholder: '8+ characters' },
  )}${joining && agreement()}<button class="btn gold wide">${label(joining ? 'Create account' : 'Sign in')}</button></form
  ><footer class="in-foot"><p>${
    joining
      ? html`Have an account? <button class="link" ${tap('openAccount', 'in')}>Sign in</button>`
      : html`New here? <button class="link" ${tap('openAccount', 'up')}>Create an account</button>`
  }</p><p>An agent set up your shop? <button class="link" ${tap('claimSheet')}>Claim it with your code</button></p
  ><p>Signing in with a code, Google or Facebook means you agree to our ${pageLink('terms', 'Terms')} and ${pageLink(
    'privacy',
    'Privacy Policy',
  )}.</p></footer>`;
}

/**
 * Starts unticked. doAccount finds the box by its name 'agree' and puts its message there too.
 */
const agreement = (): Html =>
  html`<label class="check"><input type="checkbox" name="agree"><span>I agree to the ${pageLink('terms', 'Terms')} and the ${pageLink(
    'privacy',
    'Privacy Policy',
  )}</span></label>`;

/** Sends the password sheet. */
export function doAccount(mode: 'in' | 'up', form: HTMLFormElement): Promise<void> | void {
  // Taken straight from the input, exactly as it stands there, while the login goes through
  // typed().
  const password = input(form, 'password').value;
  const login = typed(form, 'login');
  // A refused sign-in is reported under the password, a refused registration under the login.
  if (mode === 'in') return sendForm(form, 'password', () => enterWith('auth/login', { login, password }));
  // Missing fields are dealt with before the tick, so a person who left both out hears of the
  // fields first. Either check ends the function before anything is sent.
  if (!filled(form)) return;
  if (!input(form, 'agree').checked)
    return fieldError(form, 'agree', 'Please tick that you agree to the Terms and the Privacy Policy');
  const name = typed(form, 'name');
  // `agree` can be a plain true, because the check above has already returned for an unticked box.
  return sendForm(form, 'login', () => enterWith('auth/register', { login, password, name, agree: true }));
}

/**
 * A refusal is thrown on to sendForm, which shows it in the form; v34Done then never runs.
 */
const enterWith = async (path: string, body: object): Promise<void> =>
  v34Done(await api<SignIn>('POST', path, body));
