/*
 * Tests receipts through the API, each time in a fresh practice town. The first test pays for
 * goods, a stay and a dinner in different ways and compares the receipts with the payments and
 * prompts that the town has kept. The second reads the receipts of a boat ride, a friend's share
 * and a place on a trip, with a cancelled ride between them. The calls build on one another: codes
 * and tokens from earlier answers are used in later ones, and money must have come before it is
 * spent.
 */
import { expect, test } from 'vitest';
import type { BoatRide } from '../../../src/boats/taxi/types';
import type { Split } from '../../../src/market/split/types';
import type { Order, OrderAnswer, Payment, ReceiptSums } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const phone = '0712345678';

test('a receipt adds up, and its numbers are those of the money that its guest has sent', async () => {
  const { ask, signIn } = freshTown('receipts');
  const [guest, friend] = await Promise.all(['guest', 'field'].map(one => signIn(`${one}@zandrel.example`)));
  const { people } = (await ask<Town>('GET test/town?people')).body;
  const person = people.find(({ email }) => email === 'guest@zandrel.example')!.id;
  // Exactly the 50 points that the dinner uses up below.
  const points = [{ person, delta: 50, reason: 'Booking', ref: '', created_at: '2026-01-01 10:00' }];
  await ask('POST test/town', { playing: { host: 'accepts' }, points });
  // Gives the prompts twenty seconds to be answered; until then their money has not come.
  const wait = () => ask('POST test/wait', { ms: 20_000 });
  const order = async (title: string, more: object = {}) => {
    const { id } = (await ask<{ id: number }>('POST test/item', { title })).body;
    return (await ask<OrderAnswer>('POST api/orders', { item_id: id, qty: 1, phone, ...more }, guest)).body
      .order;
  };
  const chest = await order('Carved chest with brass studs', { custom: 'Our initials', pay_now: true });
  // The deposit has to be in before the rest can be asked for.
  await wait();
  await ask(`POST api/orders/${chest.code}/rest`, { phone }, guest);

  const gift = { amount: 3000, to_name: 'Amina', to_phone: '0700000001', phone };
  const { voucher } = (await ask<{ voucher: { code: string } }>('POST api/vouchers', gift, friend)).body;
  // The gift must be paid before its code can pay for the dinner.
  await wait();
  const more = { date_for: townDay(9), voucher: voucher.code, use_points: 50, round_up: true, pay_now: true };
  const dinner = await order('Lantern dinner on deck', more);

  const house = await order('Fort Lane House', { date_for: townDay(9), qty: 2 });
  const split = { people: [{ name: 'Lena', phone: '' }] };
  const { shares } = (await ask<Split>(`POST api/orders/${house.code}/split`, split, guest)).body;
  // The first share is the guest's own, and the other is paid by the friend: the receipt must keep
  // the two apart.
  for (const [at, { token }] of shares.entries())
    await ask(`POST api/split/${token}/pay`, { phone }, at ? friend : guest);

  const goods = [await order('Mangrove honey'), await order('Watercolour of the roofs')];
  const codes = goods.map(({ code }) => code);
  const drop = { kind: 'room', text: 'Blue room', area: 'Shela', mode: 'direct' };
  // One payment covers both goods and the way to the door, so a single receipt number stands for
  // three sums.
  const { delivery } = (
    await ask<Payment>('POST api/shop/pay', { codes, deliver: codes, drop, phone }, guest)
  ).body;
  await wait();

  const { payments, prompts = [] } = (await ask<Town>('GET test/town?payments&prompts')).body;
  // One text for each payment or prompt, such as "number 4500", as the payer would find it on a
  // statement.
  const statement = [...payments, ...prompts].map(({ receipt, total }) => `${receipt} ${total}`);
  const receiptOf = async (code: string) => {
    const { body } = await ask<ReceiptSums & { amount: number }>(
      `GET api/me/receipt/${code}`,
      undefined,
      guest,
    );
    // Holds for each receipt read below: number and sum must match together, so a right sum under
    // a wrong number fails.
    for (const { receipt, sum } of body.paid) expect(statement).toContain(`${receipt} ${sum}`);
    return { ...body, sums: body.paid.map(({ sum }) => sum) };
  };
  // Deposit and rest came separately: 11,400 + 17,100 = 28,500.
  expect(await receiptOf(chest.code)).toMatchObject({
    guest: 'Amina Yusuf',
    amount: 28_500,
    sums: [11_400, 17_100],
  });
  // The gift and the points are named beside the 4,500 that came from the phone and are not
  // counted as money sent.
  expect(await receiptOf(dinner.code)).toMatchObject({
    sums: [4500],
    gifted: 3000,
    points: 50,
    donation: 50,
  });
  // Two shares of 9,500 make 19,000, but only the guest's own counts as a sum sent.
  expect(await receiptOf(house.code)).toMatchObject({ amount: 19_000, sums: [9500], friends: 9500 });
  const honey = await receiptOf(codes[0]!);
  const [paid] = honey.paid;
  // The receipt of the honey also lists the painting that was paid with it: 750 + 5,500 = 6,250,
  // and the fee comes on top.
  expect(paid!.with!.map(({ sum }) => sum)).toEqual([750, 5500]);
  expect([honey.amount, paid!.delivery, paid!.sum]).toEqual([750, delivery!.fee, 6250 + delivery!.fee]);
  // My trips says the same.
  expect((await ask<Order>(`GET api/orders/${codes[0]}`, undefined, guest)).body.paid_with).toEqual(paid);
});

test('a ride, a friend’s share and a place on a trip have a receipt, which says what went back', async () => {
  const { ask, signIn } = freshTown('receipts');
  // In mock mode the money comes within the request, so this test needs no waiting.
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent', captains: 'silent' } });
  const [guest, friend] = await Promise.all(['guest', 'field'].map(one => signIn(`${one}@zandrel.example`)));
  const receipt = async (code: string, who = guest) => {
    const { body } = await ask<ReceiptSums & { error?: string }>(
      `GET api/me/receipt/${code}`,
      undefined,
      who,
    );
    // A refusal comes back as its bare text, which lets the check for a stranger compare it with a
    // plain string.
    return body.error ?? { ...body, paid: body.paid.map(({ sum }) => sum) };
  };

  const way = { from: 'shela', to: 'zandrel-main', class: 'speed', kind: 'private', seats: 1, pay: 'mpesa' };
  const { code, price } = (await ask<BoatRide>('POST api/boats/rides', way, guest)).body;
  await ask(`POST api/boats/rides/${code}/pay`, { pay: 'mpesa' }, guest);
  const title = 'Shela jetty → Zandrel main jetty';
  expect(await receipt(code)).toMatchObject({
    title,
    time: expect.stringMatching(/^\d\d:\d\d$/),
    guest: 'Amina Yusuf',
    status: 'paid',
    paid: [price],
  });
  await ask(`POST api/boats/rides/${code}/cancel`, {}, guest);
  // The ride was cancelled unused, so the whole price is due back.
  expect(await receipt(code)).toMatchObject({ status: 'refunded', refunded: price, due_back: price });
  expect(await receipt(code, friend)).toBe('There is no such order');

  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title: 'Fort Lane House' })).body;
  const wish = { item_id, qty: 2, date_for: townDay(9), phone };
  const house = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const split = { people: [{ name: 'Lena', phone: '' }] };
  const { shares } = (await ask<Split>(`POST api/orders/${house.code}/split`, split, guest)).body;
  // Only the friend pays here. The token of the share takes the place of an order code when the
  // receipt is asked for.
  await ask(`POST api/split/${shares[1]!.token}/pay`, { phone }, friend);
  expect(await receipt(shares[1]!.token, friend)).toMatchObject({ title: 'Fort Lane House', paid: [9500] });

  const slug = 'festival-from-nairobi';
  const join = { party: 1, kind: 'friends', private: [], needs: '', phone, pay: 'full', group: '' };
  await ask(`POST api/trips/${slug}/join`, join, friend);
  expect(await receipt(slug, friend)).toMatchObject({ status: 'paid', amount: expect.any(Number) });
});
