/*
 * Checks what happens when guest and business act on an order that has changed since they read it,
 * and what a guest reads who books the same thing twice. Most tests start from `booked`, which
 * makes one order and hands back helpers for both sides. An order carries a `mark` of what its
 * reader saw; sending an old one back with a new status has to give 409 and leave the order alone.
 */
import { expect, test } from 'vitest';
import type { BusinessOrder } from '../../../src/business/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { Taken } from '../../../src/places/catalogue/start-times';
import { termsOf } from '../../../src/places/orders/terms';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const SAIL = 'Sunset dhow sail from Shela';
const phone = '0712 345 678';

/** A guest has booked a sail; both sides read it, and keep what they have read. */
async function booked(change: object = {}, { pay_now = false, policy = 'free48' } = {}) {
  // `change` goes to the listing, while `policy` is set before the order is made, so the order is
  // booked under that rule. In 'mock' mode the tests read an order as paid right after `pay`, with
  // no wait.
  const { ask, signIn } = freshTown('as-read');
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' } });
  const [guest, captain] = [await signIn('guest@zandrel.example'), await signIn('captain@zandrel.example')];
  await ask('POST api/provider/cancel-policy', { policy }, captain);
  const item_id = (await ask<{ id: number }>('POST test/item', { title: SAIL, ...change })).body.id;
  const wish = { item_id, qty: 1, date_for: townDay(9), pay_now, phone };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const own = async () => (await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body;
  const sold = async () =>
    (await ask<BusinessOrder[]>(`GET api/provider/orders?code=${code}`, undefined, captain)).body[0]!;
  // Gives only the HTTP status. Without `mark` the field is left out of the request, as from
  // somebody who does not say what they have read.
  const set = async (who: typeof guest, status: string, mark?: string) =>
    (await ask(`POST api/orders/${code}/status`, { status, mark }, who)).status;
  const pay = () => ask(`POST api/orders/${code}/pay`, { phone }, guest);
  return { ask, code, guest, captain, own, sold, set, pay };
}

test('what was paid a moment ago is cancelled by nobody who has read that it costs nothing', async () => {
  // Each side reads its own mark before the payment, and both marks are out of date after it. The
  // captain's last try, with a mark read afresh, goes through.
  const { guest, captain, own, sold, set, pay } = await booked();
  const [before, unpaid] = [await own(), await sold()];
  await pay();
  expect(await set(guest, 'cancelled', before.mark)).toBe(409);
  expect(await set(captain, 'cancelled', unpaid.mark)).toBe(409);
  expect((await own()).status).toBe('paid');
  expect(await set(captain, 'cancelled', (await sold()).mark)).toBe(200);
});

test('of two who answer one request the second reads what the first has said', async () => {
  const { captain, own, sold, set, pay } = await booked({ book_type: 'request' });
  // Both answers carry this one mark. The first changes the status, which is part of what
  // `readByBusiness` compares, so the second gets 409.
  const { mark } = await sold();
  expect(await set(captain, 'awaiting_payment', mark)).toBe(200);
  expect(await set(captain, 'cancelled', mark)).toBe(409);
  expect((await own()).status).toBe('awaiting_payment');
  // Whoever said yes before the money is not asked again.
  await pay();
  expect((await own()).status).toBe('confirmed');
});

test('whose captain stays in has all their money back, whatever the rule says and wherever they cancel', async () => {
  const { ask, code, captain, guest, own, set } = await booked({}, { pay_now: true, policy: 'none' });
  // Under the rule 'none' the guest's cancellation is refused at first. Once the captain has said
  // that it is windy, the same call, still without a mark, succeeds and refunds the whole amount.
  expect(await set(guest, 'cancelled')).toBe(409);
  await ask(`POST api/orders/${code}/windy`, {}, captain);
  const { comes_back, amount } = await own();
  expect(comes_back).toBe(amount);
  expect(await set(guest, 'cancelled')).toBe(200);
  expect((await own()).refunded).toBe(amount);
});

test('a business is called at the number that it has now, and its guest reads the terms that they have paid', async () => {
  const { ask, captain, code, own } = await booked({}, { pay_now: true });
  const before = await own();
  // Three things change after the booking: the phone, the cancel rule and the start times. Only
  // the phone may show in the order, as international digits; the terms and the money that comes
  // back stay as booked.
  await ask('PATCH api/provider/profile', { phone: '0722 111 222' }, captain);
  await ask('POST api/provider/cancel-policy', { policy: 'none' }, captain);
  await ask('POST test/item', { title: SAIL, more: { times: ['05:00'] } });
  const now = await own();
  expect(now.provider).toMatchObject({ phone: '254722111222' });
  expect(termsOf(now)).toEqual(termsOf(before));
  expect(now).toMatchObject({ code, status: 'paid', comes_back: before.amount });
});

test('whoever has a house reads so in the cart of their other phone, and not that it is full', async () => {
  const { ask, guest } = await booked();
  const title = 'Fort Lane House';
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
  const day = townDay(20);
  // The same wish is sent twice: the first is paid, the second refused. The cart, asked with
  // quantity, listing and day as `2*id*day`, has to give the same sentence as that refusal.
  const wish = { item_id, qty: 2, date_for: day, pay_now: true, phone };
  await ask('POST api/orders', wish, guest);
  const says = 'You have booked and paid for this already: it stands under My trips';
  expect((await ask('POST api/orders', wish, guest)).body.error).toBe(says);
  const taken = await ask<Taken>(`GET api/taken?wishes=2*${item_id}*${day}`, undefined, guest);
  expect(taken.body).toEqual({ [`${item_id}@${day}`]: { '': says } });
});

test('who books the same thing from a second phone while the first one is asked to pay has it once', async () => {
  const { ask, signIn } = freshTown('two-phones');
  await ask('POST test/town', { playing: { host: 'silent' } });
  const guest = await signIn('guest@zandrel.example');
  const item_id = (await ask<{ id: number }>('POST test/item', { title: SAIL })).body.id;
  const book = async (wish: object = {}) => {
    const body = { item_id, qty: 2, date_for: townDay(9), pay_now: true, phone, ...wish };
    const answer = (await ask<OrderAnswer>('POST api/orders', body, guest)).body;
    // Gives the code or the error, so that a repeated booking and a refused one can be compared as
    // plain strings.
    return answer.order?.code ?? answer.error;
  };
  const first = await book();
  // Another phone number still leads to the first order, but another quantity makes a new one.
  expect([await book(), await book({ phone: '0722 000 000' })]).toEqual([first, first]);
  expect(await book({ qty: 1 })).not.toBe(first);
  await ask('POST test/wait', { ms: 60_000 });
  // Paid by now: who wants it twice has read that they have it.
  expect(await book()).toContain('You have booked and paid for this already');
  // The very wish that was just refused goes through now, because the refusal has told the guest
  // that they have it already.
  const second = await book();
  expect(second).toMatch(/^QZ/);
  expect(second).not.toBe(first);
});
