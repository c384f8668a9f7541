import { XS } from '../../shell/explore/explore-state';
import { after, before, hookPoint } from '../../shell/hooks';
import { forgetOwnCopies } from '../copies/offline-copies';
import { api } from '../requests/api';
import { lastPhone } from '../requests/layers/retry';
import { SV } from '../state';
import type { Me, SignIn } from '../types';
import { takeShops } from './of-business';
import { forgetKnown, keepPerson, knownPerson, settlePerson, whose } from './person';

/** A sign-in; one that came by a link does not say whose it is. */
type Entry = Pick<SignIn, 'token'> & Partial<SignIn>;

/** Takes over what a sign-in gave; `readAccount` fills in the rest. */
export function signedIn({ token, user }: Entry): void {
  SV.token = token;
  SV.user = user ?? null;
  if (user) keepPerson(user);
}

/** Who is signed in has just been read, from the server or from the phone. */
export const accountKnown = hookPoint('accountKnown', async (): Promise<void> => {}, ['view as']);

/** Asks who the holder of the token is and what belongs to them. */
export async function readAccount(): Promise<Me> {
  const { token } = SV;
  const me = await api<Me>('GET', 'me');
  if (token === SV.token) {
    SV.user = me.user;
    SV.asked = me.asked ?? [];
    SV.following = me.following ?? [];
    SV.agent = me.agent === true;
    SV.guide = me.guide === true;
    keepPerson(me.user);
    takeShops(me.shops ?? [], me.provider ?? null);
    await accountKnown();
  }
  return me;
}

/** Takes over a sign-in, with nothing left of whoever was signed in before. */
export async function enter(answer: Entry): Promise<Me | undefined> {
  clearAccount();
  signedIn(answer);
  // Without this answer the person is signed in all the same; the next start asks again.
  return readAccount().catch(() => undefined);
}

/**
 * After a sign-out, or when the server has ended the sign-in or the account: nothing of the person stays for the next one on
 * this phone. What they have gathered, and still have to send, waits for them.
 */
export function forgetPerson(): void {
  const id = whose();
  // The server may say so before it has said who they were.
  SV.user ??= knownPerson() ?? null;
  if (id) forgetOwnCopies(id);
  lastPhone.remove();
  forgetKnown();
  SV.token = '';
  clearAccount();
}

/** The person is gone or another one: features forget here what they hold of them. */
export const clearAccount = hookPoint('clearAccount', (): void => {
  Object.assign(SV, { user: null, shop: null, shops: [], asked: [], following: [], as: '' });
  Object.assign(SV, { agent: false, guide: false });
  Object.assign(XS, { orders: 0, ordAt: 0, others: 0 });
  settlePerson();
}, ['delivery place', 'view as']);

/** Empties fields of a record that the page holds; gives the way back, for those that nobody has filled since. */
export function emptied<T extends object>(record: T, empty: Partial<T>): () => void {
  const fields = (Object.keys(empty) as (keyof T)[]).map(
    name => [name, record[name], JSON.stringify(empty[name])] as const,
  );
  Object.assign(record, empty);
  return () => {
    for (const [name, before, none] of fields)
      if (JSON.stringify(record[name]) === none) record[name] = before;
  };
}

/**
 * What open screens hold of their person goes with them, and is there again when the same one signs in over those screens.
 * `take` empties it and gives the way back.
 */
export function goesWithPerson(name: string, take: () => (() => void) | Promise<() => void>): void {
  let left: { who: number; back: ReturnType<typeof take> } | undefined;
  before('clearAccount', name, () => {
    if (SV.user) left = { who: SV.user.id, back: take() };
  });
  after('otherPerson', name, () => {
    const { who, back } = left ?? {};
    if (!whose()) return;
    left = undefined;
    if (who === whose()) void Promise.resolve(back).then(goes => goes?.());
  });
}
