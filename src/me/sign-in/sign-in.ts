import { v319Reconnect } from '../../server/link/reconnect';
import { SV } from '../../server/state';
import { hookPoint } from '../../shell/hooks';
import { ki } from '../../shell/icons/icons';
import { V33_COL } from '../../shell/icons/pictures';
import { type Html, html, label } from '../../shell/markup';
import { type Action, call, tap } from '../../shell/operations-table';
import { hideBar } from '../../shell/parts/undo-bar';
import { openSheet, shownPart } from '../../shell/sheets/sheets';
import type { Word } from '../../words';
import { pageLink } from '../settings/server-pages';
import { pkOK } from './passkeys';
import { passwordSheet } from './password';

/** The sheet with all ways into an account. */

const way = (name: Word, icon: string, action: Action, look: 'gold' | '' = ''): Html =>
  html`<button class="btn ${look} wide in-way" ${tap(action)}>${ki(icon)}<span>${label(name)}</span></button>`;

function ways(passkeys: boolean): Html[] {
  const all: [name: Word, icon: string, action: Action, offered: boolean][] = [
    ['Use a passkey', 'lock', call('v310PkIn'), passkeys],
    ['Continue with Google', 'person', call('socialStart'), SV.social.google === true],
    ['Continue with Facebook', 'people', call('socialStart'), SV.social.facebook === true],
    ['Continue with email', 'mail', call('v34Email'), true],
    ['Continue with phone', 'phone', call('xOtp', 'sms'), SV.cfg?.sms !== false],
    ['Code by WhatsApp', 'chat', call('xOtp', 'whatsapp'), SV.cfg?.ai?.whatsapp === true],
  ];
  return all
    .filter(([, , , offered]) => offered)
    .map(([name, icon, action], at) => way(name, icon, action, at === 0 ? 'gold' : ''));
}

const oneTapSheet = (passkeys: boolean): Html =>
  html`<header class="in-h"><img src="${V33_COL}" alt=""><h2>Marhalo Zandrel</h2
  ><p class="mut">Sign in or join in a few seconds — no password to remember.</p></header>${ways(passkeys)}<p class="in-or"
  >or</p>${way('Use my password', 'lock', call('openAccount', 'pw'))}<footer class="in-foot"><p>Have a claim code for your business? <button class="link" ${tap('claimSheet')}>Claim my shop</button></p
  ><p>By continuing you agree to the ${pageLink('terms', 'terms')} and ${pageLink('privacy', 'privacy')}.</p></footer>`;

const offline = (): Html =>
  html`<p class="in-off" id="inOff">Accounts work when you are online with the Marhalo Zandrel app</p>`;

type Mode = 'in' | 'pw' | 'up';

/** The signal may be there again, and the phone has not said so: whoever still waits for the sign-in gets it. */
async function whenBack(mode?: Mode): Promise<void> {
  if ((await v319Reconnect()) && shownPart('inOff')) openAccount(mode);
}

/**
 * Opens the sign-in: every way in, or with "pw" and "up" the password sheet to sign in or to create an account.
 * Without a mode it offers passkeys too.
 */
export const openAccount = hookPoint(
  'openAccount',
  (mode?: Mode): void => {
    const sheet = mode === 'pw' || mode === 'up' ? passwordSheet(mode) : oneTapSheet(!mode && pkOK());
    openSheet(SV.on ? sheet : offline(), 'sheet2');
    hideBar();
    if (!SV.on) void whenBack(mode);
  },
  ['usage count'],
);
