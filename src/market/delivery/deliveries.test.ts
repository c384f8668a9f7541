/*
 * These tests check what a guest is told about when things arrive: shop rounds, kitchen hours,
 * made-to-order goods and runner pickups. Each test that fills a cart sets the clock first, then
 * the shop list and catalogue, and then compares the words of several modules. Those modules share
 * state through V30, PV, DB, V344 and V346, so the setup must come before any call that reads it.
 * The clock and the cart are put back after each test, while the other state stays until something
 * sets it again.
 */
import { afterEach, expect, test } from 'vitest';
import { DB } from '../../places/catalogue/db';
import { PV } from '../../places/catalogue/providers';
import { V30 } from '../../places/state';
import type { CatalogueItem } from '../../places/types';
import { clock } from '../../shell/clock';
import { v344Baskets } from '../cart/baskets';
import { setTick, shownLines } from '../cart/cart';
import { broughtNow } from '../cart/paid-now';
import { firstPickup } from '../errands/errand';
import { leaveOut, mealTime, orderLater, v346CartDates } from '../food/cart-box';
import { V346 } from '../food/state';
import { V344 } from '../state';
import { itsRound, v337Drop } from './delivery';
import { k22Round, roundLeaves, v344Next } from './rounds';
import { whereLine } from './where-line';

const { now } = clock;
/**
 * The offset is written out, so the moment is the same on a machine in any time zone: 08:00 here
 * is 05:00 UTC.
 */
const at = (time: string): number => Date.parse(`2026-03-10T${time}:00+03:00`);

afterEach(() => {
  clock.now = now;
  V30.cart = [];
});

// The rows sit on the edge of a round: at 12:00 the 13:00 round can still be caught, at 12:01 it
// is missed, and 16:31 is a minute too late for 17:30, so the next day begins.
test.each([
  ['08:00', 'Today’s 9 am round', 'at 09:00', '2026-03-10T09:30'],
  ['12:00', 'Today’s 1 pm round', 'at 13:00', '2026-03-10T13:30'],
  ['12:01', 'Today’s 5:30 pm round', 'at 17:30', '2026-03-10T18:00'],
  ['16:31', 'Tomorrow’s 9 am round', 'tomorrow 09:00', '2026-03-11T09:30'],
])(
  'at %s in town every screen names the same next round, and the checkout proposes it',
  (time, named, within, there) => {
    clock.now = () => at(time);
    // The rounds are out of order, so taking the first later one in the list would wrongly give
    // 17:30 at 08:00.
    V344.rounds = { rounds: ['17:30', '09:00', '13:00'], cutoff_min: 0 };
    expect([v344Next(), k22Round()]).toEqual([named, within.replace('at ', '')]);
    expect(roundLeaves().text).toContain(`leaves ${within}.`);
    // The drop names the end of the half hour that a round lasts, so the 09:00 round gives 09:30.
    expect(v337Drop()).toMatchObject({ when: there });
  },
);

test('what is bought in two shops comes in one round, once both are open: so say cart and checkout', () => {
  clock.now = () => at('07:00');
  const shops = { early: '07:30', late: '10:00' };
  PV.list = Object.entries(shops).map(([slug, opens], id) => ({
    id,
    slug,
    name: slug,
    open_now: false,
    opens,
  }));
  PV.read = clock.now();
  DB.items = Object.keys(shops).map(
    slug => ({ id: slug, name: slug, cat: 'shop', price: 1, shop: { slug, name: slug } }) as CatalogueItem,
  );
  const line = { qty: 1, date: '', note: '' };
  V30.cart = [
    { ...line, id: 'early' },
    { ...line, id: 'late' },
  ];
  // Takes just the name of the round out of each basket's heading, in the order of the baskets.
  const heads = () => v344Baskets(shownLines()).map(({ head }) => head!.text.match(/Today.*round/)?.[0]);
  expect([itsRound(), ...heads()]).toEqual(Array(3).fill('Today’s 1 pm round'));
  // With the late shop unticked the delivery no longer waits for its opening at 10:00, yet its own
  // basket still names the round it could catch.
  setTick(1, false);
  expect([itsRound(), ...heads()]).toEqual([
    'Today’s 9 am round',
    'Today’s 9 am round',
    'Today’s 1 pm round',
  ]);
});

test('food keeps the hours of its kitchen, and what a closed shop cannot bring then is left for another order', () => {
  clock.now = () => at('21:40');
  const hours = 'thu 09:00-17:00';
  PV.list = [{ id: 1, slug: 'weaver', name: 'Weaver', open_now: false, closed_today: true, hours }];
  PV.read = clock.now();
  const sold = (id: string, cat: string, slug: string) =>
    ({ id, name: id, cat, k6: `${cat}.x`, price: 1, srvId: 1, shop: { slug, name: slug } }) as CatalogueItem;
  DB.items = [sold('pilau', 'food', 'jiko'), sold('basket', 'shop', 'weaver')];
  V346.k = [{ slug: 'jiko', open: false, paused: false, open_time: '07:00', last_time: '20:00' }];
  V30.cart = DB.items.map(({ id }) => ({ id, qty: 1, date: '', note: '' }));
  expect(mealTime().text).toContain('Tomorrow 19:00');
  v346CartDates('2026-03-11 19:00', true);
  expect(leaveOut(1).text).toContain('Weaver opens again on Thu 12 Mar');
  // Half an hour after opening is still too early for the basket; at 10:00 nothing has to be left
  // out.
  v346CartDates('2026-03-12 09:30', true);
  expect(leaveOut(1).text).toContain('Weaver opens at 09:00');
  v346CartDates('2026-03-12 10:00', true);
  expect(leaveOut().text).toBe('');
  v346CartDates('2026-03-11 19:00', true);
  orderLater(1);
  // Only the basket loses its tick; an undefined tick still counts as ticked.
  expect([leaveOut().text, V30.cart.map(({ tick }) => tick)]).toEqual(['', [undefined, false]]);
  V346.k = null;
});

test('what is made to order waits for its maker: it comes with no round, and the rest does not wait for it', () => {
  clock.now = () => at('07:00');
  PV.list = [];
  const thing = (id: string, mto: boolean) => ({ id, name: id, cat: 'shop', price: 1, mto }) as CatalogueItem;
  DB.items = [thing('chest', true), thing('kikoi', false)];
  V30.cart = DB.items.map(({ id }) => ({ id, qty: 1, date: '', note: '' }));
  const [chest, kikoi] = shownLines();
  // Alone, the chest has no round; beside the kikoi it is passed over instead of emptying the
  // answer for both.
  expect([v344Next(chest!.item), v344Next(chest!.item, kikoi!.item)]).toEqual(['', 'Today’s 9 am round']);
  expect([whereLine(chest!), whereLine(kikoi!)]).toEqual([
    'Made to order, so it takes a few days · You read when it is ready to be fetched or brought',
    'Brought to you',
  ]);
  expect(broughtNow().map(({ item }) => item.id)).toEqual(['kikoi']);
});

// The rows fit 45 minutes of notice rounded up to a quarter of an hour: 07:20 gives 08:05, so
// 08:15. Nothing starts before 08:00, and an empty string means no pickup is left that day.
test.each([
  ['06:00', '2026-03-10T08:00'],
  ['07:20', '2026-03-10T08:15'],
  ['10:52', '2026-03-10T11:45'],
  ['18:00', '2026-03-10T18:45'],
  ['21:00', ''],
])('at %s a runner can collect something at %s', (time, first) => {
  expect(firstPickup(at(time))).toBe(first);
});
