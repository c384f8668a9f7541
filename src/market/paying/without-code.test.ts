/*
 * Checks that the market notices how a payment ended although the server's answer gave it no code.
 * A wrapper around fetch cuts the answers to payment requests down before the market reads them.
 * The rows of the table then take several ways of paying through the same steps: pay, see the
 * words that ask for the money, let time pass, see the words that confirm it. The requests the
 * town received show whether the screen kept looking meanwhile.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { press, shortPauses } from '../../../test/frame';
import { guestWithCart, openMarket, play, seen, tell } from '../../../test/market';
import type { ChatThread } from '../../community/types';
import { v30Item } from '../../places/catalogue/find';
import { lookAtOrders } from '../../places/orders/my-orders';
import { api } from '../../server/requests/api';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { closeSheet } from '../../shell/sheets/sheets';
import type { RunnerProfile } from '../errands/types';
import type { PayRequest } from '../pay-requests/types';
import type { Split } from '../split/types';
import type { OrderAnswer } from '../types';
import { readTry } from './try';

/**
 * Given to play as the beat and later waited out with tell, so the two spans stay the same.
 */
const BEAT = 60_000;
/**
 * Matches the last part of a path only: "orders/X/pay" fits, while "chats/1/payreq" and anything
 * under "payments/" do not.
 */
const PAYS = /(^|\/)(vouchers|pay|give)$/;

beforeAll(() => {
  // Taken before the stub is set; read from window inside the wrapper, it would be the wrapper
  // itself, calling itself without end.
  const { fetch } = window;
  shortPauses();
  // Not every server names its payments, nor says of a gift what its giver knows.
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    const answer = await fetch(url, init);
    // Other answers go back before their body is read, since a body can be read only once.
    if (init?.method !== 'POST' || !PAYS.test(url) || !answer.ok) return answer;
    const { message, mode, voucher } = await answer.json();
    const { code, status } = voucher ?? {};
    // Without a voucher the field stays undefined and drops out of the JSON, instead of becoming
    // an empty object.
    return Response.json({ message, mode, voucher: voucher && { code, status } });
  });
  openMarket();
});

type Town = Awaited<ReturnType<typeof guestWithCart>>['town'];

const fill = (name: string, text: string): void => {
  // Sets the value without an input event, and throws if the open sheet has no such field.
  document.querySelector<HTMLInputElement>(`.sheet.on [name="${name}"]`)!.value = text;
};

const pays: [what: string, pay: (town: Town) => Promise<unknown>, asked: string, paid: string][] = [
  [
    'a gift',
    async () => {
      await run(call('v3Gift'));
      fill('to_name', 'Asha');
      fill('to_phone', '0700000003');
      await press('Pay and send the gift');
    },
    'KES 5,000 for Asha',
    'Gift sent!',
  ],
  [
    'a share',
    async () => {
      const wish = { item_id: v30Item('stay-fort-house')!.srvId!, qty: 2, date_for: townDay(9) };
      const { order } = await api<OrderAnswer>('POST', 'orders', wish);
      const friends = { people: [{ name: 'Otieno', phone: '' }] };
      const { shares } = await api<Split>('POST', `orders/${order.code}/split`, friends);
      // The second share is the one opened, so a split with one friend has to come back with at
      // least two.
      await run(call('v3SplitOpen', shares[1]!.token));
      await press('Pay KES');
    },
    'Check your phone',
    'Your share is paid. Asante!',
  ],
  [
    'what a business asks for in a chat',
    async town => {
      const captain = await town.as('captain@zandrel.example');
      const [chat] = (await captain.ask('GET', 'chats')) as ChatThread[];
      const wish = { title: 'Flowers', amount: 3000 };
      const { id } = (await captain.ask('POST', `chats/${chat!.id}/payreq`, wish)) as PayRequest;
      await run(call('v3PayReq', id, chat!.id));
      await press('Pay with M-Pesa');
    },
    'Check your phone',
    'Paid',
  ],
  [
    'thanks to a runner',
    async () => {
      const { runners } = await api<{ runners: RunnerProfile[] }>('GET', 'runners');
      const { id, name } = runners.find(({ left }) => left > 0)!;
      await run(call('k33Give', id, name));
      await press('Give');
    },
    'enter your M-Pesa PIN',
    'Your gift of KES 1,000 has arrived',
  ],
];

test('an order whose payment without a code has failed is not followed after a reload', async () => {
  const { guest } = await guestWithCart();
  await play({ beat: BEAT, prompt: 'failed' });
  const wish = { item_id: v30Item('sail-sunset')!.srvId!, qty: 2, date_for: townDay(9) };
  const { order } = (await guest.ask('POST', 'orders', wish)) as OrderAnswer;
  await lookAtOrders();
  await run(call('payOrder', order.code));
  await press('M-Pesa');
  await press('Send M-Pesa request');
  await seen('Check your phone');
  expect(readTry().payment).toBeDefined();
  // Whoever opens it again meanwhile still reads so.
  closeSheet();
  await run(call('orderSheet', order));
  await seen('Check your phone');
  await tell('wait', { ms: BEAT });
  await seen('Payment failed');
  // Polled, because the words may show a moment before the try is cleared.
  await vi.waitFor(() => expect(readTry().payment).toBeUndefined(), 5000);
});

test.each(pays)('%s says when it is paid, where its payment has no code', async (_, pay, asked, paid) => {
  const { town } = await guestWithCart();
  await play({ beat: BEAT, host: 'silent' });
  await pay(town);
  await seen(asked);
  // It is looked at before the money comes.
  const since = async () =>
    (await town.received()).reverse().findIndex(({ method, path }) => method === 'POST' && PAYS.test(path));
  await vi.waitFor(async () => expect(await since()).toBeGreaterThan(2));
  await tell('wait', { ms: BEAT });
  await seen(paid);
  // With no code to ask by, nothing may be requested under "payments".
  expect((await town.received()).filter(({ path }) => path.startsWith('payments'))).toEqual([]);
});
