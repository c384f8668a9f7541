/*
 * Follows one shared link through the life of a booking, from two days before the sail until after
 * its end. The test moves time forward with `test/wait` and reads the public page at each stage,
 * so the steps depend on their order. A sail at 16:30 shows its boat from 15:30, and its link ends
 * twelve hours after that, at 03:30.
 */
import { expect, test } from 'vitest';
import type { OrderAnswer } from '../../../src/market/types';
import { momentOf, townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;

test('a link that is sent days before shows the boat when it sails, and that it does not', async () => {
  const { ask, signIn, base } = freshTown('followed');
  await ask('POST test/town', { playing: { mode: 'mock' } });
  const guest = await signIn('guest@zandrel.example');
  const { id } = (
    await ask<{ id: number }>('POST test/item', {
      title: 'Sunset dhow sail from Shela',
      more: { times: ['16:30'] },
    })
  ).body;
  const wish = {
    item_id: id,
    qty: 1,
    date_for: townDay(2),
    time: '16:30',
    pay_now: true,
    phone: '0712345678',
  };
  const { code } = (await ask<OrderAnswer>('POST api/orders', wish, guest)).body.order;
  const { token } = (await ask<{ token: string }>('POST api/trips/share', { code }, guest)).body;
  const page = async () => (await fetch(`${base}/trip/${token}/`)).text();
  const send = () => ask(`POST api/trips/share/${token}/pos`, { lat: -2.29, lng: 40.91, acc: 9 }, guest);

  // The position is accepted this early, but the page must keep it back and show only the hour.
  await send();
  expect(await page()).toContain('16:30 (Zandrel time)');
  expect(await page()).not.toContain('-2.29');
  // Another trip was shared since: this one is not over.
  const other = (await ask<{ token: string }>('POST api/trips/share', { code }, guest)).body.token;
  await ask(`POST api/trips/share/${other}/end`, {}, guest);
  expect(await (await fetch(`${base}/trip/${other}/`)).text()).toContain('still ahead');
  // At 17:00 the boat has been visible for an hour and a half.
  await ask('POST test/wait', { ms: momentOf(`${wish.date_for} 17:00`) - Date.now() });
  expect((await send()).status).toBe(200);
  expect(await page()).toContain('-2.29');
  // Twelve hours on it is 05:00, past the end at 03:30.
  await ask('POST test/wait', { ms: 12 * HOUR });
  expect(await page()).toContain('This link ended');
  const { orders } = (await ask<{ orders: { code: string }[] }>('GET test/town')).body;
  const off = orders.map(one => (one.code === code ? { ...one, status: 'cancelled' } : one));
  // A cancelled order is told before anything else, even on a link that has ended.
  await ask('POST test/town', { orders: off });
  expect(await page()).toContain('This trip was cancelled');
});
