/*
 * Lets a person add passkeys to their account and sign in with one. Both ways begin at the options
 * route, which keeps a random challenge under the text ch; the browser sends ch back with its
 * answer, and checkAnswer uses the challenge up. Registering then cuts the public key out of the
 * attestation and stores it on the person, while a login finds that key by its credential and
 * verifies the signature with it.
 */
import { createHash, createPublicKey, randomBytes, verify } from 'node:crypto';
import type { Passkey, PasskeyOptions } from '../../src/me/types';
import type { SignIn } from '../../src/server/types';
import { townTime } from '../../src/shell/calendar/dates';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import { oneOf, text } from '../asking/fields';
import { nextId } from '../store/town';
import { signIn } from './accounts';
import { momentary } from './momentary';
import { ownAccount } from './rights';

interface KeptPasskey extends Passkey {
  /** The phone's own name for it, and its public key on the curve P-256: all URL-safe Base64. */
  credential: string;
  x: string;
  y: string;
}

declare module '../store/town' {
  interface Person {
    passkeys?: KeptPasskey[];
  }
}

/** Passkeys: the phone keeps a private key, the town its public half. */
export const passkeyRoutes: Routes = {
  'POST auth/passkey/options': (ask): PasskeyOptions => {
    const mode = oneOf(ask.body, 'mode', ['register', 'login']);
    // The town finds the challenge again by ch; the phone signs over the challenge alone.
    const [ch, challenge] = [secret(), secret()];
    challenges(ask.town).set(ch, challenge);
    return { ch, publicKey: { challenge, ...(mode === 'register' ? forNewKey(ask) : {}) } };
  },
  'POST auth/passkey/register': ask => {
    const person = ownAccount(ask);
    checkAnswer(ask, 'webauthn.create');
    const key = newKeyIn(bytes(ask, 'attestationObject'), ask);
    const name = text(ask.body, 'name');
    person.passkeys ??= [];
    person.passkeys.push({ id: nextId(ask.town), name, created_at: townTime(Date.now()), ...key });
  },
  'POST auth/passkey/login': (ask): SignIn => {
    const client = checkAnswer(ask, 'webauthn.get');
    const credential = text(ask.body, 'id', 'long');
    // A login names no account: the credential leads to its owner, which works because forNewKey
    // asks for keys that the phone can find by itself.
    const owner = ask.town.people.find(({ passkeys }) =>
      passkeys?.some(key => key.credential === credential),
    );
    const key = owner?.passkeys?.find(one => one.credential === credential);
    const said = bytes(ask, 'authenticatorData');
    checkPlace(ask, said);
    // WebAuthn signs the authenticator data followed by the hash of the client data, so this order
    // must stay.
    const signed = Buffer.concat([said, client]);
    if (!key || !verify('sha256', signed, publicKey(key), bytes(ask, 'signature')))
      refuse(403, 'This passkey is not known here — sign in another way');
    return signIn(ask.town, owner!);
  },
  'GET me/passkeys': (ask): Passkey[] =>
    (signedIn(ask).passkeys ?? []).map(({ id, name, created_at }) => ({ id, name, created_at })),
  'DELETE me/passkeys/:id': ask => {
    const person = ownAccount(ask);
    person.passkeys = person.passkeys?.filter(({ id }) => id !== Number(ask.params.id));
  },
};

/** Challenges that wait for their answer. */
const challenges = momentary<string>();

const secret = (): string => randomBytes(32).toString('base64url');
const sha256 = (data: Uint8Array | string): Buffer => createHash('sha256').update(data).digest();

const bytes = ({ body }: Ask, name: string): Buffer => Buffer.from(text(body, name, 'long'), 'base64url');

const ES256 = -7;

function forNewKey(ask: Ask): Omit<PasskeyOptions['publicKey'], 'challenge'> {
  const { id, name, email, phone, passkeys = [] } = signedIn(ask);
  const login = email || phone;
  return {
    rp: { name: 'Marhalo Zandrel' },
    user: { id: sha256(`${id}`).toString('base64url'), name: login, displayName: name || login },
    pubKeyCredParams: [{ type: 'public-key', alg: ES256 }],
    authenticatorSelection: { residentKey: 'required' },
    excludeCredentials: passkeys.map(({ credential }) => ({ type: 'public-key', id: credential })),
  };
}

/** Sees that the browser answered this very question, and gives the part of its answer that is signed. */
function checkAnswer(ask: Ask, type: string): Buffer {
  const ch = text(ask.body, 'ch');
  const challenge = challenges(ask.town).get(ch);
  // Taken away before the answer is looked at, so a challenge gets one try, even a failed one.
  challenges(ask.town).delete(ch);
  const said = bytes(ask, 'clientDataJSON');
  let client: { type?: unknown; challenge?: unknown } = {};
  try {
    client = JSON.parse(`${said}`);
  } catch {
    // Refused below.
  }
  // An unknown ch and client data without a challenge would both give undefined and so match; the
  // first test stops that.
  if (!challenge || client.challenge !== challenge || client.type !== type)
    refuse(400, 'This took too long — try again');
  return sha256(said);
}

/** A passkey is made and used for one web address; the town's own counts. */
function checkPlace(ask: Ask, said: Buffer): void {
  if (!said.subarray(0, 32).equals(sha256(new URL(ask.base).hostname)))
    refuse(400, 'This passkey belongs to another web address');
}

/** The new key lies at fixed places behind the mark "authData": flags, then the credential's name, then the point. */
function newKeyIn(attestation: Buffer, ask: Ask): Pick<KeptPasskey, 'credential' | 'x' | 'y'> {
  // The CBOR length after the mark takes two bytes when it starts with 0x58; otherwise three are
  // skipped.
  const mark = attestation.indexOf('authData') + 'authData'.length;
  const said = attestation.subarray(mark + (attestation[mark] === 0x58 ? 2 : 3));
  checkPlace(ask, said);
  // Before the credential come 32 bytes of address hash, 1 of flags, 4 of counter, 16 of model and
  // 2 of length: 55.
  const from = 55;
  const to = from + (said.length > from ? said.readUInt16BE(from - 2) : 0);
  const part = (start: number, end: number): string => said.subarray(start, end).toString('base64url');
  // With a credential of 16 bytes, "to" is 71: x is cut from 81 to 113 and y from 116 to 148, 32
  // bytes each, with CBOR labels in between.
  const key = { credential: part(from, to), x: part(to + 10, to + 42), y: part(to + 45, to + 77) };
  try {
    // Built only to see whether it throws, so that a bad point is refused now and not at login.
    publicKey(key);
  } catch {
    refuse(400, 'This kind of passkey is not known here');
  }
  return key;
}

const publicKey = ({ x, y }: Pick<KeptPasskey, 'x' | 'y'>) =>
  createPublicKey({ format: 'jwk', key: { kty: 'EC', crv: 'P-256', x, y } });
