/*
 * Books an item, has the team announce a standstill, lets seven hours pass and then pays. All
 * steps share one town and their order counts: the booking has to exist before the standstill,
 * since that lengthens the orders it finds open.
 */
import { expect, test } from 'vitest';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;
const phone = '0712345678';

test('while M-Pesa does not work nobody loses what is kept for them until they pay', async () => {
  const { ask, signIn } = freshTown('pay-later');
  await ask('POST test/town', { playing: { host: 'silent' } });
  const [guest, other, agent] = await Promise.all(
    ['guest', 'field', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const title = 'Suite with a carved balcony';
  const { id: item_id } = (await ask<{ id: number }>('POST test/item', { title })).body;
  const book = (who = guest) =>
    ask<OrderAnswer>('POST api/orders', { item_id, qty: 1, date_for: townDay(3), phone }, who);
  const { code } = (await book()).body.order;
  const pay = () => ask(`POST api/orders/${code}/pay`, { phone }, guest);
  // Six hours here against seven of waiting below: by then M-Pesa works again, and the hold has to
  // outlast the standstill by over an hour.
  const until = townTime(Date.now() + 6 * HOUR);
  expect((await ask('POST api/team/standstill', { what: 'mpesa', until }, agent)).status).toBe(200);
  expect((await pay()).body.error).toContain('M-Pesa does not work now');
  const { notes } = (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body;
  expect(notes[0]).toMatchObject({ title: 'M-Pesa does not work now: you have longer to pay' });
  // Its half hour is long over.
  await ask('POST test/wait', { ms: 7 * HOUR });
  // A refusal with 409 shows that the first guest's unpaid order still keeps the place.
  expect((await book(other)).status).toBe(409);
  expect((await pay()).status).toBe(200);
  // Asking succeeds before the money comes: a prompt is usually answered after one beat of 4000
  // ms, so 5000 ms is enough.
  await ask('POST test/wait', { ms: 5000 });
  expect((await ask<Order>(`GET api/orders/${code}`, undefined, guest)).body.status).toBe('paid');
});
