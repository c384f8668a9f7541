/*
 * Runs the checkout against a test town whose sail is altered between opening the last screen and
 * tapping "Pay". Each test starts from the same cart, changes the rule, the hours, the status or
 * the orders on the server side, then checks what the screen says and which orders exist. A
 * changed offer must stop the first tap without an order being made; only a later tap, after the
 * notice was shown, pays.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen, toPay } from '../../../test/market';
import type { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { forgetRecords } from '../../places/catalogue/item-record';
import { V30 } from '../../places/state';
import { catalogue } from '../../server/copies/catalogue';
import { townDay } from '../../shell/calendar/dates';
import { closeSheet } from '../../shell/sheets/sheets';
import { cartTimes, v42CartAdd } from '../cart/cart';
import { v3Load } from '../offers/offers';
import type { Order } from '../types';
import { v42Checkout } from './checkout';
import { ckTick } from './checkout-changes';

/** What stood above "Pay" is what is paid, whatever its business changes while the screen is open. */

const SAIL = 'Sunset dhow sail from Shela';
const item = () => DB.items.find(({ name }) => name === SAIL)!;

let town: ReturnType<typeof freshTown>;
let guest: Awaited<ReturnType<typeof guestWithCart>>['guest'];
const orders = async () => (await guest.ask('GET', 'orders')) as Order[];

beforeAll(openMarket);
// `sells` works on `town`, so the guest and town come first. The offer is set to 09:30 with free
// cancellation before `v3Load`, and the cart is filled only after that, so every test begins with
// a sail for two at KES 5,000.
beforeEach(async () => {
  ({ town, guest } = await guestWithCart());
  await sells('free48', '09:30');
  forgetRecords();
  await v3Load();
  closeSheet();
  V30.cart = [];
  v42CartAdd(item(), 2, townDay(9), '', { time: '09:30' });
  // A second thing, so that there are steps to go through.
  v42CartAdd(DB.items.find(({ name }) => name === 'Palm-leaf basket')!, 1, '');
  // Unticked, the basket adds nothing to the sum, yet a cart of two lines is no longer the single
  // purchase that skips the steps.
  V30.cart.at(-1)!.tick = false;
  await cartTimes();
});

const sells = (pol_cancel: string, ...times: string[]) =>
  town.change({ title: SAIL, more: { times, attrs: { pol_cancel } } });

test('another rule for cancelling is read before it is paid, and the next tap agrees to it', async () => {
  await toPay();
  await seen('Free cancellation until 2 days before');
  // The screen already shows the old rule when the business changes it, so the tap that follows
  // carries terms that no longer hold.
  await sells('none', '09:30');
  await press('Pay KES 5,000');
  await seen('The rule for cancelling has changed · No refund after payment · Nothing has been paid yet');
  await seen('↩ No refund after payment');
  // The first tap has only brought up the notice. The same button, at the same price, then makes
  // the one order, under the new rule.
  expect(await orders()).toEqual([]);
  await press('Pay KES 5,000');
  await vi.waitFor(async () =>
    expect(await orders()).toMatchObject([{ cancel_rule: 'none', status: 'paid' }]),
  );
});

test('where things go, and which of them can be cancelled, stands on the last screen as it did above "Pay"', async () => {
  // With the basket ticked there is something to deliver, so the checkout asks where it goes. The
  // place and the cancelling rule are looked for twice, before and after paying.
  V30.cart.at(-1)!.tick = true;
  v42Checkout();
  await press('Next: where it goes');
  await press('Send it to where I will be');
  await press('Next: pay');
  const says = [`Brought to ${SAIL}`, `${SAIL} · ↩ Free cancellation until 2 days before`];
  for (const text of says) await seen(text);
  await press('Pay KES');
  await seen('Your shopping is paid for');
  for (const text of says) await seen(text);
});

test('two rides on one boat stand on the last screen for as many as each was paid for', async () => {
  const boat = DB.items.find(({ name }) => name === 'Airport boat to Shela')!;
  V30.cart = [];
  const ride = { time: '12:00', lands: '12:00' };
  // Both rides share boat, day and hour and differ in `people` and `key`. At KES 500 a head they
  // come to 2,000 and 1,500, which is the 3,500 on the button.
  for (const people of [4, 3])
    v42CartAdd(boat, people, townDay(9), '', { ...ride, people, key: `${people}` });
  await toPay();
  await press('Pay KES 3,500');
  await seen('See my orders');
  expect(document.querySelector('#v-k42c')).toHaveTextContent(/4 people.*KES 2,000.*3 people.*KES 1,500/s);
});

test('an hour that is gone is chosen anew before anything is paid', async () => {
  await toPay();
  // The booked 09:30 is no longer among the hours, so the screen asks for a time again and no
  // order may exist yet.
  await sells('free48', '08:00', '14:00');
  await press('Pay KES 5,000');
  await seen('It begins at 08:00 now, not at 09:30 · Nothing has been paid yet');
  await seen('Pick a time for each booking');
  expect(await orders()).toEqual([]);
});

test('what was paid on another phone is not paid again unread, and bought twice by whoever wants it twice', async () => {
  const wish = { item_id: item().srvId, qty: 2, date_for: townDay(9), note: 'Time 09:30', pay_now: true };
  // This order goes straight to the server, past the cart on this screen, with the same sail, day,
  // hour and number of people as the first line.
  await guest.ask('POST', 'orders', { ...wish, phone: '0712 345 678' });
  // The same sail a day later is no duplicate. Of the KES 10,000 in the cart, only the first 5,000
  // has been paid for already, so the total drops to the other 5,000.
  v42CartAdd(item(), 2, townDay(10), '', { time: '09:30' });
  await toPay();
  await press('Pay KES 10,000');
  await seen('You have booked and paid for this already. Book it again only if you want it twice.');
  await seen('The total is now KES 5,000');
  // The sum above the button is that of the button.
  ckTick(0, { checked: true } as HTMLInputElement);
  // Ticking the first line again is the wish to have it twice. The payment then adds two orders to
  // the one from the other phone, which makes three.
  await seen('The total is now KES 10,000');
  await press('Pay KES 10,000');
  await vi.waitFor(async () => expect(await orders()).toHaveLength(3));
});

test('what is no longer offered leaves the cart, which says so', async () => {
  await toPay();
  await town.change({ title: SAIL, status: 'hidden' });
  await (await catalogue()).readItems(true);
  await seen(`No longer offered, and out of your cart: ${SAIL}`);
  // The basket stays although it is unticked: only the hidden sail is taken out.
  expect(V30.cart.map(({ title }) => title)).toEqual(['Palm-leaf basket']);
});
