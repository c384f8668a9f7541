/*
 * Checks what becomes of a kept try: which fate its orders meet, when two requests count as the
 * same order, and when a try is dropped or hidden. Most tests pass hand-made entries to plain
 * functions; the last two go through storage and clean up with `forgetTry`, so nothing leaks
 * onwards.
 */
import { expect, test, vi } from 'vitest';
import { forgetPerson, signedIn } from '../../server/account/account';
import { KEYS_KNOWN } from '../../server/requests/write-life';
import type { User } from '../../server/types';
import { clock } from '../../shell/clock';
import type { Order, OrderRequest, OrderStatus } from '../types';
import { type Fate, fate, sameOrder } from './to-pay';
import { cartUnanswered, forgetTry, keepTry, ONE, readTry, type Try } from './try';

const BODY: OrderRequest = { item_id: 7, qty: 2, date_for: '2026-12-24', phone: '0700000001' };
const MORE = { ...BODY, qty: 3 };

const entry = (status?: OrderStatus, sent = true) => ({
  line: 'a',
  body: BODY,
  key: 'k',
  sent,
  order: status && ({ status, code: 'QZ' } as Order),
});

// The columns after the status are the fates for `BODY`, `MORE` and nothing wanted. Without an
// answer even a changed wish has to wait, since the first request may have arrived.
test.each<[status: OrderStatus | undefined, same: Fate, changed: Fate, gone: Fate]>([
  [undefined, 'wait', 'wait', 'leave'],
  ['requested', 'placed', 'cancel', 'cancel'],
  ['awaiting_payment', 'pay', 'cancel', 'cancel'],
  ['failed', 'pay', 'cancel', 'cancel'],
  ['paid', 'placed', 'placed', 'placed'],
  ['completed', 'placed', 'placed', 'placed'],
  ['cancelled', 'forget', 'forget', 'forget'],
])('an order that is %s: wanted as it was %s, wanted otherwise %s, not wanted %s', (status, ...fates) => {
  expect([BODY, MORE, undefined].map(wanted => fate(entry(status), wanted))).toEqual(fates);
});

test('an order that never left the phone is forgotten', () => {
  expect(fate(entry(undefined, false), BODY)).toBe('forget');
});

test('a paid thing beside the cart is what is wanted, however it is paid now, and not another thing', () => {
  const paid = { ...entry('paid'), line: ONE };
  // How it is paid is left out of the comparison for a bought thing; another `item_id` is not.
  expect(fate(paid, { ...BODY, pay_now: true, voucher: 'GIFT' })).toBe('placed');
  expect(fate(paid, { ...BODY, item_id: 8 })).toBe('forget');
});

test('a payment without its answer is asked about in the cart only when it was for the cart', () => {
  const payment = { path: 'orders/QZ/pay', body: {}, key: 'p', codes: ['QZ'], sent: true };
  // This order has its answer, so only the payment can make the cart count as unanswered, and only
  // through a cart line with its code.
  const ordered = entry('awaiting_payment');
  const asks = (orders: Try['orders']): boolean => cartUnanswered({ orders, payment });
  expect([[ordered], [{ ...ordered, line: ONE }], []].map(asks)).toEqual([true, false, false]);
});

test('another phone number does not make another order, nor does a field that says nothing', () => {
  expect(sameOrder(BODY, { ...BODY, phone: '0711111111', note: '', gift: undefined })).toBe(true);
  expect(sameOrder(BODY, { ...BODY, gift: 1 })).toBe(false);
});

test('a try is held when the phone is full, and what no server knows any more is not sent again', () => {
  vi.spyOn(Storage.prototype, 'setItem').mockThrow(new Error('full'));
  const at = Date.now();
  keepTry({ orders: [{ ...entry(), at }] });
  expect(readTry().orders).toHaveLength(1);
  // The entry has no order, so its age alone decides whether it is still read.
  vi.spyOn(clock, 'now').mockReturnValue(at + KEYS_KNOWN);
  expect(readTry().orders).toEqual([]);
  vi.restoreAllMocks();
  forgetTry();
});

test('a try belongs to whoever began it, also when their sign-in ends on the way', () => {
  const guest = { token: 'a', user: { id: 7, name: 'Amina' } as User };
  signedIn(guest);
  const kept = readTry();
  kept.orders.push(entry());
  forgetPerson();
  // Stored under the `who` that `readTry` noted, not under whoever is signed in now.
  keepTry(kept);
  expect(readTry().orders).toEqual([]);
  signedIn(guest);
  expect(readTry().orders).toHaveLength(1);
  forgetTry();
});
