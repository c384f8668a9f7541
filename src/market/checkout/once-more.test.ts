/*
 * Drives the real cart and checkout page as one guest and checks what a second purchase finds from
 * the first: the address, the phone number, the chosen option. Before each test the guest is made
 * anew and the cart emptied. Within a test, what the checkout keeps in shared state carries over
 * from one purchase to the next, and that is what the expectations read.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import { DB } from '../../places/catalogue/db';
import { readOrders } from '../../places/orders/my-orders';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { v42CartAdd } from '../cart/cart';
import { V337 } from '../delivery/delivery';
import { lastPlace } from '../delivery/last-place';
import type { Order } from '../types';
import { v42Checkout } from './checkout';

/** Whoever buys a second time finds what still holds, and nothing that was for the first. */

const named = (title: string): CatalogueItem => DB.items.find(({ name }) => name === title)!;

let { town, guest } = {} as Awaited<ReturnType<typeof guestWithCart>>;

beforeAll(openMarket);
beforeEach(async () => {
  ({ town, guest } = await guestWithCart());
  // The cart is module state and would outlive a test; the last test expects exactly one line in
  // it.
  V30.cart = [];
});

/** The house in which they sleep, booked here. */
async function sleepsIn(title: string, since: number): Promise<void> {
  const item = { id: named(title).srvId!, title };
  // `since` counts days from today, and the nights make up for it, so that each stay ends on day
  // 2: -1 gives three nights from yesterday, 0 two from today, 1 a single night from tomorrow.
  const stay = { code: title, cat: 'stay', status: 'paid', qty: 2 - since, date_for: townDay(since), item };
  await town.set({ orders: [{ ...stay, person: guest.user.id, amount: 0, made: now(), note: '' }] });
  await readOrders();
}

const shopping = async (): Promise<string> => {
  v42CartAdd(named('Kaimati in syrup'), 1);
  // Without an argument it begins at step 0, so one press leads to the step that asks for the
  // place.
  v42Checkout();
  await press('Next: where');
  await seen('where should it go?');
  return V337.dl.text;
};

test('what is brought goes to the house in which they sleep now, and to the room that they have named there', async () => {
  await sleepsIn('Tower house for six', -1);
  expect(await shopping()).toBe('Tower house for six');
  const top = 'Tower house for six, top room';
  await run(call('dropText', top));
  await run(call('k37Spot', top));
  expect([await shopping(), lastPlace.get()]).toEqual([top, top]);
  await sleepsIn('Fort Lane House', 0);
  // The room belonged to the former house, so with another stay it must be gone from both.
  expect([await shopping(), lastPlace.get()]).toEqual(['Fort Lane House', '']);
});

test('the room that was named before the visit still stands there on its first day', async () => {
  await sleepsIn('Tower house for six', 1);
  await shopping();
  const room = 'Tower house for six, top room';
  await run(call('dropText', room));
  // Tomorrow is the day on which this stay begins.
  V337.dl.when = `${townDay(1)}T18:00`;
  expect(await shopping()).toBe(room);
});

test('a friend pays once, and where the phone stood is forgotten with the order', async () => {
  const phone = () => document.querySelector<HTMLInputElement>('#ckForm [name="phone"]')!;
  await shopping();
  // Read before the friend's number replaces it, to compare at the end.
  const own = phone().value;
  await run(call('v337DL', 'area', 'Shela'));
  Object.assign(V337.dl, { lat: -2.27, lng: 40.9 });
  await run(call('ckSet', 'phone', '0711222333'));
  await run(call('v42Ck'));
  await press('Next: pay');
  await press('Pay KES');
  await seen('Your shopping is paid for');
  expect((await guest.ask('GET', 'orders')) as Order[]).toHaveLength(1);
  await shopping();
  // A finished checkout leaves `ck.done` set, at which `v42Checkout` empties the phone.
  expect([phone().value, V337.dl.lat]).toEqual([own, null]);
});

test('a thing is bought again in the option of last time, and asked where it goes', async () => {
  const { srvId } = named('Striped kikoi');
  const order = { item_id: srvId, qty: 2, variant_id: 3, pay_now: true, phone: '0700000001', collect: true };
  await guest.ask('POST', 'orders', { ...order, shown: 2 * 1530 });
  await run(call('v5Again'));
  await press('Large, with fringes');
  await seen('Add to cart');
  await vi.waitFor(() => expect(document.querySelector('#k7p')).toHaveTextContent('KES 1,530'), 10_000);
  await press('Add to cart');
  // The quantity is entered nowhere here: 2 comes from the earlier order.
  expect(V30.cart).toMatchObject([{ qty: 2, option: 'Large, with fringes' }]);
});
