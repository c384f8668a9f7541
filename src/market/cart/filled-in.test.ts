/*
 * Adds and removes real catalogue items through the cart's own functions, then checks what the
 * other lines have become. The tests share `V30.cart`, which is emptied before each one, while the
 * catalogue and the records are loaded once. Every line is put on the same day, because houses,
 * boats and rooms are matched by date.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { press } from '../../../test/frame';
import { openMarket } from '../../../test/market';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { v30Item } from '../../places/catalogue/find';
import { readRecords } from '../../places/catalogue/item-record';
import { THE_BOAT } from '../../places/orders/booking-note';
import { V30 } from '../../places/state';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import type { LineExtras } from '../booking/chosen-extras';
import { k26RmItem, linePlace, v42CartAdd } from './cart';

/** What the app has filled into the cart by itself, and what somebody has said. */

const [HOUSE, VILLA, OTHER] = ['Garden house for four', 'Villa for eight, with cook', 'Fort Lane House'];
const [SHARED, MANDA] = ['Airport boat to Shela', 'Velora Sands'];
const [COOK, BOAT, PORTER] = ['A cook for your house', 'Airport speedboat', 'Porter from the jetty'];

/**
 * An unknown name yields undefined despite the `!`, so `at` would throw on `.id`.
 */
const sold = (name: string) => DB.items.find(item => item.name === name)!;
const put = (name = '', extras?: LineExtras): void => v42CartAdd(sold(name), 1, townDay(9), '', extras);
const at = (name: string): number => V30.cart.findIndex(({ id }) => id === sold(name).id);
/**
 * Once a line is out of the cart the index is -1 and this is undefined, hence the `?.` in the
 * tests.
 */
const line = (name = '') => V30.cart[at(name)];
const takeOut = (name = ''): void => k26RmItem(at(name));

beforeAll(async () => {
  openMarket();
  freshTown();
  await svInit();
  // `byHouse` asks `knownRecord` without waiting whether somebody comes to the guest, so these
  // records are read beforehand.
  await readRecords([COOK, PORTER].map(name => sold(name)));
});

beforeEach(() => {
  V30.cart = [];
});

test('cook, boat and porter go on to the next house, and stay where somebody has said', () => {
  const landing = { time: '12:00', lands: '12:00' };
  for (const house of [HOUSE, COOK]) put(house);
  put(BOAT, landing);
  put(PORTER, { ...landing, place: THE_BOAT });
  const places = () => [line(COOK)?.place, line(BOAT)?.to, line(PORTER)?.to, line(PORTER)?.place];
  expect(places()).toEqual([HOUSE, HOUSE, HOUSE, THE_BOAT]);
  takeOut(HOUSE);
  // With no house left, filled-in values are cleared; the porter's place was passed in by the
  // caller, so it stays.
  expect(places()).toEqual([undefined, undefined, undefined, THE_BOAT]);
  put(OTHER);
  expect(places()).toEqual([OTHER, OTHER, OTHER, THE_BOAT]);
  // Whoever types the name that stands there has chosen it.
  linePlace(at(COOK), OTHER!);
  takeOut(OTHER);
  put(HOUSE);
  expect(places()).toEqual([OTHER, HOUSE, HOUSE, THE_BOAT]);
});

test('a boat that only goes to Shela gives way to another one for a house on the next island, and comes back', () => {
  put(HOUSE);
  put(SHARED, { time: '12:00', lands: '12:00', people: 1 });
  // Names are looked up by the current id, since swapping the boat rewrites the id of the same
  // line.
  const told = () => V30.cart.flatMap(({ id, to }) => (to ? [v30Item(id)!.name, to] : []));
  expect(told()).toEqual([SHARED, HOUSE]);
  takeOut(HOUSE);
  put(MANDA);
  expect(told()).toEqual([BOAT, MANDA]);
  takeOut(MANDA);
  put(HOUSE);
  // The line remembered the first boat in `chosen`, so it can return.
  expect(told()).toEqual([SHARED, HOUSE]);
});

test('the porter leaves the cart with the boat that he was to meet, and comes back with it', async () => {
  const landing = { time: '12:00', lands: '12:00' };
  put(BOAT, landing);
  put(COOK);
  put(PORTER, { ...landing, place: THE_BOAT });
  const before = [...V30.cart];
  takeOut(BOAT);
  expect(V30.cart).toEqual([line(COOK)]);
  await press('Undo');
  await expect.poll(() => V30.cart).toEqual(before);
});

test('everybody sleeps in the house that is left, as far as it has beds', async () => {
  put(VILLA, { people: 5, sharing: 6 });
  put(HOUSE, { people: 1, sharing: 6 });
  takeOut(VILLA);
  // Six share the two houses, 5 + 1; the one left has beds for four, so `shareRooms` caps it at 4,
  // not 6.
  expect(line(HOUSE)?.people).toBe(4);
  await press('Undo');
  await expect.poll(() => V30.cart.map(({ people }) => people)).toEqual([5, 1]);
});
