/*
 * Runs the market page against a test town to check that its screens share one list of orders. It
 * counts the requests that the town receives, then opens the sheet of orders again after closing
 * it, and lets a read fail and succeed.
 */
import { expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, play, seen, toPay } from '../../../test/market';
import { K27, V42 } from '../../market/state';
import { forgetPerson } from '../../server/account/account';
import { call, run } from '../../shell/operations-table';
import { closeSheet, isOpen } from '../../shell/sheets/sheets';
import { lookAtOrders, recentOrders } from './my-orders';

test('the orders are read once for all screens, also when one has changed', async () => {
  openMarket();
  const { town } = await guestWithCart();
  await play({ beat: 60_000, host: 'silent' });
  // Counts at the town, so a read is seen whichever screen asked for it.
  const reads = async (): Promise<number> =>
    (await town.received()).filter(({ method, path }) => method === 'GET' && /^(me\/)?orders$/.test(path))
      .length;
  await toPay();
  await press('Pay KES 24,000');
  await seen('Check your phone');
  await run(call('k27Orders', 'pay'));
  await seen('Pay KES 5,000');
  await vi.waitFor(() => expect(K27.ord).toHaveLength(2));

  const [order] = K27.ord;
  await town
    .as('guest@zandrel.example')
    .then(({ ask }) => ask('POST', `orders/${order!.code}/status`, { status: 'cancelled' }));
  // With the order its payment ends, which is being followed, and that reads the orders, too.
  await vi.waitFor(() => expect(document.querySelectorAll('#k27o li')).toHaveLength(1));
  const before = await reads();
  // The order matters: lookAtOrders starts a read at once, recentOrders() is content with a list
  // younger than a minute, and recentOrders(0) joins the read under way. Asked first,
  // recentOrders(0) would be followed by a second read.
  await Promise.all([lookAtOrders(), recentOrders(), recentOrders(0)]);
  expect(await reads()).toBe(before + 1);
  // Compares identity: both screens hold the very same array, not equal copies.
  expect(V42.trips.L).toBe(K27.ord);
  forgetPerson();
  expect(V42.trips.L).toBeNull();
});

test('closed, the sheet of orders opens again', async () => {
  await guestWithCart();
  for (const bucket of ['pay', 'prep']) {
    await run(call('k27Orders', bucket));
    expect(isOpen('sheet')).toBe(true);
    closeSheet();
  }
});

test('whose orders could not be read is not told that they have bought nothing', async () => {
  const { town } = await guestWithCart();
  const list = (): string => document.querySelector<HTMLElement>('#k27o')!.innerText;
  // A failed read leaves no orders to show, just as an empty list does, so the sheet has to tell
  // the two apart.
  await town.fail({ path: 'orders', status: 500 });
  await run(call('k27Orders', 'pay'));
  await vi.waitFor(() => expect(list()).toContain('could not be read'));
  await town.mend();
  await press('Try again');
  await vi.waitFor(() => expect(list()).toContain('Look around Zandrel'));
});
