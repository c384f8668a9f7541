/*
 * Plays a captain who asks for money in a chat and a guest who pays it, three times: paid in time,
 * paid after the prompt has run out, and paid while another sheet is open. Each `play` sets how
 * the money behaves before the payment starts.
 */
import { expect, test, vi } from 'vitest';
import { press, shortPauses } from '../../../test/frame';
import { guestWithCart, openMarket, play, seen, tell } from '../../../test/market';
import type { ChatThread } from '../../community/types';
import { html } from '../../shell/markup';
import { call, run } from '../../shell/operations-table';
import { openSheet } from '../../shell/sheets/sheets';
import type { Order } from '../types';
import type { PayRequest } from './types';

/**
 * In milliseconds, as `wait` takes it.
 */
const BEAT = 60_000;

test('whoever does something else while they pay is told the end, and not led away', async () => {
  shortPauses();
  openMarket();
  const { town } = await guestWithCart();
  await play({ beat: BEAT, host: 'silent' });
  const captain = await town.as('captain@zandrel.example');
  const [chat] = (await captain.ask('GET', 'chats')) as ChatThread[];
  const ask = async (title: string): Promise<string> =>
    ((await captain.ask('POST', `chats/${chat!.id}/payreq`, { title, amount: 3000 })) as PayRequest).id;
  // Goes just as far as the prompt; how the payment ends is left to the steps after it.
  const pay = async (id: string): Promise<void> => {
    await run(call('v3PayReq', id, chat!.id));
    await seen('Waiting for payment');
    await press('Pay with M-Pesa');
    await seen('Check your phone');
  };

  // What is cheaper this week are the listings.
  await captain.ask('POST', 'provider/prices', { kind: 'lastminute', pct: -20, label: 'This week' });
  await pay(await ask('Deposit for six'));
  await tell('wait', { ms: BEAT });
  await seen('Paid');
  const { orders } = (await town.records()) as { orders: Order[] };
  // With the 20% taken off it would be 2400.
  expect(orders.find(({ item }) => item.title === 'Deposit for six')?.amount).toBe(3000);

  // Money may still come after its prompt has run out.
  await play({ beat: BEAT, host: 'silent', prompt: 'late' });
  await pay(await ask('Flowers'));
  await tell('wait', { ms: 2 * BEAT });
  await seen('Nobody answered the prompt in time');
  await tell('wait', { ms: 2 * BEAT });
  // Nothing is tapped in between: the open sheet has to turn to paid by itself.
  await vi.waitFor(() => expect(document.querySelector('#payReq')).toHaveTextContent('Paid'), 20_000);

  await play({ beat: BEAT, host: 'silent' });
  await pay(await ask('Chairs'));
  // This takes the place of the request, so its end can be told in the toast alone, and Tides has
  // to stay.
  openSheet(html`<h2>Tides</h2>`);
  await tell('wait', { ms: BEAT });
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('Paid'), 20_000);
  expect(document.querySelector('#sheet')).toHaveTextContent('Tides');
});
