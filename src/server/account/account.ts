import { XS } from '../../shell/explore/explore-state';
import { hookPoint } from '../../shell/hooks';
import { forgetOwnCopies } from '../copies/offline-copies';
import { api } from '../requests/api';
import { lastPhone } from '../requests/retry';
import { SV } from '../state';
import type { Me, SignIn } from '../types';
import { forgetKnown, keepPerson, whose } from './person';

/** Takes over what a sign-in gave; `readAccount` fills in the rest. */
export function signedIn({ token, user }: SignIn): void {
  SV.token = token;
  SV.user = user;
  keepPerson(user);
}

/** Asks who the holder of the token is and what belongs to them. */
export async function readAccount(): Promise<Me> {
  const { token } = SV;
  const me = await api<Me>('GET', 'me');
  if (token === SV.token) {
    SV.user = me.user;
    SV.shop = me.provider;
    SV.shops = me.shops ?? [];
    SV.following = me.following ?? [];
    SV.agent = me.agent;
    keepPerson(me.user);
  }
  return me;
}

/** After a sign-out or the end of an account: nothing of the person stays but what they still have to send. */
export function forgetPerson(): void {
  const id = whose();
  if (id) forgetOwnCopies(id);
  lastPhone.remove();
  forgetKnown();
  SV.token = '';
  clearAccount();
}

/** The person is gone or another one: features forget here what they hold of them. */
export const clearAccount = hookPoint('clearAccount', (): void => {
  Object.assign(SV, { user: null, shop: null, shops: [], following: [], as: '', agent: false });
  Object.assign(XS, { orders: 0, ordAt: 0 });
}, ['orders', 'chats', 'delivery place']);
