/*
 * Checks the cheapest price per day that the search calendar shows. Each test puts its own
 * business and rooms into a town, where every number can be added up by hand, and reads the prices
 * for a day some days ahead.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

const BUSINESS = { id: 1, slug: 'host', name: 'Host', status: 'live', owners: [] };
const room = (id: number, price: number, more = {}) => ({
  id,
  title: `Room ${id}`,
  cat: 'stay',
  price,
  business: 1,
  status: 'live',
  changed: 0,
  book_type: 'instant',
  ...more,
});

test('a day costs what the cheapest listing of the tab costs that nobody has booked', async () => {
  const { ask, signIn } = freshTown('prices');
  const items = [
    room(1, 2000, { guests: 1 }),
    room(2, 5000, { guests: 1, offer_pct: 10 }),
    room(3, 100, { cat: 'experience' }),
    room(4, 6000, { unit: 'person', guests: 2 }),
  ];
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [BUSINESS], items });
  const guest = await signIn('guest@zandrel.example');
  await ask('POST api/orders', { item_id: 1, qty: 2, date_for: townDay(5) }, guest);
  const { body } = await ask<{ days: Record<string, number> }>('GET api/calendar/prices?tab=stay');
  // The order takes room 1 for days 5 and 6. Room 2 is next at 5,000 less 10 %, which is 4,500;
  // the experience for 100 belongs to another tab.
  expect([4, 5, 6, 7].map(day => body.days[townDay(day)])).toEqual([2000, 4500, 4500, 2000]);
  // Of a dorm others leave some beds, and too few for two.
  await ask('POST api/orders', { item_id: 4, qty: 1, people: 1, date_for: townDay(5) }, guest);
  // Two people need both beds: 2 × 6,000 = 12,000 on day 4. On day 5 one bed is taken and nothing
  // is left that holds them.
  const { body: two } = await ask<typeof body>('GET api/calendar/prices?tab=stay&people=2');
  expect([4, 5].map(day => two.days[townDay(day)])).toEqual([12_000, undefined]);
});

const HOUSES = [
  room(1, 1200, { guests: 2 }),
  room(2, 9500, { guests: 6 }),
  room(4, 1500, { guests: 2 }),
  room(5, 2500, { guests: 4 }),
];
const BEDS = [room(3, 1000, { unit: 'person', guests: 2 })];

// The sums behind the prices: six in up to three rooms take 2,500 + 1,200 = 3,700, four fit into
// the one for 2,500, and eight need 9,500 + 1,200 = 10,700 although they asked for one room. Two
// beds cost 2 × 1,000.
test.each([
  ['one alone', HOUSES, '', 1200],
  ['six in one house', HOUSES, '&people=6&rooms=1', 9500],
  ['six in a larger and a smaller room', HOUSES, '&people=6&rooms=3', 3700],
  ['four who need no second room', HOUSES, '&people=4&rooms=2', 2500],
  ['eight, whom no house holds alone, in as few as do', HOUSES, '&people=8&rooms=1', 10_700],
  ['two in a bed each', BEDS, '&people=2&rooms=1', 2000],
])('a night costs what %s pay together', async (_, items, who, price) => {
  const { ask } = freshTown('party-prices');
  await ask('POST test/town', { playing: { host: 'silent' }, businesses: [BUSINESS], items });
  const { body } = await ask<{ days: Record<string, number> }>(`GET api/calendar/prices?tab=stay${who}`);
  expect(body.days[townDay(5)]).toBe(price);
});
