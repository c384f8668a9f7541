/*
 * Plays gifts, points and trip lists through the routes of a fresh town, the way the app would
 * call them. `giving` sets up the town, signs in a buyer and a receiver and hands back short calls
 * for buying, booking and waiting. Payments move on with the town's clock, so a test has to call
 * `wait` before it can expect money to have come. Amounts are checked against one sail that costs
 * 2,500 a place and a gift of 6,000.
 */
import { expect, test } from 'vitest';
import type {
  GiftAnswer,
  PointsAnswer,
  SharedList,
  TripList,
  Voucher,
} from '../../../src/market/gifts/types';
import type { Order, OrderAnswer, PaymentState } from '../../../src/market/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

/**
 * Waiting is counted in beats of this many milliseconds; `wait(2)` moves the town on by 8,000. An
 * ordinary gift is paid after one.
 */
const BEAT = 4000;
const phone = '0712 345 678';
const GIFT = { amount: 6000, to_name: 'Asha', to_phone: '0700000003', message: 'Karibu!', phone };

/**
 * `playing` changes how the town behaves, such as how a payment prompt ends, and is set before
 * anybody signs in or pays. The sail's id is asked for by title, so the title must match the one
 * in the town's data.
 */
async function giving(playing: object = {}) {
  const { ask, signIn } = freshTown('gifts');
  await ask('POST test/town', { playing: { host: 'silent', ...playing } });
  const [giver, asha] = [await signIn('guest@zandrel.example'), await signIn('field@zandrel.example')];
  const sail = (await ask<{ id: number }>('POST test/item', { title: 'Sunset dhow sail from Shela' })).body
    .id;
  const wait = (beats: number) => ask('POST test/wait', { ms: beats * BEAT });
  return {
    ask,
    signIn,
    giver,
    asha,
    wait,
    give: async (more: object = {}) =>
      (await ask<GiftAnswer>('POST api/vouchers', { ...GIFT, ...more }, giver)).body,
    // Books as the receiver, not the buyer. A refusal comes back as `error` in the body instead of
    // being thrown, so tests can read either.
    book: async (voucher: string, qty = 1, more: object = {}) =>
      (
        await ask<OrderAnswer & { error?: string }>(
          'POST api/orders',
          { item_id: sail, qty, date_for: townDay(9), voucher, ...more },
          asha,
        )
      ).body,
    mine: async () => (await ask<Voucher[]>('GET api/me/vouchers', undefined, giver)).body,
  };
}

test('a paid gift books until it is used up, and a cancelled booking gives its part back', async () => {
  const { give, book, mine, wait, ask, asha, giver } = await giving();
  const { voucher, code } = await give();
  // This has to come before the first `wait`: one beat later the gift is paid and the same booking
  // would go through.
  expect((await book(voucher.code)).error).toBe('This gift code is not paid yet');
  await wait(1);
  expect((await ask<PaymentState>(`GET api/payments/${code}`, undefined, giver)).body).toMatchObject({
    status: 'paid',
    link: '?go=gifts',
  });
  const told = async () =>
    (await ask<{ notes: { title: string; body: string }[] }>('GET api/me/notes', undefined, asha)).body.notes;
  expect((await told())[0]).toMatchObject({
    title: 'A gift for you',
    body: expect.stringContaining(voucher.code),
  });

  // Two places take 5,000 of the 6,000, so nothing is left to pay. The code is sent in small
  // letters to show that case does not matter.
  const whole = (await book(voucher.code.toLowerCase(), 2)).order;
  expect([whole.status, whole.amount, whole.gifted]).toEqual(['paid', 0, 5000]);
  // Only 1,000 is left for a place at 2,500, so 1,500 still has to be paid and the gift is empty.
  const part = (await book(voucher.code, 1, { date_for: townDay(10) })).order;
  expect([part.status, part.amount, part.gifted]).toEqual(['awaiting_payment', 1500, 1000]);
  expect((await book(voucher.code)).error).toBe('This gift code is used up');
  await ask(`POST api/orders/${part.code}/status`, { status: 'cancelled' }, asha);
  // The cancelled booking gives back its 1,000; the 5,000 of the first one stays spent.
  expect(await mine()).toMatchObject([{ status: 'live', amount: 6000, balance: 1000 }]);
  // Their phone has forgotten the code since it was used up.
  expect(await told()).toContainEqual(
    expect.objectContaining({
      title: 'There is money on your gift again',
      body: `KES 1,000 · ${voucher.code}`,
    }),
  );
});

test('a gift that went to a wrong number has a new code, and the old one pays nothing', async () => {
  const { give, book, mine, wait, ask, asha, giver } = await giving();
  const { voucher } = await give({ to_phone: '0700000009' });
  await wait(1);
  const send = (who: typeof giver) =>
    ask<Voucher>(`POST api/vouchers/${voucher.code}/number`, { to_phone: '0700000003' }, who);
  // Somebody who did not buy the gift tries first and gets 409; the buyer's call after it still
  // works, so the refusal has changed nothing.
  expect((await send(asha)).status).toBe(409);
  const { code } = (await send(giver)).body;
  expect(await mine()).toMatchObject([{ code, to_phone: '254700000003', balance: 6000 }]);
  expect((await book(voucher.code)).error).toBe('This gift code is not known');
  expect((await book(code)).order).toMatchObject({ status: 'paid', gifted: 2500 });
});

test.each(['now', 'in a file of before'])(
  'whoever has booked with a gift by mistake hears nothing of it any more; whoever has it now does: %s',
  async when => {
    const { give, book, mine, wait, ask, signIn, asha, giver } = await giving();
    const { voucher } = await give();
    await wait(1);
    const { code } = (await book(voucher.code)).order;
    const friend = await signIn('captain@zandrel.example');
    await ask(`POST api/vouchers/${voucher.code}/number`, { to_phone: '0700000002' }, giver);
    if (when !== 'now') {
      // The second case takes `lost` off each use, puts the gifts back and restarts the town. The
      // same expectations have to hold for data that was kept without that field.
      const { vouchers = [] } = (await ask<Town>('GET test/town?vouchers')).body;
      const before = vouchers.map(one => ({ ...one, uses: one.uses.map(({ lost, ...use }) => use) }));
      await ask('POST test/town', { vouchers: before });
      await ask('POST test/restart', {});
    }
    const read = async () => (await ask<Order>(`GET api/orders/${code}`, undefined, asha)).body;
    // The booking was paid with 2,500 of the gift, yet its guest is shown 0 to come back, because
    // the gift now belongs to somebody else.
    expect((await read()).credit_back).toEqual({ points: 0, gifted: 0 });
    await ask(`POST api/orders/${code}/status`, { status: 'cancelled' }, asha);
    const [gift] = await mine();
    expect(gift!.balance).toBe(6000);
    // Looks for the gift's present code anywhere in a person's notes, whatever the title. The new
    // receiver must have it, the one who booked must not.
    const told = async (who: typeof asha) =>
      JSON.stringify((await ask('GET api/me/notes', undefined, who)).body).includes(gift!.code);
    expect([await told(asha), await told(friend)]).toEqual([false, true]);
    expect((await read()).message ?? '').not.toContain('gift');
  },
);

// The columns are how the prompt ends, the beats to wait, and the status and balance expected
// then. Money that comes twice counts once: 6,000, not 12,000.
test.each([
  ['failed', 1, 'failed', 0],
  ['late', 4, 'failed', 0],
  ['twice', 3, 'live', 6000],
])('a gift whose prompt is %s is worth what came', async (prompt, beats, status, balance) => {
  const { give, mine, wait } = await giving({ prompt });
  await give();
  await wait(beats);
  expect(await mine()).toMatchObject([{ status, balance }]);
});

// Each row spoils one field of a gift that is otherwise good, so the error can come from that
// field alone.
test.each([
  [{ to_phone: '12' }, 'Write their number with its country: +44…'],
  [{ phone: '+44 7700 900123' }, 'Add a Kenyan phone number for M-Pesa'],
  [{ amount: 20 }, 'Type a whole number from 500 to 200,000'],
])('a gift with %o is refused', async (wrong, error) => {
  const { give } = await giving();
  expect(await give(wrong)).toEqual({ error });
});

test('points of an order whose place was gone when the money came go back too', async () => {
  const { ask, asha, book, wait } = await giving({ prompt: 'late', hold: 0 });
  // `person` is a placeholder that is replaced by the real id when the entry is stored.
  const entry = { person: 0, delta: 300, reason: 'Booking', ref: '', created_at: '2026-01-01 10:00' };
  const { id } = (await ask<{ user: { id: number } }>('GET api/me', undefined, asha)).body.user;
  await ask('POST test/town', { points: [{ ...entry, person: id }] });
  const { order } = await book('', 1, { use_points: 300, pay_now: true, phone });
  // 300 points take 300 off the price: 2,500 − 300 = 2,200.
  expect(order.amount).toBe(2200);
  await wait(2);
  // The sail is paused between the two waits, after the payment was started and before its money
  // arrives. Pausing it before `book` would test a refused booking instead.
  await ask('POST test/item', { title: 'Sunset dhow sail from Shela', status: 'paused' });
  await wait(2);
  expect((await ask<Order>(`GET api/orders/${order.code}`, undefined, asha)).body.status).toBe('cancelled');
  expect((await ask<PointsAnswer>('GET api/me/points', undefined, asha)).body.balance).toBe(300);
});

test('a trip list opens for anybody who has its link', async () => {
  const { ask, giver } = await giving();
  const list = { title: 'Our Zandrel week', items: ['sail-sunset', 'shop:silver-lane'] };
  const { token, link } = (await ask<TripList>('POST api/lists', list, giver)).body;
  expect(new URL(link).searchParams.get('list')).toBe(token);
  // Nobody is signed in for this call; the token alone opens the list.
  const shared = (await ask<SharedList>(`GET api/lists/t/${token}`)).body;
  expect(shared).toEqual({ ...list, link, by: 'Amina Yusuf' });
  expect((await ask('GET api/lists/t/1')).status).toBe(404);
  expect((await ask<TripList[]>('GET api/lists/mine', undefined, giver)).body).toMatchObject([list]);
});
