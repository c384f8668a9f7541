/*
 * Books a sail for day 9 of a visit that lasts from day 8 to day 11, lets its captain report the
 * wind, and reads which days the sheet then offers.
 */
import { expect, test, vi } from 'vitest';
import { guestWithCart, openMarket } from '../../../test/market';
import { v30Item } from '../../places/catalogue/find';
import { sayVisit } from '../../places/visit';
import { api } from '../../server/requests/api';
import { townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import type { OrderAnswer } from '../types';

test('a boat that stays in is moved to a day on which its guests are in town', async () => {
  openMarket();
  const { town } = await guestWithCart();
  await town.set({ playing: { beat: 0, host: 'silent', mode: 'mock' } });
  sayVisit({ from: townDay(8), to: townDay(11) });
  const { order } = await api<OrderAnswer>('POST', 'orders', {
    item_id: v30Item('sail-sunset')!.srvId,
    qty: 2,
    date_for: townDay(9),
    time: '16:30',
    pay_now: true,
    shown: 5000,
    phone: '0712345678',
  });
  const captain = await town.as('captain@zandrel.example');
  await captain.ask('POST', `orders/${order.code}/windy`, {});
  await run(call('v312Weather', order.code));
  const days = await vi.waitFor(() => {
    // Until the sheet is drawn `choice` is undefined and reading its options throws, which makes
    // waitFor try again.
    const [choice] = document.querySelectorAll<HTMLSelectElement>('#sheetInner select');
    return [...choice!.options].map(({ value }) => value);
  });
  // Day 9 is the one that the wind took; daysLeft drops what lies outside 8 to 11.
  expect(days).toEqual([townDay(8), townDay(10), townDay(11)]);
});
