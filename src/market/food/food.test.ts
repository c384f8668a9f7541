import { expect, test, vi } from 'vitest';
import { press, readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { V30 } from '../../places/card/v30';
import { DB } from '../../places/catalogue/db';
import { installPlaces } from '../../places/install';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { installShell, startShell } from '../../shell/install';
import { call, run } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { shownLines } from '../cart/cart';
import { orderOf } from '../checkout/line-order';
import { installMarket } from '../install';
import type { FoodOrder, KitchenInfo, Order, OrderAnswer } from '../types';
import { slotsOf, tripFoodTime } from './slots';

const kitchen = (open_time: string, last_time: string, more: Partial<KitchenInfo> = {}): KitchenInfo => ({
  ...{ slug: open_time, open: true, paused: false, open_time, last_time, ...more },
});
const at = (clock: string) => ({
  date: '2026-12-24',
  minutes: Number(clock.slice(0, 2)) * 60 + Number(clock.slice(3)),
});

test.each([
  [
    'open since the morning',
    [kitchen('07:00', '20:00')],
    '13:10',
    true,
    ['', '2026-12-24 15:30', '2026-12-25 21:00'],
  ],
  [
    'one of two rests',
    [kitchen('07:00', '20:00'), kitchen('07:00', '20:00', { open: false, paused: true })],
    ...(['13:10', false, ['2026-12-25 08:00', '2026-12-25 08:30', '2026-12-25 21:00']] as const),
  ],
  [
    'different hours',
    [kitchen('09:00', '19:00'), kitchen('10:30', '20:30')],
    ...(['06:00', false, ['2026-12-25 10:30', '2026-12-25 11:00', '2026-12-25 20:00']] as const),
  ],
])('kitchens deliver when all of them can: %s', (_, kitchens, clock, open, [first, second, last]) => {
  const { slots, ...told } = slotsOf(kitchens as KitchenInfo[], at(clock as string));
  expect(told.open).toBe(open);
  expect([slots[0]!.value, slots[1]!.value, slots.at(-1)!.value]).toEqual([first, second, last]);
});

test('food for a trip is there half an hour before it leaves', () => {
  expect(tripFoodTime('2026-12-30', '16:30')).toBe('2026-12-30 16:00');
  expect(tripFoodTime('2026-12-30', null)).toBe('2026-12-30 15:00');
});

const SAIL = 'Sunset dhow sail from Shela';
const text = (id: string): string => $(id)?.innerText ?? '';

/** The app with the town's kitchens, and its guest. */
async function hungry() {
  const town = freshTown();
  readPage();
  V30.cart = [];
  for (const install of [installShell, installServer, installPlaces, installMarket]) install();
  startShell();
  const guest = await town.as('guest@zandrel.example');
  await svInit();
  signedIn(guest);
  await vi.waitFor(() => expect(DB.items.some(({ name }) => name === 'Friday biryani')).toBe(true));
  return { town, guest, item: (name: string) => DB.items.find(one => one.name === name)! };
}

test('a dinner at home and boxes for a sail keep their own place and time in one cart', async () => {
  const { guest, item } = await hungry();
  const day = townDay(6);
  const ordered = { item_id: item(SAIL).srvId, qty: 2, date_for: day, phone: '0700000001', pay_now: true };
  const { order } = (await guest.ask('POST', 'orders', ordered)) as OrderAnswer;
  await run(call('v30Add', item('Friday biryani').id, 2));
  await run(call('v346Trip'));
  const box = item('Sunset sail box');
  await vi.waitFor(() => expect(text('sheetInner')).toContain(SAIL));
  document.querySelector<HTMLInputElement>(`[name="${box.id}"]`)!.value = '4';
  await press('Add to cart for this trip');
  await vi.waitFor(() => expect(text('cartBody')).toContain('Zandrel kitchen delivery'));
  const [meal, boxes] = shownLines().map(shown => orderOf(shown, '', ''));
  expect(meal!.trip_code).toBeUndefined();
  expect(meal!.food_slot?.slice(0, 10) ?? townDay()).not.toBe(day);
  expect(boxes).toMatchObject({ qty: 4, trip_code: order.code, date_for: day });
  expect(boxes!.food_slot!.slice(0, 10)).toBe(day);
  // The other time of the cart leaves the boxes alone.
  await run(call('foodTime', `${townDay(1)} 12:00`));
  expect(V30.cart.map(({ slot }) => slot)).toEqual([`${townDay(1)} 12:00`, boxes!.food_slot]);
});

test('the guest follows an order, reads why the kitchen declines, and has the money back', async () => {
  const { town, guest, item } = await hungry();
  await town.set({ playing: { stops: 'new' } });
  const wish = { item_id: item('Friday biryani').srvId, qty: 1, food_slot: `${townDay(1)} 12:00` };
  const { order } = (await guest.ask('POST', 'orders', wish)) as { order: Order };
  const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when: '' };
  const { code } = order;
  await guest.ask('POST', 'shop/pay', { codes: [code], deliver: [code], phone: '0700000001', drop });
  await town.wait(4000);
  const { drop_code } = (await guest.ask('GET', `food/${code}`)) as FoodOrder;
  void run(call('v346Track', code));
  await vi.waitFor(() => expect(text('foodT')).toContain(drop_code!));
  expect(text('foodT')).toContain('The blue door, Shela');
  const team = await town.as('agent@zandrel.example');
  await team.ask('POST', `food/${code}/stage`, { to: 'declined', note: 'No saffron today' });
  void run(call('trackAgain'));
  await vi.waitFor(() => expect(text('foodT')).toContain('No saffron today'));
  expect(text('foodT')).toContain('KES 650 is on its way back');
  expect(text('foodT')).not.toContain(drop_code!);
  await town.wait(9000);
  void run(call('trackAgain'));
  await vi.waitFor(() => expect(text('foodT')).toContain('KES 650 went back to you'));
});
