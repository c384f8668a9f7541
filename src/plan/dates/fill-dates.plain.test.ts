/*
 * Pins down what datesPlan puts on which day, with a few made-up listings whose places can be
 * worked out by hand. Hours such as 16:59 follow from the sunset of the fixed dates. Only the last
 * test writes shared state, the listings in DB and the kept orders, and that outlives it.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../market/types';
import { DB } from '../../places/catalogue/db';
import { keepOrders } from '../../places/orders/my-orders';
import type { CatalogueItem } from '../../places/types';
import type { DayPick } from '../my-days/types';
import { datesPlan } from './fill-dates';
import type { PlanEntry, PlannedDay } from './types';

/**
 * The title is the key, so a key can name an hour of the day for suitsAt. The score decides only
 * between stays.
 */
const entry = (key: string, tab: string, sk: string, score = 1): PlanEntry => ({
  key,
  tab,
  sk,
  score,
  title: key,
  price: 100,
  unit: '',
  it: { id: key } as CatalogueItem,
});

/**
 * The third day has index 2, which makes it the slow day as well as the last.
 */
const DAYS = ['2026-12-24', '2026-12-25', '2026-12-26'];
const told = ({ slots }: PlannedDay): string[] => slots.map(({ t, e }) => `${t} ${e.key}`);

test('days are filled around the sunset, and when everything is used it comes again', () => {
  const { days, stay } = datesPlan(
    [
      entry('fort', 'exp', 'culture'),
      entry('lanes', 'exp', 'walk'),
      entry('reef', 'exp', 'snork'),
      entry('henna', 'svc', 'beauty'),
      entry('grill', 'exp', 'food'),
      entry('basket', 'shop', 'more'),
      entry('dhow', 'exp', 'sunset'),
      entry('room', 'stay', 'hotel'),
      entry('villa', 'stay', 'house', 9),
    ],
    DAYS,
  );
  // Sunset is at about 18:23, and 1.4 hours earlier is 16:59. On the third day fort and lanes are
  // both used, so 2 % 2 = 0 brings fort back. The one meal goes to lunch, which leaves the evening
  // empty.
  expect(days.map(told)).toEqual([
    ['08:30 fort', '10:30 reef', '13:00 grill', '16:59 dhow'],
    ['08:30 lanes', '10:30 reef', '13:00 grill', '16:59 dhow'],
    ['08:30 fort', '10:30 henna', '13:00 grill', '15:30 basket', '17:00 dhow'],
  ]);
  expect(stay?.key).toBe('villa');
  // An empty pool yields no entry, so the days remain, without slots.
  expect(datesPlan([], DAYS).days.flatMap(({ slots }) => slots)).toEqual([]);
});

test('another shift begins with other things, and lunch does not come again in the evening', () => {
  const food = ['grill', 'biryani', 'octopus'].map(key => entry(key, 'exp', 'food'));
  const stays = [entry('best', 'stay', 'house', 3), entry('second', 'stay', 'house', 2)];
  const meals = (shift: number): string[] =>
    datesPlan([...food, ...stays], DAYS.slice(0, 1), shift).days[0]!.slots.map(({ e }) => e.key);
  // Without grill the evening pool is biryani and octopus, and its cursor is one ahead: 1 % 2
  // takes octopus.
  expect(meals(0)).toEqual(['grill', 'octopus']);
  expect(meals(1)).toEqual(['biryani', 'grill']);
  expect(datesPlan(stays, DAYS, 1).stay?.key).toBe('second');
});

test('what names another hour of the day is not planned for this one', () => {
  const { days } = datesPlan([entry('Full-moon dinner', 'exp', 'food')], DAYS.slice(0, 1));
  expect(days[0]!.slots.map(({ l }) => l)).toEqual(['Evening']);
});

test('what was picked stays on its day, and the plan fills the gaps around it', () => {
  const pick = (kind: string, ref: string, d: string): DayPick => ({
    kind,
    ref,
    d,
    k: `${kind}:${ref}@${d}`,
    t: ref,
    s: '',
    p: 100,
    unit: '',
    free: false,
  });
  const entries = [
    entry('fort', 'exp', 'culture'),
    entry('lanes', 'exp', 'walk'),
    entry('reef', 'exp', 'snork'),
    entry('dhow', 'exp', 'sunset'),
  ];
  const [first, second] = DAYS as [string, string];
  const picks = [pick('it', 'fort', second), pick('sail', 'shared', second)];
  const { days } = datesPlan(entries, [first, second], 0, picks);
  expect(days.map(({ picked }) => picked.map(({ ref }) => ref))).toEqual([[], ['fort', 'shared']]);
  // Being picked, fort counts as used and leaves the first morning to lanes. The shared sail has
  // no hour, so it holds the whole sunset part; reef is alone in its pool and comes again.
  expect(days.map(told)).toEqual([['08:30 lanes', '10:30 reef', '16:59 dhow'], ['10:30 reef']]);
});

test('nothing is planned for hours that are over, nor beside what begins then', () => {
  const entries = [
    entry('fort', 'exp', 'culture'),
    entry('reef', 'exp', 'snork'),
    entry('grill', 'exp', 'food'),
    entry('dhow', 'exp', 'sunset'),
    entry('lanes', 'exp', 'walk'),
    entry('rice', 'exp', 'food'),
  ];
  const [today, tomorrow] = DAYS as [string, string];
  const shared: DayPick = {
    kind: 'sail',
    ref: 'shared',
    d: tomorrow,
    k: 'sail:shared',
    t: 'Snorkelling',
    s: '08:30 · Shela jetty',
    p: 100,
    unit: '',
    free: false,
  };
  const { days } = datesPlan(entries, [today, tomorrow], 0, [shared], `${today} 18:30`);
  const hours = days.map(({ slots }) => slots.map(({ t }) => t));
  // The shared sail has an hour here, so it blocks the time around 08:30 but not the sunset part,
  // where 16:59 stands.
  expect(hours).toEqual([['19:41'], ['11:00', '13:00', '16:59', '19:41']]);

  // Who has just come ashore does not go out again on the same day.
  const sails = (dates: string[]): string[] =>
    datesPlan(entries, dates, 0, [], `${today} 14:10`, undefined, today).days[0]!.slots.map(({ e }) => e.key);
  // With two days, the one of coming ashore loses its water and sunset parts, and only the evening
  // meal is left.
  expect([sails([today]), sails([today, tomorrow])]).toEqual([['dhow', 'rice'], ['rice']]);
});

test('for a house with a cook no second one is planned, be it booked or proposed', () => {
  const house = entry('villa', 'stay', 'house');
  const cook = entry('dinner in your kitchen', 'svc', 'chef');
  Object.assign(cook.it, { k6: 'services.cook' });
  // Counts slots: a stay never fills one, so 1 means the cook was planned and 0 that it was left
  // out.
  const evenings = (amenities: string, isBooked: boolean): number => {
    DB.items = [Object.assign(house.it, { srvId: 1, cat: 'stay', name: 'Villa', amenities })];
    const order = { cat: 'stay', status: 'paid', qty: 3, date_for: DAYS[0], item: { id: 1, title: 'Villa' } };
    keepOrders(isBooked ? [order as Order] : []);
    // When booked, the house is not among the entries, so its cook can be known only through the
    // order.
    return datesPlan(isBooked ? [cook] : [house, cook], DAYS.slice(0, 1)).days[0]!.slots.length;
  };
  for (const isBooked of [false, true])
    expect(['Pool;Fan', 'Pool;Cook'].map(has => evenings(has, isBooked))).toEqual([1, 0]);
});
