/*
 * Follows one booking from the question who meets the guest to the time when its link says no
 * more. The test moves the town's clock with `test/wait` and reads the notes of both sides after
 * each step. It then opens the link meant for whoever arrives, and changes the order to see when
 * the name of the meeter must be gone.
 */
import { expect, test } from 'vitest';
import type { Meeting, Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import type { LinkedOrder } from '../../../src/places/orders/by-link';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;
const SAIL = 'Sunset dhow sail from Shela';

test('the day before, a business is asked who meets its guest; two hours before, the guest hears it', async () => {
  const { ask, signIn } = freshTown();
  await ask('POST test/town', { playing: { host: 'silent' } });
  const guest = await signIn('guest@zandrel.example');
  const captain = await signIn('captain@zandrel.example');
  const linksOf = async (who: Record<string, string>): Promise<string[]> =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, who)).body.notes.map(
      ({ link }) => link,
    );
  // The category matters: a business is asked about stays and transport, and not about other
  // bookings.
  const { id } = (await ask<{ id: number }>('POST test/item', { title: SAIL, cat: 'transport' })).body;
  const wish = { item_id: id, qty: 1, date_for: townDay(1) };
  const { body } = await ask<OrderAnswer>('POST api/orders', wish, guest);
  const { code } = body.order ?? body;
  const { orders } = (await ask<{ orders: Order[] }>('GET test/town?orders')).body;
  // The business is asked about confirmed orders alone, so the order is set to that directly in
  // the town.
  orders.find(order => order.code === code)!.status = 'confirmed';
  await ask('POST test/town', { orders });

  await ask('POST test/wait', { ms: 0 });
  expect(await linksOf(captain)).toContain(`?go=meeter&o=${code}&of=salim-and-brothers`);
  // They meet in five hours and the guest hears it two hours before, so in three. After two hours
  // there must be no note yet, and after one more there must be.
  const meeting = { name: 'Omar', at: townTime(Date.now() + 5 * HOUR), sign: 'Amina' };
  await ask(`POST api/provider/orders/${code}/meeter`, meeting, captain);
  await ask('POST test/wait', { ms: 2 * HOUR });
  expect(await linksOf(guest)).not.toContain(`?go=meet&o=${code}`);
  await ask('POST test/wait', { ms: HOUR });
  expect(await linksOf(guest)).toContain(`?go=meet&o=${code}`);

  // Who really arrives has no account, and a link.
  const { share } = (await ask<Meeting>(`GET api/orders/${code}/meeter`, undefined, guest)).body;
  // The key in the link stands in for an account: the reading below is done without signing in.
  const key = new URL(share!).searchParams.get('booked');
  const read = async () => (await ask<LinkedOrder>(`GET api/booked/${key}`)).body;
  expect(await read()).toMatchObject({ meeter: { name: 'Omar' }, at: meeting.at, by: 'Amina Yusuf' });
  // Whoever has the link learns who meets them, but neither what was paid nor the phone number.
  expect(JSON.stringify(await read())).not.toMatch(/amount|254700000001/);
  // One letter less, and the key opens nothing.
  expect((await ask(`GET api/booked/${key!.slice(0, -1)}`)).status).toBe(404);

  // Nobody stands there on the old day, nor for what is cancelled.
  const change = async (now: Partial<Order>) => {
    const { orders } = (await ask<{ orders: Order[] }>('GET test/town?orders')).body;
    await ask('POST test/town', {
      orders: orders.map(one => (one.code === code ? { ...one, ...now } : one)),
    });
  };
  // The meeter was named for the old day and must not be carried over to the new one.
  await change({ date_for: townDay(3) });
  expect((await read()).meeter).toBeUndefined();
  // The first day is put back as well, so that cancelling is what takes the meeter away here, and
  // not the moved day.
  await change({ date_for: wish.date_for, status: 'cancelled' });
  expect(await read()).toMatchObject({ status: 'cancelled' });
  expect((await read()).meeter).toBeUndefined();
  // Weeks later nobody reads where they were.
  await change({ date_for: townDay(-8), status: 'completed' });
  expect(await read()).toEqual({ error: 'This booking is over' });
});
