/*
 * Builds the sheet with the ways into an account and decides which of them to show. openAccount is
 * the entry: without a link to the server it shows a notice, otherwise the password sheet or the
 * list of ways. The list is made from what the server's settings in SV allow at that moment, and
 * each button starts a named operation. All of these sheets use the panel "sheet2".
 */
import { openExt } from '../server/outside';
import { SV } from '../server/state';
import { hookPoint } from '../shell/hooks';
import { ki } from '../shell/icons';
import { type Html, html } from '../shell/markup';
import { type Action, call, tap } from '../shell/operations-table';
import { V33_COL } from '../shell/pictures';
import { openSheet } from '../shell/sheets';
import { passwordSheet } from './password';
import { serverPage } from './server-pages';

/** The sheet with all ways into an account. */

interface Way {
  label: string;
  icon: string;
  action: Action;
  /**
   * Applied by the filter in oneTapSheet; way() draws whatever it is given and does not look at
   * it.
   */
  offered: boolean;
}

/**
 * A function, because SV is filled while the app runs and a constant would keep the state from
 * loading time. The defaults differ: the phone is offered unless the settings say false, while
 * WhatsApp, Google and Facebook need a clear yes. With no settings read yet, email and phone are
 * left.
 */
const ways = (): Way[] => [
  { label: 'Continue with Google', icon: 'person', action: call('socialStart'), offered: !!SV.social.google },
  {
    label: 'Continue with Facebook',
    icon: 'people',
    action: call('socialStart'),
    offered: !!SV.social.facebook,
  },
  { label: 'Continue with email', icon: 'mail', action: call('v34Email'), offered: true },
  {
    label: 'Continue with phone',
    icon: 'phone',
    action: call('xOtp', 'sms'),
    offered: SV.cfg?.sms !== false,
  },
  {
    label: 'Code by WhatsApp',
    icon: 'chat',
    action: call('xOtp', 'whatsapp'),
    offered: !!SV.cfg?.ai?.whatsapp,
  },
];

const way = ({ label, icon, action }: Way): Html =>
  html`<button class="btn wide in-way" ${tap(action)}>${ki(icon)}<span>${label}</span></button>`;

/**
 * The passkey button stands outside ways(), since it depends on how the sheet was opened and not
 * on the server's settings. The password button is there in every case.
 */
const oneTapSheet = (passkeys: boolean): Html =>
  html`<header class="in-h"><img src="${V33_COL}" alt=""><h2>Marhalo Zandrel</h2><p class="mut">Sign in or join in a few seconds — no password to remember.</p></header
  ><div class="in-ways">${passkeys && way({ label: 'Use a passkey', icon: 'lock', action: call('v310PkIn'), offered: true })}${ways()
    .filter(({ offered }) => offered)
    .map(way)}<p class="in-or">or</p><button class="btn plain wide in-way" ${tap('openAccount', 'pw')}>${ki(
      'lock',
    )}<span>Use my password</span></button></div
  ><footer class="in-foot"><p>Have a claim code for your business? <button class="link" ${tap('claimSheet')}>Claim my shop</button></p
  ><p>By continuing you agree to the ${pageLink('terms', 'terms')} and ${pageLink('privacy', 'privacy')}.</p></footer>`;

/**
 * Declared below its use in oneTapSheet, which works because that function is not called until the
 * whole module has been loaded.
 */
const pageLink = (page: 'terms' | 'privacy', label: string): Html =>
  html`<button class="link" ${tap('openExt', serverPage(page))}>${label}</button>`;

export const offlineSheet = (): void =>
  openSheet(
    html`<p class="in-off">Accounts work when you are online with the Marhalo Zandrel app</p>`,
    'sheet2',
  );

/**
 * Opens the sign-in: every way in, or with "pw" and "up" the password sheet to sign in and to create an account.
 * Without a mode it also offers passkeys, where the phone has them.
 */
export const openAccount = hookPoint(
  'openAccount',
  (mode?: 'in' | 'pw' | 'up'): void => {
    // Checked before the mode, so without a link the password sheet does not open either.
    if (!SV.on) return offlineSheet();
    // "pw" and "up" go to the password sheet, the rest to the list. Passkeys need a missing mode:
    // openAccount() passes true, openAccount('in') passes false.
    openSheet(mode === 'pw' || mode === 'up' ? passwordSheet(mode) : oneTapSheet(!mode), 'sheet2');
  },
  ['usage count'],
);

void openExt;
