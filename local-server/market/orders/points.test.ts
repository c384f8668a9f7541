import { expect, test } from 'vitest';
import type { MySailSeat, SailList, SailPaid } from '../../../src/boats/sails/types';
import type { PointsAnswer } from '../../../src/market/gifts/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const phone = '0712 345 678';

/** A guest with so many points. */
async function withPoints(balance: number) {
  const { ask, signIn } = freshTown('points');
  const headers = await signIn('guest@zandrel.example');
  const guest = <T>(road: string, body?: object) => ask<T>(road, body, headers);
  const { id } = (await guest<{ user: { id: number } }>('GET api/me')).body.user;
  const entry = { person: id, delta: balance, reason: 'Booking', ref: '', created_at: '2026-01-01 10:00' };
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' }, points: [entry] });
  return {
    ask,
    signIn,
    guest,
    points: async () => (await guest<PointsAnswer>('GET api/me/points')).body.balance,
    async sail(): Promise<string> {
      const { sails } = (await guest<SailList>(`GET api/sails?kind=sunset&day=${townDay(1)}`)).body;
      return sails.find(({ sample, left }) => !sample && left > 1)!.token;
    },
  };
}
type Guest = Awaited<ReturnType<typeof withPoints>>;

/** Buys something with all points; gives what is left to pay, and how it is called off. */
type Buy = (town: Guest) => Promise<{ paid: number; off(): Promise<unknown> }>;

const order =
  (title: string): Buy =>
  async ({ ask, guest }) => {
    const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
    const wish = { item_id, qty: 1, date_for: townDay(9), use_points: 9999, pay_now: true, phone };
    const { amount, code } = (await guest<OrderAnswer>('POST api/orders', wish)).body.order;
    const off = () => guest<Order>(`POST api/orders/${code}/status`, { status: 'cancelled' });
    return { paid: amount, off };
  };

const seats =
  (count: number, given = count): Buy =>
  async ({ guest, sail }) => {
    const token = await sail();
    const lines = [{ token, seats: count, care: 0 }];
    const { paid } = (await guest<SailPaid>('POST api/sails/pay', { lines, phone, use_points: 9999 })).body;
    expect(paid).toBe(true);
    const [seat] = (await guest<{ seats: MySailSeat[] }>('GET api/me/sails')).body.seats;
    return { paid: seat!.amount!, off: () => guest(`POST api/sails/${token}/giveup`, { seats: given }) };
  };

test.each<[what: string, has: number, buy: Buy, paid: number, left: number, back: number]>([
  ['a trip of a boat', 400, order('Sunset dhow sail from Shela'), 2100, 0, 400],
  ['a night', 400, order('Fort Lane House'), 9100, 0, 400],
  ['a thing from a shop', 5000, order('Striped kikoi'), 0, 3810, 5000],
  ['a seat on a shared sail', 400, seats(1), 1100, 0, 400],
  ['two seats, of which one is given up', 400, seats(2, 1), 2600, 0, 200],
  ['seats that points pay alone', 5000, seats(2), 0, 2000, 5000],
  ['a seat of somebody who owes points', -50, seats(1), 1500, -50, -50],
])('%s: %i points pay a part, and are points again when it is called off', async (_, has, buy, ...sums) => {
  const town = await withPoints(has);
  const { paid, off } = await buy(town);
  const left = await town.points();
  await off();
  expect([paid, left, await town.points()]).toEqual(sums);
});

test.each([false, true])(
  'a seat on a sail brings points once it has sailed, and none when it was off (%s)',
  async isOff => {
    const { ask, signIn, guest, points, sail } = await withPoints(0);
    const token = await sail();
    await guest('POST api/sails/pay', { lines: [{ token, seats: 1, care: 0 }], phone });
    const { sails = [] } = (await ask<Town>('GET test/town?sails')).body;
    const { day, at } = sails.find(one => one.token === token)!;
    await ask('POST test/wait', { ms: momentOf(`${day} ${at}`) - 1_800_000 - Date.now() });
    expect(await points()).toBe(0);
    if (isOff) {
      const team = await signIn('agent@zandrel.example');
      await ask(`POST api/admin/sails/${token}/off`, { why: 'weather' }, team);
      await guest(`POST api/sails/${token}/refund`, {});
    }
    await ask('POST test/wait', { ms: 86_400_000 });
    expect(await points()).toBe(isOff ? 0 : 30);
  },
);

test('points that were spent on something else while the phone was asked pay no seat: the money goes back', async () => {
  const town = await withPoints(400);
  const { ask, guest } = town;
  await ask('POST test/town', { playing: { host: 'silent' } });
  const lines = [{ token: await town.sail(), seats: 1, care: 0 }];
  const pay = (more: object) =>
    guest<SailPaid>('POST api/sails/pay', { lines, phone, use_points: 400, ...more });
  expect((await pay({ shown: 1500, to_pay: 900 })).status).toBe(409);
  expect((await pay({ shown: 1500, to_pay: 1100 })).body.paid).toBe(false);
  await order('Sunset dhow sail from Shela')(town);
  await ask('POST test/wait', { ms: 4000 });
  expect((await guest<{ seats: MySailSeat[] }>('GET api/me/sails')).body.seats).toEqual([]);
  const { sent_back } = (await ask<Town>('GET test/town?sent_back')).body;
  expect(sent_back?.map(({ amount }) => amount)).toEqual([1100]);
});
