/*
 * Follows the links between lines of one cart through changes of day, ticks, removal, new keys and
 * a new plan. The links take three forms: a key in `along`, a landing shared with a boat, and the
 * listing number in `beside`. Each test starts from the same six lines or puts its own in their
 * place, acts through the cart's functions and then reads V30.cart or the ticked lines. Expected
 * days and names stand in the order of the cart.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { openMarket } from '../../../test/market';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { readRecords } from '../../places/catalogue/item-record';
import { THE_BOAT } from '../../places/orders/booking-note';
import { V30 } from '../../places/state';
import { intoCart } from '../../plan/into-cart';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { k32ExAdd, k32ExOpen } from '../extras/extra-sheet';
import type { CartLine } from '../types';
import { keyOf } from './along';
import { k26RmItem, nameBooked, setDay, setTick, stayInCart, tickedLines } from './cart';

/** What goes along with something else in the cart, and what becomes of it. */

const [HOUSE, SAIL] = ['Garden house for four', 'Sunset dhow sail from Shela'];
const [BOAT, PORTER, COOK] = ['Airport speedboat', 'Porter from the jetty', 'A cook for your house'];
const LUNCH = 'Lunch basket for the boat';

/**
 * A name that is not in DB.items gives undefined despite the `!`, and `line` then throws on
 * reading its id.
 */
const listing = (name: string) => DB.items.find(item => item.name === name)!;
const line = (name: string, more: Partial<CartLine> = {}): CartLine => {
  const { id, srvId: sid } = listing(name);
  return { id, sid, qty: 1, date: townDay(9), note: '', inFields: true, ...more };
};
/**
 * Gives the first line of that listing, so it can't tell two sails apart. Positions shift when a
 * line leaves, so it has to be asked anew after each removal.
 */
const at = (name: string): number => V30.cart.findIndex(({ id }) => id === listing(name).id);
const days = (): string[] => V30.cart.map(({ date }) => date);
const ticked = (): string[] => tickedLines().map(({ item }) => item.name);
const names = (): string[] => V30.cart.map(({ id }) => v30Item(id)!.name);

beforeAll(async () => {
  openMarket();
  freshTown();
  await svInit();
  await readRecords([COOK, PORTER, LUNCH].map(listing));
});

/**
 * Boat and porter are both given this landing. By it goesWith finds the porter's boat, as neither
 * line has a key here.
 */
const landing = { lands: '12:00', to: HOUSE };

/** As an earlier version has left it on the phone: without keys, and nothing says what the app has filled in. */
beforeEach(() => {
  // The order matters, since the tests compare days by position. Lunch knows its sail only by the
  // listing number in `beside`, and the porter his boat only by the landing. The cook comes on day
  // 10, one day into a stay that begins on day 9.
  V30.cart = [
    line(HOUSE, { qty: 3, nights: 'range' }),
    line(BOAT, { ...landing, time: '12:00' }),
    line(PORTER, { ...landing, time: '12:40', place: THE_BOAT }),
    line(COOK, { date: townDay(10), time: '17:00', place: HOUSE }),
    line(SAIL, { time: '16:30' }),
    line(LUNCH, { beside: listing(SAIL).srvId }),
  ];
});

// The numbers are days counted from today, one for each line. Whatever goes along keeps its
// distance: when the house moves from 9 to 12, the cook moves from 10 to 13. A link works in one
// direction here: the sail takes lunch with it, but lunch moves alone.
test.each([
  [HOUSE, [12, 12, 12, 13, 9, 9]],
  [SAIL, [9, 9, 9, 10, 12, 12]],
  [LUNCH, [9, 9, 9, 10, 9, 12]],
])('another day for %s is one for all that goes along, and back', (name, moved) => {
  const before = days();
  setDay(at(name), townDay(12));
  expect(days()).toEqual(moved.map(day => townDay(day)));
  // Lunch that was moved away has lost its sail for as long as the days differ, as goesWith looks
  // only at lines of the same day. Moving it back must still restore every date.
  setDay(at(name), townDay(9));
  expect(days()).toEqual(before);
});

test('nobody pays for a porter without his boat, or for lunch on a sail that is off', () => {
  const all = ticked();
  // Only the boat is unticked, yet the porter goes too. Ticking the porter below brings back his
  // boat with him.
  setTick(at(BOAT), false);
  expect(ticked()).toEqual([HOUSE, COOK, SAIL, LUNCH]);
  setTick(at(PORTER), true);
  expect(ticked()).toEqual(all);
  // keyOf gives the boat its key at this moment, as the cart began without any. The boat stays in
  // the cart unticked, with the same effect on the porter as before.
  stayInCart({ [keyOf(V30.cart[at(BOAT)]!)]: 'Others were faster' });
  expect(ticked()).toEqual([HOUSE, COOK, SAIL, LUNCH]);
  // The position is looked up in each round because the first removal shifts the lines. Lunch
  // leaves with the sail, but boat, porter and cook stay without the house: leansOn doesn't count
  // a house as something a line is useless without.
  for (const name of [SAIL, HOUSE]) k26RmItem(at(name));
  expect(names()).toEqual([BOAT, PORTER, COOK]);
});

test('a booking has the key by which hired help knows it, and keeps what goes along with it', () => {
  V30.cart = [line(SAIL, { key: 'sail' }), line(LUNCH, { along: 'sail' })];
  // The line is found by its listing and day and gets the new key. Lunch has to follow, or its
  // `along` would still say "sail" and match nothing.
  nameBooked({ item: listing(SAIL), date: townDay(9) }, 'asked');
  expect(V30.cart).toMatchObject([{ key: 'asked' }, { along: 'asked' }]);
});

test('each of two trips has a lunch of its own, which goes where its trip goes', async () => {
  V30.cart = [line(SAIL, { time: '16:30' }), line(SAIL, { date: townDay(10), time: '16:30' })];
  // The loop runs over a copy because it adds lines to the cart itself: two trips, two rounds.
  // Both rounds open the same listing, so the second lunch has to find the trip that has none yet.
  for (const _ of V30.cart.slice()) {
    await k32ExOpen(listing(SAIL).srvId!, 'lunch');
    await k32ExAdd(listing(LUNCH).id, true);
  }
  expect(days()).toEqual([9, 10, 9, 10].map(day => townDay(day)));
  // The trip of day 9 takes only its own lunch with it, although both lunches are the same
  // listing.
  k26RmItem(0);
  expect(days()).toEqual([10, 10].map(day => townDay(day)));
});

test('what goes along with something planned has its new day, and leaves the cart with it', async () => {
  const planned = { item: listing(SAIL), party: { people: 2, date: townDay(12) }, time: '16:30' };
  // The second argument names what was planned before, as listing and day. The sail of day 9 is
  // thereby moved to day 12 instead of being added again, and its lunch moves too. The keys that
  // come back name the new plan, so handing them in with an empty plan takes it out.
  const { keys } = await intoCart([planned], [`${planned.item.id}@${townDay(9)}`]);
  expect(days()).toEqual([9, 9, 9, 10, 12, 12].map(day => townDay(day)));
  await intoCart([], keys);
  expect(names()).toEqual([HOUSE, BOAT, PORTER, COOK]);
});

test('of two trips of a day the one that is still planned keeps its lunch', async () => {
  const [first, last] = ['09:00', '16:30'].map(time => line(SAIL, { time, key: time }));
  V30.cart = [first!, last!, line(LUNCH, { along: last!.key })];
  const planned = { item: listing(SAIL), party: { people: 2, date: last!.date }, time: last!.time };
  // The old name holds no hour, so it fits both trips. Only the planned time, 16:30, tells which
  // one stays.
  await intoCart([planned], [`${first!.id}@${first!.date}`]);
  // toMatchObject also compares the length of an array, so this shows that the 09:00 trip has
  // left.
  expect(V30.cart).toMatchObject([{ key: last!.key }, { along: last!.key }]);
});
