/*
 * Checks how a cart travels as a link: what survives packing and unpacking, how a received cart
 * joins the one here, and what is remembered so that friends don't pay twice. Most tests pack
 * lines, unpack them and hand them to merged; the later ones go through openShared and v44Share,
 * which also touch the page, the orders and the shared carts. They share V30.cart and other module
 * state, so the order of calls within a test matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readPage } from '../../../test/frame';
import { cartStore } from '../../places/cart';
import { DB } from '../../places/catalogue/db';
import { keepOrders } from '../../places/orders/my-orders';
import { friendsPaid } from '../../places/sharing/friends-paid';
import { keepShared, sharedCarts } from '../../places/sharing/shared-carts';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { partySaid, sayParty } from '../../places/visit';
import { forgetPerson, signedIn } from '../../server/account/account';
import type { User } from '../../server/types';
import { addOperations, call, prepare } from '../../shell/operations-table';
import * as operations from '../operations';
import type { CartLine, Order } from '../types';
import { isPaidByFriend, merged, openShared, packed, unpacked, v44Share } from './shared-cart';

const line = (sid: number, more: Partial<CartLine> = {}): CartLine => ({
  id: `srv-${sid}`,
  sid,
  qty: 1,
  date: '',
  tick: true,
  note: '',
  ...more,
});

beforeEach(() => {
  readPage();
  V30.cart = [];
});

test('a cart comes to a friend with what a cart may hold, and nothing ticked', () => {
  // A qty of 99 is clamped to 60, while 0 falls back to 1. 'tomorrow' fails the date pattern and
  // becomes an empty date.
  const sent = [
    line(7, { qty: 99, date: '2026-12-24', time: '08:00', note: '3 people · Juma’s boat', inFields: true }),
    line(8, { date: 'tomorrow', qty: 0 }),
    line(9, { when: '2099-12-24T09:30' }),
  ];
  expect(unpacked(packed(sent, 'Zaïnab'))).toMatchObject({
    from: 'Zaïnab',
    lines: [
      { sid: 7, qty: 60, date: '2026-12-24', time: '08:00', note: '3 people · Juma’s boat', tick: false },
      { sid: 8, qty: 1, date: '', tick: false },
      { sid: 9, when: '2099-12-24T09:30' },
    ],
  });
  expect(
    unpacked(
      packed(
        Array.from({ length: 35 }, (_, i) => line(i)),
        '',
      ),
    )!.lines,
  ).toHaveLength(30);
  // atob skips the spaces and decodes the letters; it is JSON.parse that throws, and unpacked
  // turns that into undefined.
  expect(unpacked('not a cart')).toBeUndefined();
  // This form has no facts object: the hour stands in the note, from where it must move to time
  // and leave the note empty.
  const earlier = btoa(JSON.stringify({ v: 1, l: [[7, 2, '2026-12-24', 'Time 08:00']] }));
  expect(unpacked(earlier)!.lines).toMatchObject([{ time: '08:00', note: '' }]);
});

test('a friend’s cart knows what goes along with what, also beside a boat that it had already', () => {
  const day = '2026-12-24';
  const boat = line(7, { date: day, key: 'boat' });
  const porter = line(8, { date: day, along: 'boat', unsaid: ['to'] });
  V30.cart = [line(7, { date: day, key: 'own' }), line(9, { date: day, along: 'own' })];
  // Both boats have one listing and day, so only the porter is added. The boat here takes the
  // sender's key, and what went along with 'own' must follow it to 'boat'.
  merged(unpacked(packed([boat, porter], 'Ali'))!);
  expect(V30.cart).toMatchObject([{ key: 'boat' }, { along: 'boat' }, { along: 'boat', unsaid: ['to'] }]);
});

test('a link in which things go along with one another in a circle, or have one name, does no harm', () => {
  const sent = [line(7, { key: 'a', along: 'b' }), line(8, { key: 'b', along: 'a' }), line(9, { key: 'b' })];
  const { lines } = unpacked(packed([...sent, line(6, { key: 'one' })], ''))!;
  // The second 'b' and the reserved 'one' lose their keys. The first two lines each point at one
  // that goes along itself, so both lose their along.
  expect(lines.map(({ key, along }) => [key, along])).toEqual(
    [['a'], ['b'], [], []].map(([key]) => [key, undefined]),
  );
});

test('who opens a friend’s cart again after signing out has each thing once when they are back', () => {
  const enter = () => signedIn({ token: 'a-token-of-khadija', user: { id: 1 } as User });
  const [theirs, own] = [line(7, { key: 'theirs' }), line(8)];
  enter();
  cartStore.set([theirs]);
  forgetPerson();
  cartStore.set([theirs, own]);
  enter();
  // Thing 7 lies in the cart from before signing out and in the one filled since: joining them
  // must give [7, 8], not [7, 7, 8].
  expect(cartStore.get().map(({ sid }) => sid)).toEqual([7, 8]);
  forgetPerson();
});

test('only what the cart lacks is added, once', () => {
  V30.cart = [line(7, { date: '2026-12-24' })];
  const shared = unpacked(packed([line(7, { date: '2026-12-24' }), line(7, { date: '2026-12-25' })], 'Ali'))!;
  // The two calls run in order: the first adds the 25th, the second finds both days here.
  expect([merged(shared).added, merged(shared).added]).toEqual([1, 0]);
  expect(V30.cart.map(({ date, note }) => [date, note])).toEqual([
    ['2026-12-24', ''],
    ['2026-12-25', "from Ali's trip"],
  ]);
});

test('a friend’s newer link brings the hour, the people and the children that they chose; an older one changes nothing', () => {
  const day = '2026-12-24';
  const at = (time: string, people: number, made: number, kids?: number) =>
    unpacked(packed([line(7, { date: day, time, people, kids, qty: people })], 'Ali', made))!;
  merged(at('08:00', 2, 1000));
  V30.cart[0]!.tick = true;
  // No line has 09:30, but the one at 08:00 is missing from the link, so it counts as the same
  // booking with a new hour. The tick stays, as it isn't among what friends agree on.
  expect(merged(at('09:30', 3, 2000, 2)).changed).toHaveLength(1);
  // The line now carries copied 2000, so a link made at 1000 is passed over.
  expect(merged(at('08:00', 2, 1000)).changed).toEqual([]);
  expect(V30.cart).toMatchObject([{ time: '09:30', people: 3, kids: 2, qty: 3, tick: true }]);
});

test('a second boat that a friend adds for another hour of that day comes beside the first', () => {
  const boats = (made: number, ...times: string[]) =>
    unpacked(
      packed(
        times.map(time => line(7, { date: '2026-12-24', time })),
        'Ali',
        made,
      ),
    )!;
  merged(boats(1000, '12:00'));
  // 12:00 is in the link itself, so that boat can't be taken for one moved to 15:30: the second is
  // new.
  expect(merged(boats(2000, '12:00', '15:30'))).toEqual({ added: 1, changed: [] });
  expect(V30.cart.map(({ time }) => time)).toEqual(['12:00', '15:30']);
  // Whoever has paid one of them still lacks the other.
  V30.cart = [];
  // The order names an hour, so it rules out the boat at 12:00 and not the other one of that day.
  keepOrders([{ item: { id: 7 }, date_for: '2026-12-24', time: '12:00', status: 'paid' } as Order]);
  merged(boats(3000, '12:00', '15:30'));
  expect(V30.cart.map(({ time }) => time)).toEqual(['15:30']);
  // Orders aren't part of the cart that beforeEach empties; left here, they would count as booked
  // in later tests.
  keepOrders([]);
});

test('who shares the cart and thinks better of it has given nobody a copy', async () => {
  V30.cart = [line(7)];
  const share = vi.fn(async (): Promise<void> => Promise.reject(new Error('closed')));
  Object.assign(navigator, { share });
  await v44Share();
  expect(V30.cart[0]!.copied).toBeUndefined();
  // On a bad line the tap may be too long ago for the phone's share sheet: the link is copied.
  share.mockRejectedValue(new DOMException('', 'NotAllowedError'));
  const copies = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  await v44Share();
  expect(copies).toHaveBeenCalledOnce();
  expect(V30.cart[0]!.copied).toBeDefined();
  // Without this the last expectation would pass on the mark left by the copied link.
  delete V30.cart[0]!.copied;
  share.mockResolvedValue();
  await v44Share();
  expect(V30.cart[0]!.copied).toBeDefined();
});

test.each([
  [[7], 'Ali', "1 thing from Ali's trip"],
  [[7, 8], '', "2 things from your friend's trip"],
])('what came is counted: %j of %s', async (ids, from, says) => {
  addOperations(operations);
  // openShared ends by running this operation, so it has to be registered and loaded first.
  await prepare(call('v42Checkout'));
  await openShared(
    packed(
      ids.map(sid => line(sid)),
      from,
    ),
  );
  expect(document.querySelector('#toast')).toHaveTextContent(says);
});

test('whoever opens a friend’s cart comes with them, unless they have said with whom', async () => {
  const [family, alone] = [
    { adults: 2, kids: 2 },
    { adults: 1, kids: 0 },
  ];
  sayParty(family);
  const link = packed([line(7)], 'Ali');
  // The link already holds the family, as packed reads the party when it is called. Clearing
  // storage makes this a phone on which nobody has said who comes.
  localStorage.clear();
  await openShared(link);
  expect(partySaid()).toEqual(family);
  sayParty(alone);
  await openShared(link);
  expect(partySaid()).toEqual(alone);
});

test('what was bought before it was shared is not paid for friends, though the cart was shared already', async () => {
  const link = (...ids: number[]) =>
    packed(
      ids.map(sid => line(sid)),
      'Ali',
      1,
      'token',
    );
  const order = (code: string, id: number) => ({ code, item: { id } }) as Order;
  await openShared(link(7));
  keepOrders([order('SHARED', 7), order('OWN', 8)]);
  // Thing 7 was known under this token before its order came, so SHARED counts as paid for
  // friends. Thing 8 is new to the shared cart, so OWN counts as bought before.
  await openShared(link(7, 8));
  expect(sharedCarts()[0]).toMatchObject({ things: ['7@', '8@'], before: ['OWN'] });
});

test('who shares the cart again shares all of a thing, also when a friend has booked a part of it', async () => {
  const day = '2026-12-24';
  DB.items = [
    { id: 'walk', srvId: 7, name: 'Lane walk', cat: 'experience', unit: 'person' } as CatalogueItem,
  ];
  keepShared('token', { things: [`7@${day}`], many: { [`7@${day}`]: 4 } });
  V30.cart = [line(7, { id: 'walk', date: day, qty: 2, people: 2, theirs: 2, copied: 1 })];
  const share = vi.fn(async (_: { url: string }): Promise<void> => {});
  Object.assign(navigator, { share });
  await v44Share();
  const link = unpacked(share.mock.calls[0]![0].url.split('share=')[1]!)!;
  expect(link.lines).toMatchObject([{ qty: 4, people: 4 }]);
  // Sharing has set copied to the link's own time, and an equal time is skipped. One ms more makes
  // merged really compare: the 2 here count as the whole 4, so nothing has changed.
  expect(merged({ ...link, at: link.at + 1 }).changed).toEqual([]);
  expect(V30.cart).toMatchObject([{ qty: 2, theirs: 2 }]);
});

test('what a friend has paid a part of is looked at once more before it is paid here', async () => {
  V30.cart = [line(7, { id: 'walk', date: '2099-12-24', qty: 4 })];
  // The reader changes the line while isPaidByFriend waits. What is compared is id, date and
  // theirs, so theirs going from undefined to 2 tells, not the qty.
  friendsPaid.give(async () => void Object.assign(V30.cart[0]!, { qty: 2, theirs: 2 }));
  expect(await isPaidByFriend()).toBe(true);
});

test('who cannot read what friends have paid can pay all the same', async () => {
  friendsPaid.give(() => Promise.reject(new Error('not loaded')));
  expect(await isPaidByFriend()).toBe(false);
});
