import { expect, test } from 'vitest';
import type { ToDo } from '../../../src/business/owner/extras-types';
import type { BusinessOrder } from '../../../src/business/types';
import type { FoodOrder, KitchenInfo, KitchenLimits } from '../../../src/market/food/types';
import type { Order, OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

/** What guests choose and say reaches those who sell it to them. */

const TITLE = 'Evening dhow from the town steps';

async function shop(change: object) {
  const { ask, signIn } = freshTown('said');
  await ask('POST test/town', { playing: { host: 'silent', mode: 'mock' } });
  const [guest, captain] = await Promise.all(
    ['guest', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const { id } = (
    await ask<{ id: number }>('POST test/item', { title: TITLE, price: 900, boat_id: null, ...change })
  ).body;
  return {
    id,
    guest: <T>(road: string, body?: object) => ask<T>(road, body, guest),
    owner: <T>(road: string, body?: object) => ask<T>(road, body, captain),
  };
}

const variants = [
  { id: 1, name: 'Natural' },
  { id: 2, name: 'Indigo' },
];

test.each([
  ['the cart', 'Gift wrap · Option: Indigo · No nuts'],
  ['a form of its own', 'No nuts'],
])('business and guest read what was chosen in %s', async (_, note) => {
  const { id, guest, owner } = await shop({ cat: 'shop', more: { variants, gift_wrap_kes: 100 } });
  const wish = {
    item_id: id,
    qty: 1,
    note,
    variant_id: 2,
    gift: 1,
    gift_msg: 'Karibu · 3 people',
    phone: '0733 000 222',
  };
  await guest('PATCH api/me', { bio: 'Four of us, one a baby' });
  const { order } = (await guest<OrderAnswer>('POST api/orders', wish)).body;
  const bookings = (await owner<BusinessOrder[]>('GET api/provider/orders')).body;
  const booking = bookings.find(({ code }) => code === order.code)!;
  expect(booking.client.about).toBe('Four of us, one a baby');
  const said = booking.note.split(' · ').sort();
  expect(said).toEqual(['Card: Karibu, 3 people', 'Gift wrap', 'No nuts', 'Option: Indigo']);
  const mine = (await guest<Order>(`GET api/orders/${order.code}`)).body;
  expect(mine).toMatchObject({ option: 'Indigo' });
  expect(mine.note!.split(' · ').sort()).toEqual(['Card: Karibu, 3 people', 'Gift wrap', 'No nuts']);
});

test.each([
  ['the first that costs what the listing says', variants, { option: 'Natural' }],
  ['none while each has a price of its own', [{ id: 1, name: 'Large', price_delta: 200 }], undefined],
])('who names no option gets %s', async (_, options, order) => {
  const { id, guest } = await shop({ cat: 'shop', more: { variants: options } });
  const { body } = await guest<OrderAnswer>('POST api/orders', { item_id: id, qty: 1, phone: '0733000222' });
  expect(body).toMatchObject(order ? { order } : { error: 'Pick an option first' });
});

test('whoever has a dish that was approved runs a kitchen, which reads what its guests cannot eat', async () => {
  const { id, guest, owner } = await shop({ cat: 'food', kind: 'food.home', max_people: null, more: {} });
  const { limits } = (await owner<{ limits: KitchenLimits }>('GET api/kitchen/orders')).body;
  const open = { ...limits, open_time: '00:00', last_time: '23:59' };
  expect((await owner('POST api/kitchen/limits', open)).status).toBe(200);
  const kitchens = (await guest<KitchenInfo[]>('GET api/food/kitchens')).body;
  expect(kitchens.filter(({ last_time }) => last_time === '23:59')).toHaveLength(1);

  const wish = { item_id: id, qty: 2, note: 'Allergic to peanuts', food_slot: `${townDay(1)} 12:00` };
  const { code } = (await guest<OrderAnswer>('POST api/orders', wish)).body.order;
  const drop = { kind: 'house', text: 'The blue door', area: 'Shela', when: '' };
  await guest('POST api/shop/pay', { codes: [code], deliver: [code], phone: '0700000001', drop });
  const { orders } = (await owner<{ orders: FoodOrder[] }>('GET api/kitchen/orders')).body;
  expect(orders).toMatchObject([{ code, note: 'Allergic to peanuts' }]);

  // Until somebody there writes back, its guest reads that nobody has.
  const isOpen = async () => (await guest<FoodOrder>(`GET api/food/${code}`)).body.unanswered;
  expect(await isOpen()).toBe(true);
  await owner(`POST api/food/${code}/stage`, { to: 'accepted' });
  const { notes } = (await guest<{ notes: ServerNote[] }>('GET api/me/notes')).body;
  expect(notes.find(({ title }) => title === 'The kitchen has accepted your order')?.body).toContain(
    'Not answered yet: “Allergic to peanuts”',
  );
  // To take the order is no answer, and its kitchen still has that to do.
  const toDo = async () =>
    (await owner<ToDo>('GET api/provider/todo')).body.items.filter(({ go }) => go === 'kitchen');
  expect(await toDo()).toMatchObject([{ n: 1, list: [expect.stringContaining('Allergic to peanuts')] }]);
  await owner(`POST api/food/${code}/msgs`, { body: 'There are none in it' });
  expect(await isOpen()).toBeUndefined();
  expect(await toDo()).toEqual([]);
});
