/*
 * Adds, lists, removes and signs in with passkeys. Both adding and signing in first fetch options
 * from the server, have the browser's credential API answer them, and send the result back as text
 * together with the `ch` they came with. The settings group is drawn with just its last row, and
 * showPasskeys fills in the rest once the server has answered.
 */
import { IN_APP } from '../../server/link/base';
import { settings } from '../../server/link/settings';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { SignIn } from '../../server/types';
import { ki } from '../../shell/icons/icons';
import { type Html, html, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { mixedText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { Passkey, PasskeyOptions } from '../types';
import { v34Done } from './signed-in';

/** Signing in with what unlocks the phone: a fingerprint, a face, the screen's code. */

/** Whether this browser can; the web view of the Android app cannot. */
export const pkOK = (): boolean => !IN_APP && isSecureContext && 'PublicKeyCredential' in window;

// ---- bytes travel as URL-safe Base64 ----

const bytes = (text: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(text.replaceAll('-', '+').replaceAll('_', '/')), sign => sign.charCodeAt(0));

/**
 * Drops the padding too; atob in the opposite direction accepts text without it. The bytes FB FF
 * become '-_8' instead of '+/8='.
 */
const text = (buffer: ArrayBuffer): string =>
  btoa(String.fromCharCode(...new Uint8Array(buffer)))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '');

const texts = (parts: Record<string, ArrayBuffer>): Record<string, string> =>
  Object.fromEntries(Object.entries(parts).map(([name, buffer]) => [name, text(buffer)]));

// ---- the two exchanges with the server ----

const DEVICES: [RegExp, Word][] = [
  [/iPhone|iPad/, 'iPhone'],
  [/Android/, 'Android phone'],
  [/Macintosh/, 'Mac'],
  [/Windows/, 'Windows computer'],
];
/**
 * The first pattern that matches gives the passkey its name in the list, so that people can tell
 * their devices apart.
 */
const deviceName = (): Word => DEVICES.find(([mark]) => mark.test(navigator.userAgent))?.[1] ?? 'This device';

/**
 * Registers a passkey for whoever is signed in. It throws when the browser or the server refuses,
 * and leaves the message to pkAdd.
 */
async function addPasskey(): Promise<void> {
  const { publicKey, ch } = await api<PasskeyOptions>('POST', 'auth/passkey/options', { mode: 'register' });
  // The list of known passkeys may be absent. When it is there, a device that already holds one of
  // them refuses to make another.
  const { challenge, user, excludeCredentials: known = [] } = publicKey;
  // The server sends the challenge and ids as text while the browser wants bytes, so these
  // properties come after the spread and replace the text ones.
  const credential = (await navigator.credentials.create({
    publicKey: {
      ...(publicKey as unknown as PublicKeyCredentialCreationOptions),
      challenge: bytes(challenge),
      user: { ...user!, id: bytes(user!.id) },
      excludeCredentials: known.map(({ id }) => ({ type: 'public-key', id: bytes(id) })),
    },
  })) as PublicKeyCredential;
  const { clientDataJSON, attestationObject } = credential.response as AuthenticatorAttestationResponse;
  const parts = texts({ id: credential.rawId, clientDataJSON, attestationObject });
  await api('POST', 'auth/passkey/register', { ch, ...parts, name: deviceName() });
}

/**
 * Names no account in the request: the server learns who it is from the credential that signed the
 * challenge.
 */
async function askPasskey(): Promise<SignIn> {
  const { publicKey, ch } = await api<PasskeyOptions>('POST', 'auth/passkey/options', { mode: 'login' });
  const credential = (await navigator.credentials.get({
    publicKey: {
      ...(publicKey as unknown as PublicKeyCredentialRequestOptions),
      challenge: bytes(publicKey.challenge),
    },
  })) as PublicKeyCredential;
  const { clientDataJSON, authenticatorData, signature } =
    credential.response as AuthenticatorAssertionResponse;
  const parts = texts({ id: credential.rawId, clientDataJSON, authenticatorData, signature });
  return api('POST', 'auth/passkey/login', { ch, ...parts });
}

/** Says what went wrong, unless the person has closed the phone's question. */
function say(error: unknown): void {
  // The browser's own refusals are DOMExceptions. NotAllowedError is what it gives when the
  // question was closed or ran out of time, so that one stays silent; failures of the server's
  // requests go to tell().
  if (error instanceof DOMException) {
    if (error.name !== 'NotAllowedError') toast(html`${error.message}`);
  } else tell(error);
}

/**
 * Failures while finishing the sign-in are caught here as well as those of the passkey itself.
 */
export async function v310PkIn(): Promise<void> {
  try {
    await v34Done(await askPasskey());
  } catch (error) {
    say(error);
  }
}

// ---- the group in the settings ----

export const passkeys = (): Html =>
  SV.user
    ? html`<section class="x-group"><h3>Passkeys</h3><div class="x-card" id="pkList">${adding()}</div></section>`
    : nothing;

/**
 * The last row of the group: a button where passkeys work, otherwise a sentence about where they
 * do. It is drawn again below the list by showPasskeys.
 */
const adding = (): Html =>
  pkOK()
    ? html`<button class="x-row" ${tap('pkAdd')}><span class="x-row-i">${ki('plus')}</span><span class="x-row-t"><b>Add a passkey (fingerprint or face)</b></span></button>`
    : html`<p class="set-row mut">Passkeys work in the browser on this phone (${settings.domain}/app), not inside this app yet.</p>`;

/**
 * The date is the first ten characters of the timestamp: '2030-01-02T08:00:00Z' shows as
 * 2030-01-02.
 */
const row = ({ id, name, created_at }: Passkey): Html =>
  html`<div class="x-row"><span class="x-row-i">🔑</span><span class="x-row-t"><b>${mixedText(name || 'Passkey')}</b><small>added ${created_at.slice(
    0,
    10,
  )}</small></span><button class="btn" ${tap('pkDel', id)}>Remove</button></div>`;

/** Reads the person's passkeys into their group. */
export async function showPasskeys(): Promise<void> {
  if (!SV.on || !SV.user) return;
  // A failed request counts as an empty list, so the group then shows just the row for adding.
  const list = await api<Passkey[]>('GET', 'me/passkeys').catch(() => []);
  // Looked up after the wait, because the settings may have been closed meanwhile; then there is
  // nothing to draw into.
  const place = $('pkList');
  if (place && Array.isArray(list)) draw(place, html`${list.map(row)}${adding()}`);
}

export async function pkAdd(): Promise<void> {
  try {
    await addPasskey();
    toast(html`Passkey added — next time sign in with your fingerprint or face`);
    // The list is fetched again instead of adding a row here, since the id that pkDel needs comes
    // from the server.
    await showPasskeys();
  } catch (error) {
    say(error);
  }
}

export async function pkDel(id: number): Promise<void> {
  try {
    await api('DELETE', `me/passkeys/${id}`);
    await showPasskeys();
  } catch (error) {
    // No question of the browser is involved in removing, so there is no closed prompt to keep
    // quiet about.
    tell(error);
  }
}
