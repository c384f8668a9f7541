/*
 * Follows one booking request from the guest's side: the order is placed through the server's
 * interface, the app is closed, and the answer is then found through the notifications. The second
 * half marks everything as read and checks this on the server as well as after a fresh load.
 */
import { expect, test } from 'vitest';
import type { Order } from '../src/market/types';
import type { ServerNote } from '../src/me/types';
import type { ServerItem } from '../src/places/types';
import { add, townDay } from '../src/shell/calendar/dates';
import { ask, openApp, signIn } from './journey';

test('a guest asks for a room and closes the app; the business says yes, and the bell leads to the order', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  const items = await ask<ServerItem[]>(app, 'api/items?limit=500');
  const room = items.find(({ title }) => title === 'Room with a shared courtyard')!;
  const { order } = await ask<{ order: Order }>(app, 'api/orders', {
    item_id: room.id,
    qty: 1,
    date_for: add(townDay(), 9),
  });
  // Nothing in this test answers for the business; its yes is expected to be there after this
  // minute.
  await ask(app, 'test/wait', { ms: 60_000 });

  await app.reopen();
  await app.tap('Me');
  await app.tap('Notifications');
  await app.tap('The business said yes');
  await app.see('Waiting for payment');
  // The code ties the opened screen to the order made above, not just to some order that awaits
  // payment.
  expect(await app.text()).toContain(order.code);

  await app.reload();
  await app.tap('Me');
  await app.tap('Notifications');
  await app.tap('Mark all as read');
  await app.notSee('Mark all as read');
  const { notes } = await ask<{ notes: ServerNote[] }>(app, 'api/me/notes');
  // This would also hold for an empty list; that the note still exists is shown further down,
  // after the reload.
  expect(notes.every(({ is_read }) => is_read)).toBe(true);
  await app.reload();
  await app.tap('Me');
  await app.tap('Notifications');
  await app.see('The business said yes');
  expect(await app.run(`document.querySelectorAll('.x-icons .x-count, #v38N .new').length`)).toBe(0);
  await app.close();
});
