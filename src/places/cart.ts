import type { CartLine } from '../market/types';
import { kept } from '../server/account/kept';
import { storedJson } from '../shell/storage/stored';

/** The cart as it is kept on the phone; `V30.cart` is the one that all screens read. */
export const cartStore = kept<CartLine[]>('qz30-cart', [], (own, before) => [...own, ...before], [
  { id: '', qty: 1, date: '', note: '' },
]);

/** What this phone has put into the cart, the newest first. */
export const bought = storedJson<string[]>('qz37-bought', []);
