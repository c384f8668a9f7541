/*
 * Follows the money of one paid booking from a partial refund through its cancellation to the
 * moment when the team marks each sum as sent, takes one mark back and sets it again. After these
 * steps the order or the notes are read as the guest gets them. The steps build on each other: the
 * refund and the cancellation leave two separate sums due, and the order counts as refunded only
 * while neither of them is waiting.
 */
import { expect, test } from 'vitest';
import type { SailRefunds } from '../../../src/boats/sails/types';
import type { Order } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay } from '../../../src/shell/calendar/dates';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

test('money of a booking goes back to its guest until the team has sent it; then it was sent', async () => {
  const { ask, signIn } = freshTown('money');
  // `sent_back` starts empty, so the two sums found due below come from this booking.
  await ask('POST test/town', { playing: { mode: 'mock', host: 'silent' }, sent_back: [] });
  const [guest, admin] = await Promise.all(['guest', 'admin'].map(name => signIn(`${name}@zandrel.example`)));
  const { items } = (await ask<Town>('GET test/town?items')).body;
  const sail = items.find(({ title }) => title.startsWith('Sunset dhow sail'))!;
  const wish = { item_id: sail.id, qty: 1, date_for: townDay(9), pay_now: true, phone: '0700000001' };
  const { order } = (await ask<{ order: Order }>('POST api/orders', wish, guest)).body;
  const read = async () => (await ask<Order>(`GET api/orders/${order.code}`, undefined, guest)).body;
  const notes = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body.notes.map(
      one => one.title,
    );

  const part = { amount: 300, reason: 'No cushions' };
  expect((await ask(`POST api/team/orders/${order.code}/refund`, part, admin)).status).toBe(200);
  // `sendBack` adds the 300 to `due_back` and leaves the status alone.
  expect(await read()).toMatchObject({ status: 'paid', refunded: 300, due_back: 300 });
  await ask(`POST api/orders/${order.code}/status`, { status: 'cancelled' }, guest);
  expect(await read()).toMatchObject({
    status: 'cancelled',
    message: expect.stringMatching(/KES 300 \+ KES [\d,]+ goes back to you$/),
  });
  expect(await notes()).not.toContain('Money sent back');

  const { refunds } = (await ask<SailRefunds>('GET api/admin/sails/refunds', undefined, admin)).body;
  const due = refunds.filter(({ state }) => state === 'due');
  expect(due).toHaveLength(2);
  // One sum is still in `due_back` after this, so `moneySent` keeps the order cancelled.
  await ask(`POST api/admin/sails/refunds/${due[0]!.id}`, {}, admin);
  expect(await read()).toMatchObject({
    status: 'cancelled',
    message: expect.stringContaining('was sent back · KES'),
  });
  const last = `POST api/admin/sails/refunds/${due[1]!.id}`;
  await ask(last, { sent: true }, admin);
  expect((await read()).status).toBe('refunded');
  // A tap too many: the guest still waits for it.
  expect((await ask(last, { sent: false }, admin)).status).toBe(200);
  // `moneyNotSent` adds the amount again and restores the status kept in `before`.
  expect(await read()).toMatchObject({ status: 'cancelled', due_back: due[1]!.amount });
  expect((await notes())[0]).toBe('Money goes back to you');
  await ask(last, {}, admin);
  expect(await read()).toMatchObject({
    status: 'refunded',
    message: expect.stringMatching(/was sent back$/),
  });
  // One for the first sum and two for the second, as taking the mark back removes no earlier note.
  expect((await notes()).filter(title => title === 'Money sent back')).toHaveLength(3);
});
