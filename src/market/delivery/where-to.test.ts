/*
 * Runs bookings, the cart and checkout in a real browser page against the market, and checks which
 * place and time end up in forms, texts and orders. Before a test the cart is emptied and a paid
 * stay for today is stored, so that there is a booked house for deliveries and helpers to go to.
 * The tests share the state objects V30, V42 and V337, so a test sets what it depends on before it
 * acts.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { press } from '../../../test/frame';
import { guestWithCart, openMarket, seen } from '../../../test/market';
import { DB } from '../../places/catalogue/db';
import { keepOrders, readOrders } from '../../places/orders/my-orders';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { api } from '../../server/requests/api';
import { nice, townDay } from '../../shell/calendar/dates';
import { call, run } from '../../shell/operations-table';
import { money0 } from '../../shell/text/money';
import { takeWishes } from '../booking/typed-wishes';
import { v42CartAdd } from '../cart/cart';
import { v42Checkout } from '../checkout/checkout';
import { V42 } from '../state';
import type { Order, OrderAnswer } from '../types';
import { settleHow, V337 } from './delivery';

/** Where things go, and for when, as forms fill it in and screens say it. */

const HOUSE = 'Tower house for six';
const named = (title: string): CatalogueItem => DB.items.find(({ name }) => name === title)!;

beforeAll(openMarket);
beforeEach(async () => {
  await guestWithCart();
  V30.cart = [];
  const { srvId, shop } = named(HOUSE);
  // The stay is dated today, so that it counts as current whenever the tests run.
  const stay = { code: 'QZ1', cat: 'stay', status: 'paid', qty: 4, date_for: townDay() };
  keepOrders([{ ...stay, item: { id: srvId!, title: HOUSE }, provider: shop } as Order]);
});

test('whoever is ill is helped now and in the booked house, whatever was wanted for dinner', async () => {
  // Passes on the typed sentence, opens the doctor's booking and returns the text of its summary.
  // An empty sentence is not passed on.
  const help = async (sentence: string): Promise<string> => {
    if (sentence) takeWishes(sentence, false);
    await run(call('v42Book', named('Doctor at your door').id));
    const said = (): string => document.querySelector<HTMLElement>('#k42f .ct-sum')!.innerText;
    // Where she comes stands there once it is known that she does.
    await vi.waitFor(() => expect(said()).toContain(HOUSE), 10_000);
    return said();
  };
  // The sentence names tomorrow at 20:00 for a dish. The doctor's summary must show today and no
  // 20:00, so neither part of that wish has leaked into it.
  const now = await help('goat pilau for 6 tomorrow 8pm');
  expect(now).toContain(nice(townDay()));
  expect(now).not.toContain('20:00');
  // Who says a day for the doctor means it.
  expect(await help('doctor tomorrow at 9am')).toContain(nice(townDay(1)));
  // The dish is still wanted then, and another thing is not.
  takeWishes('goat pilau for 6 tomorrow 8pm', false);
  await run(call('v42Book', named('Wiring visit')?.id ?? named('Electrician, first visit').id));
  // An empty time shows that the 8pm meant for the pilau was not taken over by the repair visit.
  expect(V42.bk!.t).toBe('');
});

test('each thing says whether it is brought or eaten there, and the button asks for what is paid now', async () => {
  const [bread, pot] = [named('Kaimati in syrup'), named('Pot of pilau for eight')];
  for (const item of [bread, pot]) v42CartAdd(item, 1, '');
  v42CartAdd(named('Charcoal-oven pizza'), 1, townDay(1), '', { time: '19:00' });
  // The place is blanked first, so that the name found afterwards can only have been filled in by
  // settleHow.
  Object.assign(V337.dl, { how: 'here', text: '', area: '' });
  settleHow();
  // The house, and not its host's.
  expect(V337.dl.text).toBe(HOUSE);
  run(call('v30Cart'));
  for (const text of [`Brought to ${HOUSE}`, 'You say where it goes when you pay', 'You eat it there: Makaa'])
    await seen(text);
  v42Checkout();
  await press('Next: where');
  await press('Next: pay');
  // The pot of pilau is left out of the sum: its shop must agree first, so it stands under what is
  // paid later. Bread, pizza and the delivery fee make up the button's amount.
  const sum = bread.price + named('Charcoal-oven pizza').price + V337.quote!.fee!;
  await seen(`Pay ${money0(sum)}`);
  await seen('To pay when they say yes');
});

test('what is paid after its shop has said yes is asked where it goes, and its delivery is paid with it', async () => {
  const { srvId, price } = named('Kaimati in syrup');
  // Ordering with pay_now false leaves the order unpaid, which lets payOrder ask for the place
  // afterwards.
  const { order } = await api<OrderAnswer>('POST', 'orders', {
    item_id: srvId,
    qty: 1,
    pay_now: false,
    shown: price,
  });
  await readOrders();
  run(call('payOrder', order.code));
  await seen('Where should it go?');
  await page.getByLabelText('The place').fill('The blue door');
  await page.getByLabelText('The village').selectOptions('Shela');
  await press('Next: pay');
  await seen('Delivery');
  // Read again from the server, so the place is checked as stored and not as typed.
  const [paid] = await readOrders();
  expect(paid!.where).toEqual({ at: 'place', text: 'The blue door' });
  await seen(money0(price + paid!.brings!));
});
