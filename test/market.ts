import { expect, vi } from 'vitest';
import { cartPrices, v42CartAdd } from '../src/market/cart/cart';
import { v42Checkout } from '../src/market/checkout/checkout';
import { installMarket } from '../src/market/install';
import { V42 } from '../src/market/state';
import { v30Item } from '../src/places/catalogue/find';
import { installPlaces } from '../src/places/install';
import { V30 } from '../src/places/state';
import { installServer } from '../src/server/install';
import { svInit } from '../src/server/link/start';
import { SV } from '../src/server/state';
import { add, townDay, weekdayOf } from '../src/shell/calendar/dates';
import { openWith, press } from './frame';
import { freshTown } from './town';

/** What tests of buying share: the app with its market, and a guest with a full cart in a town of their own. */

/** Everything of the app that buying needs, once for each file. */
export function openMarket(): void {
  openWith(installServer, installPlaces, installMarket);
}

export const tell = (what: string, body: object): Promise<Response> =>
  fetch(`${SV.base}/test/${what}`, { method: 'POST', body: JSON.stringify(body) });
export const play = (playing: object): Promise<Response> => tell('town', { playing });

/** A Wednesday ahead: some businesses rest on Fridays, others on Sundays. */
export const allOpenOn = (day = townDay(9)): string => add(day, (9 - weekdayOf(day)) % 7);

export const put = (id: string, qty: number): void => v42CartAdd(v30Item(id)!, qty, townDay(9));

/** A guest who has a sail and a house in the cart. */
export async function guestWithCart() {
  const town = freshTown();
  await play({ beat: 0, host: 'silent' });
  const guest = await town.as('guest@zandrel.example');
  SV.token = guest.token;
  await svInit();
  Object.assign(V42.ck, { phone: '', pay: 'mpesa', voucher: '', points: 0, done: null, trouble: null });
  V30.cart = [];
  put('sail-sunset', 2);
  put('stay-fort-house', 2);
  return { town, guest };
}

export const screen = (text: string) =>
  vi.waitFor(() => expect(document.querySelector('#frame')).toHaveTextContent(text), 20_000);

/** The same for what can be read now: not what lies under another screen. */
export const seen = (text: string) =>
  vi.waitFor(() => expect(document.querySelector<HTMLElement>('#frame')!.innerText).toContain(text), 20_000);

/** Goes through the steps to the button that pays; its sum is that of the day. */
export async function toPay(): Promise<void> {
  v42Checkout();
  await cartPrices();
  await press('Next: details');
  await press('Next: pay');
}
