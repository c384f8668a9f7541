/*
 * Plays two ways of giving money in the opened market, a tip for an order and a gift to a runner,
 * and checks what the toast says before and after the payment ends. Each test starts with a guest
 * of its own, sets how payments behave with play, opens the sheet through the operations table and
 * presses its buttons as a guest would.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, play, seen, tell } from '../../../test/market';
import { api } from '../../server/requests/api';
import { SV } from '../../server/state';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import type { RunnerProfile } from '../errands/types';
import type { OrderAnswer } from '../types';

beforeAll(openMarket);

const toast = () => document.querySelector('#toast');
const field = (name: string): HTMLInputElement => document.querySelector(`#sheet [name=${name}]`)!;

test('a tip goes to the one who is chosen, and thanks are said when the money has come', async () => {
  const { town } = await guestWithCart();
  await play({ mode: 'mock', host: 'silent' });
  const title = 'Evening dhow from the town steps';
  const { id } = (await (await tell('item', { title })).json()) as { id: number };
  const wish = { item_id: id, qty: 1, date_for: townDay(9), pay_now: true, phone: '0712345678', shown: 5000 };
  const { order } = await api<OrderAnswer>('POST', 'orders', wish);
  const { orders } = (await (await fetch(`${SV.base}/test/town`)).json()) as { orders: object[] };
  // The order just placed is put back as completed, since a tip is for one that is done.
  await town.set({ orders: [{ ...orders.at(-1), status: 'completed' }] });
  await play({ beat: 60_000, host: 'silent' });

  await run(call('v311Tip', order.code, 'Salim & Brothers'));
  await seen('Who to thank');
  field('note').value = 'Asante sana!';
  await press('Famau');
  // A note is for the business: what would not arrive cannot be written.
  expect(field('note').checkVisibility()).toBe(false);
  await press('500');
  await press('Send the tip');
  // The payment is still under way here, so the toast may name the sum but must not give thanks
  // yet.
  await vi.waitFor(() => expect(toast()).toHaveTextContent('KES 500'), 10_000);
  expect(toast()).not.toHaveTextContent('Asante');
  // As long as the beat set above: the thanks for the person chosen by name are expected after it.
  await tell('wait', { ms: 60_000 });
  await vi.waitFor(() => expect(toast()).toHaveTextContent('It goes to them by name'), 10_000);

  await run(call('v311Tip', order.code, 'Salim & Brothers'));
  await press('Famau');
  await press('Salim & Brothers');
  // 20 is below the least tip, so the form stops at the field and sends nothing; the 100 that
  // follows is the one that goes out.
  field('amount').value = '20';
  await press('Send the tip');
  await seen('KES 50 or more');
  field('amount').value = '100';
  await press('Send the tip');
  // The first tip went to a path ending in "/crew-tip", which does not match "/tip", so this
  // counts the business's tip alone.
  await vi.waitFor(async () =>
    expect((await town.received()).filter(({ path }) => path.endsWith('/tip'))).toHaveLength(1),
  );
});

test('who gives to a runner hears when the money has come, and when it has not', async () => {
  await guestWithCart();
  const [runner] = (await api<{ runners: RunnerProfile[] }>('GET', 'runners')).runners;
  const give = async (prompt: string): Promise<void> => {
    await play({ beat: 60_000, prompt });
    await run(call('k33Give', runner!.id, runner!.name));
    await press('Give');
    await vi.waitFor(() => expect(toast()).toHaveTextContent('Check your phone'));
    await tell('wait', { ms: 60_000 });
  };
  await give('paid');
  await vi.waitFor(() => expect(toast()).toHaveTextContent('Your gift of KES 1,000 has arrived'), 10_000);
  // The same steps with another prompt: the end of the payment decides between the two messages.
  await give('cancelled');
  await vi.waitFor(() => expect(toast()).toHaveTextContent('Nothing was charged'), 10_000);
});
