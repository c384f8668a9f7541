import { expect, test } from 'vitest';
import type { ClubStatus, InviteCode } from '../../../src/me/club/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { KeptOrder } from '../../market/orders/kept-order';
import { freshTown } from '../../testing/fresh-town';

test.each([
  ['a trip for a shilling', { price: 1 }],
  ['a trip with whoever has invited them', { price: 5000 }, 'captain'],
])('nobody gets points for %s', async (_, more, by = 'guest') => {
  const { ask, signIn } = freshTown();
  const [host, friend] = [await signIn(`${by}@zandrel.example`), await signIn('runner@zandrel.example')];
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' } });
  const title = 'Evening dhow from the town steps';
  const { id } = (await ask<{ id: number }>('POST test/item', { title, ...more })).body;
  const { code } = (await ask<InviteCode>('GET api/me/invite', undefined, host)).body;
  const order = { item_id: id, qty: 1, date_for: townDay(3), pay_now: true, phone: '0712345678', ref: code };
  expect((await ask('POST api/orders', order, friend)).status).toBe(200);
  const { orders } = (await ask<{ orders: KeptOrder[] }>('GET test/town')).body;
  await ask('POST test/town', { orders: orders.map(one => ({ ...one, date_for: townDay(-1) })) });
  expect((await ask<ClubStatus>('GET api/me/club', undefined, friend)).body.points).toBe(0);
});

test('an invite counts once for each friend, after their first trip, and never for oneself', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('guest@zandrel.example');
  const friend = await signIn('runner@zandrel.example');
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' } });
  const codeOf = async (who: typeof guest) =>
    (await ask<InviteCode>('GET api/me/invite', undefined, who)).body.code;
  const points = async (who: typeof guest) =>
    (await ask<ClubStatus>('GET api/me/club', undefined, who)).body.points;
  const item = (await ask<{ id: number; title: string }[]>('GET api/items')).body.find(
    ({ title }) => title === 'Sunset dhow sail from Shela',
  );
  const order = { item_id: item!.id, qty: 1, date_for: townDay(3), pay_now: true, phone: '0712345678' };
  const [own, theirs] = [await codeOf(guest), await codeOf(friend)];
  await ask('POST api/orders', { ...order, ref: own }, guest);
  await ask('POST api/orders', { ...order, ref: own }, friend);
  await ask('POST api/orders', { ...order, ref: theirs }, guest);
  expect(await points(guest)).toBe(0);

  const { orders } = (await ask<{ orders: KeptOrder[] }>('GET test/town')).body;
  await ask('POST test/town', { orders: orders.map(one => ({ ...one, date_for: townDay(-1) })) });
  await ask('GET api/items');
  expect([await points(guest), await points(friend)]).toEqual([200, 200]);
});
