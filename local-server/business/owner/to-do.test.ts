/*
 * Plays the owner, the guests and the clock of a small shop and checks what its owner is told to
 * do. Each test calls shop for a town of its own with no orders, deliveries or chats, in which the
 * captain owns the bag that is sold. The tests then cause work through the same roads that guests
 * use, and compare the owner's to-do list with their notes, the day sheet and the stock list.
 * Expected hours are read from the answers, since they depend on when the test runs.
 */
import { expect, test } from 'vitest';
import type { ToDo } from '../../../src/business/owner/extras-types';
import type { DaySheet } from '../../../src/business/owner/types';
import type { OrderAnswer } from '../../../src/market/types';
import type { ServerNote } from '../../../src/me/types';
import { townDay, townTime } from '../../../src/shell/calendar/dates';
import type { StockRow } from '../../../src/wizard/stock/types';
import type { Town } from '../../store/town';
import { freshTown } from '../../testing/fresh-town';

const HOUR = 3_600_000;
const BAG = 'Bag cut from an old sail';

async function shop() {
  const { ask, signIn } = freshTown('to do');
  await ask('POST test/town', {
    playing: { mode: 'mock', host: 'silent' },
    ...{ orders: [], deliveries: [], chats: [] },
  });
  // The names and the three results stand in the same order, so other is whoever signs in as
  // field.
  const [guest, other, captain] = await Promise.all(
    ['guest', 'field', 'captain'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const owner = <T>(road: string, body?: object) => ask<T>(road, body, captain);
  // Whoever has read what waits does it by hand.
  await owner('GET api/provider/todo');
  const { id } = (await ask<{ id: number }>('POST test/item', { title: BAG })).body;
  const wish = { item_id: id, qty: 1, pay_now: true, phone: '0712345678' };
  // Each call makes a new paid order for one bag and hands back its code.
  const buy = async (who = guest) => (await ask<OrderAnswer>('POST api/orders', wish, who)).body.order.code;
  return {
    ask,
    other,
    owner,
    bag: id,
    buy,
    guest: <T>(road: string, body?: object) => ask<T>(road, body, guest),
    toDo: async () => (await owner<ToDo>('GET api/provider/todo')).body.items,
    notes: async () => (await owner<{ notes: ServerNote[] }>('GET api/me/notes')).body.notes,
  };
}

test('from the first booking on a host is asked where the money goes, and reads from which day it can come', async () => {
  const { ask, owner, buy, toDo } = await shop();
  const asked = async () => (await toDo()).some(({ go }) => go === 'pay');
  const { businesses } = (await ask<Town>('GET test/town?businesses')).body;
  // Taking the payout from every business lets the question appear at all. The first check is
  // still false, because without an order there is no balance to pay out.
  await ask('POST test/town', { businesses: businesses.map(({ payout: _, ...one }) => one) });
  expect(await asked()).toBe(false);
  await buy();
  expect(await asked()).toBe(true);
  await owner('PATCH api/provider/profile', { payout_method: 'mpesa', payout_phone: '0712345678' });
  expect(await asked()).toBe(false);
});

test('a shop hears that it has to pack, and reads by when; what is overdue stands first until it is done', async () => {
  const { ask, owner, guest, other, buy, toDo, notes } = await shop();
  const order = await buy();
  // The booking is answered first, so that what waits afterwards is the packing.
  await owner(`POST api/orders/${order}/status`, { status: 'confirmed' });
  const to = { drop_kind: 'house', drop_text: 'Blue door', area: 'Shela', mode: 'direct', cash: 1 };
  await guest('POST api/deliveries', { ...to, orders: [order] });
  const link = expect.stringContaining('?go=topack&of=');
  const isPacked = { title: 'Pack this: a carrier collects it', link };
  expect((await notes())[0]).toMatchObject(isPacked);
  // Entries without an hour, such as low stock or unread messages, carry no at and drop out here.
  const waiting = async () => (await toDo()).filter(({ at }) => at);
  const [packing] = await waiting();
  expect(packing).toMatchObject({ ...isPacked, n: 1, list: [expect.stringContaining(BAG)] });
  // Both are town times written with the date first, so comparing them as text compares the
  // moments. The first ten characters are the day, and from the twelfth on stands the time.
  expect(packing!.at! > townTime()).toBe(true);
  const { list } = (await owner<DaySheet>(`GET api/provider/today?date=${packing!.at!.slice(0, 10)}`)).body;
  expect(list).toMatchObject([{ code: order, time: packing!.at!.slice(11) }]);

  // Twelve hours on, the first packing is overdue. The second order adds a later one, which must
  // not push it from the top.
  await ask('POST test/wait', { ms: 12 * HOUR });
  await buy(other);
  const late = await waiting();
  expect(late.map(({ at }) => at)).toEqual([packing!.at, expect.any(String)]);
  await owner(`POST api/provider/packing/${order}`, { packed: true });
  expect(await waiting()).toEqual([late[1]]);
  // Packing takes the entry from the list, but its note stays and carries since.
  expect((await notes()).find(({ title }) => title === isPacked.title)!.since).toBeDefined();
});

test('a shop has one note of what was paid with its way to the guest: that it has to pack it', async () => {
  const { guest, notes, bag } = await shop();
  const before = (await notes()).length;
  const wish = { item_id: bag, qty: 1, phone: '0712345678' };
  const { code } = (await guest<OrderAnswer>('POST api/orders', wish)).body.order;
  const drop = { kind: 'house', text: 'Blue door', area: 'Shela', when: '' };
  await guest('POST api/shop/pay', { codes: [code], deliver: [code], phone: '0712345678', drop });
  // Notes come newest first, so the old ones are cut from the end: with 5 now and 3 before, the
  // first 2 remain. With none before, -0 would cut away everything, and undefined keeps all.
  const told = (await notes()).slice(0, -before || undefined);
  expect(told.map(({ title }) => title)).toEqual(['Pack this: a carrier collects it']);
});

test('of what runs low the sold out comes first, and a size that is gone is told while there are others', async () => {
  const { ask, owner, toDo, notes } = await shop();
  const sizes = [
    { id: 1, name: 'Small', stock: 0 },
    { id: 2, name: 'Large', stock: 9 },
  ];
  const { items } = (await ask<Pick<Town, 'items'>>('GET test/town?items')).body;
  const bag = items.find(({ title }) => title === BAG)!;
  // Five copies of the bag take the ids 9000 to 9004 and differ in title and more.
  const shelf = Object.entries({
    Soap: { stock: 2 },
    Oil: { stock: 30 },
    Shirt: { variants: sizes, low_at: 3 },
    Lamp: { stock: 0 },
    Milk: { stock: 30, attrs: { expiry: townDay(20) } },
  }).map(([title, more], at) => ({ ...bag, id: 9000 + at, title, more }));
  await ask('POST test/town', { items: shelf });
  const [dated, low] = await toDo();
  // It is told weeks ahead, and late only after its last day.
  const link = expect.stringContaining('&step=3&');
  expect(dated).toMatchObject({ list: ['Milk'], at: `${townDay(20)} 23:59`, link });
  // Sorted by what is left, 0, 0 and 2. Shirt and Lamp are equal and keep the order of the shelf.
  expect(low).toMatchObject({
    title: 'Running low',
    n: 3,
    list: ['Shirt · Small · Sold out', 'Lamp · Sold out', 'Soap · 2'],
  });
  // The stock list also puts the three that run low before Oil and Milk, but leaves them in the
  // order of the shelf.
  const counted = (await owner<StockRow[]>('GET api/wiz/stock')).body;
  expect(counted.map(({ title }) => title)).toEqual(['Soap', 'Shirt', 'Lamp', 'Oil', 'Milk']);
  expect((await notes()).filter(({ title }) => title === 'Shirt')).toMatchObject([
    { body: 'Small · Sold out' },
  ]);
});
