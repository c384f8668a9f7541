/*
 * Checks the rules of the cart by changing the shared V30.cart, mostly through the functions that
 * the screens call, and reading the lines back. A line finds its listing by id in DB.items, so a
 * test that needs a stock or a limit puts its own listings there first. The cart and the listings
 * are set anew before each test; the party and the added operations are not. Some tests go on to
 * the page itself: a button, the toast, a swipe over the open cart.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { drag } from '../../../test/fingers';
import { readPage } from '../../../test/frame';
import { cartStore } from '../../places/cart';
import { DB } from '../../places/catalogue/db';
import { noteOf } from '../../places/orders/booking-note';
import { readOwnCart, V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { sayParty } from '../../places/visit';
import { townDay } from '../../shell/calendar/dates';
import { html } from '../../shell/markup';
import { addOperations, call, ready, run } from '../../shell/operations-table';
import { k26UndoGo } from '../../shell/parts/undo-bar';
import { isOpen, openSheet } from '../../shell/sheets/sheets';
import { go } from '../../shell/views/views';
import { placeKey } from '../delivery/delivery';
import * as operations from '../operations';
import type { CartLine } from '../types';
import {
  k26RmItem,
  leaveCart,
  leftOut,
  setDay,
  setQty,
  shownLines,
  tickedLines,
  v30Add,
  v42CartAdd,
} from './cart';
import { k37Add } from './cart-operations';
import { dayInput, lineRow } from './line-row';

/**
 * The length of the id serves as srvId, so 'kikoi' gets 5. It must not be missing, or v30Add
 * refuses the thing.
 */
const listing = (id: string, cat: string, unit = ''): CatalogueItem =>
  ({ id, srvId: id.length, name: id, cat, unit, price: 100 }) as CatalogueItem;

const kikoi = listing('kikoi', 'shop');
const house = listing('house!', 'stay', 'night');
const sail = listing('sail', 'experience', 'person');
const ride = listing('speedboat', 'transport', 'boat');

// 'old' is a kikoi without srvId, there for the tests that need a refusal.
beforeEach(() => {
  readPage();
  DB.items = [kikoi, house, sail, ride, { ...kikoi, id: 'old', srvId: undefined }];
  V30.cart = [];
});

// The calls need no await: v30Add changes the cart before its promise is handed back. The second
// call finds the line, makes it 1 + 2 = 3 and ticks it again.
test('the same thing again is more of it; what the server does not know stays out', () => {
  v30Add('kikoi');
  V30.cart[0]!.tick = false;
  v30Add('kikoi', 2);
  v30Add('old');
  expect(V30.cart).toMatchObject([{ id: 'kikoi', qty: 3, tick: true }]);
});

// The first sail takes the party of 2 + 2 = 4, the second adds just one: 5. The party outlives the
// test, so it is put back at the end.
test('what is priced for each person is added for the whole party, and then one by one', () => {
  sayParty({ adults: 2, kids: 2 });
  for (const id of ['kikoi', 'sail', 'sail']) v30Add(id);
  expect(V30.cart).toMatchObject([{ qty: 1 }, { qty: 5 }]);
  sayParty({ adults: 1, kids: 0 });
});

// The false comes at once, while the booking operation may run a little later; hence the wait for
// it.
test('a ride is booked for its hour, wherever it is added from', async () => {
  const v42Book = vi.fn();
  addOperations({ booking: ready({ v42Book }) });
  expect(await v30Add('speedboat', 1, true)).toBe(false);
  expect(V30.cart).toEqual([]);
  await vi.waitFor(() => expect(v42Book).toHaveBeenCalledWith('speedboat'));
});

// The text is read as soon as k37Add is done, before its timer turns "Added" back into "Add to
// cart". A refused thing leaves its button as it was, here empty.
test('a button says "Added" only of what lies in the cart', async () => {
  const said = await Promise.all(
    ['kikoi', 'old'].map(async id => {
      const button = document.createElement('button');
      await k37Add(id, button);
      return button.textContent;
    }),
  );
  expect(said).toEqual(['✓ Added', '']);
});

// Helpers take places too: 6 + 2 + 1 = 9 is over the 8 of the boat, while 6 + 2 = 8 just fits.
test('what does not do for all who come is not paid, however it got into the cart', () => {
  DB.items = [
    { ...ride, maxPeople: 8 },
    { ...house, guests: 2 },
  ];
  const line = { qty: 1, date: townDay(3), note: '', inFields: true } as const;
  V30.cart = [
    { ...line, id: ride.id, people: 6, kids: 2, helpers: 1 },
    { ...line, id: house.id, people: 3 },
    { ...line, id: ride.id, people: 6, kids: 2 },
  ];
  expect(tickedLines().map(({ at }) => at)).toEqual([2]);
  expect(leftOut()).toMatchObject([
    [ride.name, expect.stringContaining('You are 9, and this boat takes 8')],
    [house.name, expect.stringContaining('You are 3, and there are beds for 2')],
  ]);
});

test('a cart from yesterday does not count what is over or sold out by now', () => {
  DB.items = [kikoi, sail, { ...kikoi, id: 'gone', stock: 0 }];
  V30.cart = [
    { id: 'sail', date: townDay(-1), qty: 1, note: '' },
    { id: 'sail', date: townDay(1), qty: 1, note: '' },
    { id: 'gone', date: '', qty: 1, note: '' },
    { id: 'kikoi', date: '', qty: 1, note: '' },
  ];
  // These are places in the whole cart, not among the ticked lines. A line without a tick of its
  // own counts as ticked, and a listing without a stock is not sold out.
  expect(tickedLines().map(({ at }) => at)).toEqual([1, 3]);
});

// The new line replaces the old one instead of being merged into it, so the gift of the first
// booking is gone.
test('a booking takes the place of the one on the same day, with all that was chosen for it', () => {
  v42CartAdd(sail, 2, '2026-12-24', 'Halal', { gift: 1, gift_msg: 'Karibu', wrap: 50 });
  v42CartAdd(sail, 4, '2026-12-24', 'Vegan');
  v42CartAdd(sail, 1, '2026-12-25');
  expect(V30.cart.map(({ qty, date, note, gift }) => [qty, date, note, gift])).toEqual([
    [4, '2026-12-24', 'Vegan', undefined],
    [1, '2026-12-25', '', undefined],
  ]);
});

// The line without an hour matches any, so 12:00 takes its place; 15:30 matches nothing and is
// added; the second 12:00 replaces the first.
test('boats at two hours of a day lie there side by side; one without an hour gets it', () => {
  v42CartAdd(ride, 1, '2026-12-24');
  for (const [time, people] of [
    ['12:00', 4],
    ['15:30', 2],
    ['12:00', 3],
  ] as const)
    v42CartAdd(ride, 1, '2026-12-24', '', { time, people });
  expect(V30.cart.map(({ time, people }) => [time, people])).toEqual([
    ['12:00', 3],
    ['15:30', 2],
  ]);
  // What is sent to one of them does not go to the other.
  expect(new Set(shownLines().map(placeKey)).size).toBe(2);
});

// Two nights become three, and three from 30 December end on 2 January; the 3 people stay, as a
// stay is not counted by person. For the sail, 2 - 9 is held at 1, and people and seats shrink
// with it.
test('what the note says follows the line', () => {
  v42CartAdd(house, 2, '2026-12-24', '', { people: 3, nights: 'range' });
  v42CartAdd(sail, 2, '2026-12-24', '', { time: '16:30', people: 2, seats: ['1A', '1B'] });
  setQty(0, 1);
  setDay(0, '2026-12-30');
  setQty(1, -9);
  expect(V30.cart.map(line => noteOf(line))).toEqual([
    '3 people · check-out 2027-01-02',
    'Time 16:30 · 1 person · Seats 1A',
  ]);
  // Two people no longer fit the one seat left, so the seats are dropped altogether.
  setQty(1, 1);
  expect(noteOf(V30.cart[1]!)).toBe('Time 16:30 · 2 people');
  setQty(1, -1);
  setDay(1, '2026-12-31');
  expect(noteOf(V30.cart[1]!)).toBe('Time 16:30 · 1 person');
});

test('a table is had at an hour, once it has a day', () => {
  const line: CartLine = { id: 'dish', sid: 4, qty: 1, note: '', tick: true, date: '' };
  const asked = ['', '2026-12-24'].map(date =>
    dayInput({ line: { ...line, date }, item: listing('dish', 'food'), at: 0 }, '', html``).text.includes(
      'Time for',
    ),
  );
  expect(asked).toEqual([false, true]);
});

// The stock goes into DB.items as well, because the reason why a line cannot be had is looked up
// by its id, not taken from the item handed over.
test('what is sold out meanwhile says so before anybody pays', () => {
  const row = (stock: number): string => {
    const line: CartLine = { id: 'kikoi', sid: 5, qty: 1, date: '', note: '' };
    const item = { ...kikoi, stock };
    DB.items = [item];
    const shown = { line, item, at: 0 };
    return lineRow(shown, 100, { tick: html``, about: [], tools: false }).text;
  };
  expect([row(0), row(1)].map(text => text.includes('Sold out'))).toEqual([true, false]);
});

test('a removed line comes back to its place', () => {
  for (const id of ['kikoi', 'house!', 'sail']) v30Add(id);
  k26RmItem(1);
  expect(V30.cart.map(({ id }) => id)).toEqual(['kikoi', 'sail']);
  k26UndoGo();
  expect(V30.cart.map(({ id }) => id)).toEqual(['kikoi', 'house!', 'sail']);
});

// A row keeps the place it was drawn with. Once the kikoi is out, the house lies at 0 although its
// row still says 1; going by that number would take the sail and leave the house.
test('two lines that are swiped away one right after the other are the two that go', async () => {
  addOperations(operations);
  for (const id of ['kikoi', 'house!', 'sail']) v30Add(id);
  await run(call('v30Cart'));
  const swipe = async (at: number): Promise<void> => {
    const { x, y } = document.querySelector(`[data-at="${at}"] .ct-a`)!.getBoundingClientRect();
    await drag([x + 150, y + 4], [x, y + 4], 60);
  };
  await swipe(0);
  await swipe(1);
  await vi.waitFor(() => expect(V30.cart.map(({ id }) => id)).toEqual(['sail']));
});

// Starting from another view sends v30Cart through openFromHere instead of drawing the cart again
// in place.
test('the cart stands in front of the sheet that leads to it', async () => {
  addOperations(operations);
  go('ramani');
  openSheet(html`<button>Order now</button>`);
  await run(call('v30Cart'));
  expect(isOpen('sheet')).toBe(false);
});

test('what its business has taken off meanwhile says so instead of doing nothing', async () => {
  await v30Add('taken off');
  expect(document.querySelector('#toast')).toHaveTextContent('This is not offered any more');
});

// The mat has no day, so 3 - 1 = 2 stay. The room has one and leaves whole, though 2 of 3 nights
// were ordered.
test('of a thing that was paid, what was added meanwhile stays in the cart; a room with more nights does not', () => {
  V30.cart = [
    { key: 'mat', id: 'mat', qty: 3 },
    { key: 'room', id: 'room', qty: 3, date: townDay(2) },
  ] as CartLine[];
  leaveCart({ mat: 1, room: 2 });
  expect(V30.cart).toEqual([{ key: 'mat', id: 'mat', qty: 2 }]);
});

// Only the hour is dropped on reading, never the line; 'soon' is no hour that could be over, so it
// stays.
test('an hour that is over when the cart is opened again asks for nothing', () => {
  const line = { id: 'bread', qty: 1, date: '', note: '' };
  const [past, ahead] = [`${townDay(-1)}T09:30`, `${townDay(1)}T09:30`];
  cartStore.set([
    { ...line, when: past },
    { ...line, when: ahead },
    { ...line, when: 'soon' },
  ]);
  readOwnCart();
  expect(V30.cart.map(({ when }) => when)).toEqual([undefined, ahead, 'soon']);
});
