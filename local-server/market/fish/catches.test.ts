/*
 * Plays through the sale of fish that is still at sea, from the first reservation to the payment
 * or the money due back. Each test opens its own town with freshTown and speaks to it by its
 * routes alone. The first two set the host to silent, so that isExpected does not bring a catch
 * ashore by itself, and use test/wait to reach the hours at which something changes. The order of
 * the steps matters: a reservation is refused payment until the landed route has been called.
 */
import { expect, test } from 'vitest';
import type { Catch } from '../../../src/market/fish/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import { momentOf, townTime } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;
const phone = '0712 345 678';

test('kilos of a catch are sold once, reserved before it lands, and paid when it has', async () => {
  const { ask, signIn } = freshTown('fish');
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' } });
  const [guest, other, captain] = await Promise.all(
    ['guest', 'field', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const post = { species: 'Kingfish', kg: 5, price_kg: 700, landing: 'Shela jetty' };
  const ready_at = townTime(Date.now() + 3 * HOUR);
  const { id, item_id } = (await ask<Catch>('POST api/catches', { ...post, ready_at }, captain)).body;

  const reserve = (kg: number, who = guest) =>
    ask<{ order: Order }>(`POST api/catches/${id}/preorder`, { kg }, who);
  const { order } = (await reserve(3)).body;
  // Three kilos at 700 each make 2100.
  expect([order.status, order.amount]).toEqual(['requested', 2100]);
  expect(order.fish).toEqual({ landing: 'Shela jetty', ready_at });
  // Of the 5 kg, 3 are taken, so another 3 do not fit into the 2 that are left.
  expect((await reserve(3, other)).status).toBe(409);
  const mine = async () =>
    (await ask<Catch[]>('GET api/catches', undefined, captain)).body.find(one => one.id === id);
  expect(await mine()).toMatchObject({ left_kg: 2, mine: true });

  const pay = () => ask(`POST api/orders/${order.code}/pay`, { phone }, guest);
  expect((await pay()).status).toBe(409);
  // Its fisherman cannot ask for the money earlier, and what is reserved stays when the rest is sold out.
  expect(
    (await ask(`POST api/orders/${order.code}/status`, { status: 'awaiting_payment' }, captain)).status,
  ).toBe(409);
  expect((await ask(`POST api/catches/${id}/close`, {}, other)).status).toBe(403);
  expect((await ask(`POST api/catches/${id}/close`, {}, captain)).status).toBe(200);
  const buy = { item_id, qty: 1, pay_now: true, phone };
  // Two kilos were still unsold, but closing took them off sale, so even one is refused.
  expect((await ask<OrderAnswer>('POST api/orders', buy, other)).status).toBe(409);

  // The hour was a guess: it has landed when its fisherman says so.
  await ask('POST test/wait', { ms: 3 * HOUR });
  expect((await pay()).status).toBe(409);
  // Two of its boat say so at once.
  const { mark } = (await mine())!;
  // The mark was read once, before either call. The first call moves the hour from which the mark
  // was made, so the second brings an old mark and gets 409: the hour moves once, not twice.
  const later = () => ask<Catch>(`POST api/catches/${id}/later`, { mark }, captain);
  expect([(await later()).body, (await later()).status]).toMatchObject([{ told: 1 }, 409]);
  expect((await ask(`POST api/catches/${id}/landed`, {}, captain)).body).toEqual({ told: 1 });
  expect((await pay()).status).toBe(200);
  expect((await ask<Order>(`GET api/orders/${order.code}`, undefined, guest)).body.status).toBe('paid');
});

test('what is paid ends with its money when its seller never says a word: fish that did not land, and what is fetched', async () => {
  const { ask, signIn } = freshTown('unanswered');
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' } });
  const guest = await signIn('guest@zandrel.example');
  const swims = (await ask<Catch[]>('GET api/catches')).body.find(({ landed }) => !landed)!;
  const shop = (await ask<{ id: number }>('POST test/item', { title: 'Striped kikoi' })).body.id;
  const buy = async (item_id: number) =>
    (await ask<OrderAnswer>('POST api/orders', { item_id, qty: 1, pay_now: true, phone }, guest)).body.order;
  const bought = [await buy(swims.item_id), await buy(shop)];
  const now = async () => {
    const all = await Promise.all(
      bought.map(({ code }) => ask<Order>(`GET api/orders/${code}`, undefined, guest)),
    );
    return all.map(({ body }) => [body.status, body.due_back]);
  };
  const [fish, kikoi] = bought.map(({ amount }) => ['cancelled', amount]);
  const paid = ['paid', undefined];
  expect(await now()).toEqual([paid, paid]);
  // This ends 7 hours after the hour given for the fish, one more than KEPT, so the fish order is
  // over while the kikoi is still paid.
  await ask('POST test/wait', { ms: momentOf(swims.ready_at) - Date.now() + 7 * HOUR });
  expect(await now()).toEqual([fish, paid]);
  await ask('POST test/wait', { ms: 7 * 24 * HOUR });
  expect(await now()).toEqual([fish, kikoi]);
});

test('today’s fish stands before that of yesterday and tomorrow', async () => {
  const { body } = await freshTown('fish order').ask<Catch[]>('GET api/catches');
  // Only days are compared, as the hours depend on when the test runs. Tomorrow's fish is last
  // because it is neither of today nor ashore, the highest group in turnOf.
  expect(body[0]!.ready_at.slice(0, 10)).toBe(townTime(Date.now()).slice(0, 10));
  expect(body.at(-1)!.ready_at.slice(0, 10)).toBe(townTime(Date.now() + 24 * HOUR).slice(0, 10));
});
