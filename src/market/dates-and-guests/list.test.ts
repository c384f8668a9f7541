/*
 * Checks the search list as a whole: what is found, how rooms are gathered under their business,
 * what it costs, and what comes last. A test puts listings into DB.items and wishes into V42, then
 * reads v42List or a neighbour such as totalOf, filtersHere or placed. Expected totals are those
 * of the whole stay for the whole party.
 */
import { beforeEach, expect, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { DB } from '../../places/catalogue/db';
import { PV } from '../../places/catalogue/providers';
import { readTaken } from '../../places/catalogue/start-times';
import type { CatalogueItem, Provider } from '../../places/types';
import { sayVisit } from '../../places/visit';
import { SV } from '../../server/state';
import { nice, townDay } from '../../shell/calendar/dates';
import { ruleOf } from '../offers/rules';
import { V5 } from '../offers/state';
import { foundProducts } from '../shop/found';
import { SHOP, V42 } from '../state';
import { filtersHere, totalOf, v42List, whyNotThen } from './list';
import { placed } from './result-map';

/** What the search shows, in which order, and what it costs for everybody. */

const start = structuredClone(V42);
// Only V42 is put back, and from a fresh copy, so a test cannot change the starting state through
// a nested object. Whatever is written to DB.items, PV.list or V5 stays until something else
// replaces it.
beforeEach(() => {
  Object.assign(V42, structuredClone(start));
});

/**
 * Without "by", each listing gets a business of its own, named after it, so it is not gathered
 * with others. Giving several the same "by" makes them rooms of one house.
 */
const listing = (name: string, more: Partial<CatalogueItem> & { by?: string } = {}): CatalogueItem => {
  const { by = `by ${name}`, ...rest } = more;
  const shop = { id: 1, slug: by, name: by, whatsapp: '' };
  return {
    id: name,
    name,
    cat: 'stay',
    area: 'Shela',
    price: 1000,
    desc: '',
    shop,
    ...rest,
  } as CatalogueItem;
};

/**
 * A card that stands for several rooms carries their number and reads 'Zuri: 3'; any other gives
 * its bare name.
 */
const found = (): string[] => v42List().map(({ name, n }) => (n ? `${name}: ${n}` : name));

test('totals for the chosen nights and people stand in order, and what has no price comes last', () => {
  DB.items = [
    listing('House', { price: 9000, unit: 'night' }),
    listing('Ask us', { price: 0 }),
    listing('Hostel', { price: 3000, unit: 'person' }),
    listing('Banda', { price: 8000, offer: 20 }),
  ];
  Object.assign(V42, { sort: 'pl' });
  expect(found()).toEqual(['Hostel', 'Banda', 'House', 'Ask us']);
  // Four nights for four people: House is 4 × 9000 = 36,000, while Hostel is paid by each person,
  // 4 × 4 × 3000 = 48,000, and falls from first to third. Banda is 4 × 8000 = 32,000, so its offer
  // of 20 is not taken off the price again.
  Object.assign(V42, { a: '2027-01-06', b: '2027-01-10', n: 4, nSet: true });
  expect(found()).toEqual(['Banda', 'House', 'Hostel', 'Ask us']);
  expect(DB.items.map(totalOf)).toEqual([36_000, 0, 48_000, 32_000]);
  // Two whole months with another one between them.
  sayVisit({ from: '2027-01-01', to: '2027-04-01', months: ['2027-01', '2027-03'] });
  // January and March have 31 nights each, 62 together. Counting from the first day to the last
  // would give 90, with February in it.
  expect(totalOf(DB.items[0]!)).toBe(62 * 9000);
});

test.each(['top', 'pl'] as const)('what is sold out comes last, sorted by "%s"', sort => {
  const shop = { cat: 'shop', srvId: 1 };
  // The basket is cheaper, 900 against 1000, and still has to come after the bowl, because its
  // stock is 0.
  DB.items = [
    listing('Basket', { ...shop, price: 900, zandrel: true, stock: 0 }),
    listing('Bowl', { ...shop, stock: 2 }),
  ];
  SHOP.all = null;
  Object.assign(V42, { tab: 'shop', sort });
  expect([found(), foundProducts('b').map(({ name }) => name)]).toEqual(Array(2).fill(['Bowl', 'Basket']));
});

test('what is taken on the chosen days comes last and says why; a house shows its free room', async () => {
  const [a, b] = [townDay(1), townDay(3)];
  const room = { business: 1, status: 'live', cat: 'stay', price: 900, photos: [], book_type: 'instant' };
  const taken = { more: { closed_days: [a] } };
  await freshTown().set({
    businesses: [{ id: 1, slug: 'zuri', name: 'Zuri', status: 'live', owners: [] }],
    items: [
      { ...room, id: 1, ...taken },
      { ...room, id: 2 },
      { ...room, id: 3, ...taken },
    ],
  });
  SV.on = true;
  DB.items = [
    listing('Roof', { srvId: 1, by: 'Zuri', price: 900 }),
    listing('Hill', { srvId: 2, by: 'Zuri', price: 2000 }),
    listing('Hut', { srvId: 3, price: 500 }),
  ];
  Object.assign(V42, { sort: 'pl', a, b });
  // The taken days must be read before the list is asked for, since v42List answers at once and
  // cannot wait for them.
  await readTaken(DB.items.map(item => ({ item, qty: 2, day: a })));
  // Roof is closed on the first day, so Hill stands for Zuri with 2 × 2000 = 4000. Hut would cost
  // only 1000 for the two nights but is closed, so it comes after.
  expect(v42List().map(one => [one.name, totalOf(one), whyNotThen(one)])).toEqual([
    ['Zuri', 4000, ''],
    ['Hut', 1000, expect.stringContaining(`Closed on ${nice(a)}`)],
  ]);
});

test.each([
  ['nothing is asked for', {}, ['Zuri: 3', 'Upepo']],
  ['what its rooms have is typed', { q: 'jetty' }, ['Zuri one', 'Zuri two']],
  ['its own name is typed', { q: 'zuri' }, ['Zuri one', 'Zuri two', 'Zuri three']],
  ['a day and a sum are typed', { q: 'jetty tomorrow under 1' }, []],
  ['a group is chosen: a room stands behind its house', { sub: 'more' }, ['Zuri one', 'Zuri three', 'Upepo']],
  ['a room filter is on', { f: { sea: true } }, ['Zuri one', 'Upepo']],
  ['the old town is asked for, with its quarters', { area: 'Zandrel Old Town', q: 'room' }, ['Upepo']],
  ['another tab is open', { tab: 'exp' }, []],
])('a business with several rooms stands once unless rooms are looked for: %s', (_, wish, names) => {
  const at = { by: 'Zuri' };
  // The first room has its sea view in the description and Upepo in its amenities, and the filter
  // must find both. Each listing costs 1000, so a search for something under 1 finds none.
  DB.items = [
    listing('Zuri one', { ...at, desc: 'Sea-view room by the jetty' }),
    listing('Zuri two', { ...at, desc: 'By the jetty', parentId: 1 }),
    listing('Zuri three', { ...at, desc: 'By the jetty' }),
    listing('Upepo', { area: 'Langoni', amenities: 'Ocean view', desc: 'A room' }),
  ];
  Object.assign(V42, wish);
  expect(found()).toEqual(names);
});

test('a card that stands for a business has the stars of its page', () => {
  // The provider is matched by its slug, which the helper sets to the name given as "by". The 4.6
  // and 17 must win over the rooms' own 4.9 and their counts of 1 and 2.
  PV.list = [{ slug: 'Zuri', rating: 4.6, reviews: 17 } as Provider];
  DB.items = [1, 2].map(no => listing(`Room ${no}`, { by: 'Zuri', rating: 4.9, nReviews: no }));
  expect(v42List()).toMatchObject([{ name: 'Zuri', rating: 4.6, nReviews: 17 }]);
});

test.each([
  ['bsale', '', ['Engine doctor']],
  ['svc', '', ['Guide']],
  ['svc', 'boat', ['Engine doctor']],
])('under %s with the group "%s" stands %j: everyday trade has tabs of its own', (tab, sub, names) => {
  // Both are services; k6 alone tells them apart. The mechanic stays out of the plain services tab
  // and shows there only once the boat group is chosen.
  DB.items = [
    listing('Engine doctor', { cat: 'service', k6: 'services.mechanic' }),
    listing('Guide', { cat: 'service', k6: 'services.guide' }),
  ];
  Object.assign(V42, { tab, sub });
  expect(found()).toEqual(names);
});

test('what has no room for the party does not stand for it, and a bed is paid by each person', () => {
  const at = { by: 'Fatuma', unit: 'night' };
  DB.items = [
    listing('Fan room', { ...at, price: 2800, guests: 2 }),
    listing('Family room', { ...at, price: 2600, guests: 5, offer: 50 }),
    listing('Dorm', { ...at, price: 1300, guests: 4, unit: 'person' }),
  ];
  const shown = () => v42List().map(item => [item.n, totalOf(item)]);
  // With no party set, all three rooms count and the lowest price, the 1300 of the dorm, stands on
  // the card.
  expect(shown()).toEqual([[3, 1300]]);
  Object.assign(V42, { a: '2027-01-11', b: '2027-01-15', n: 4, nSet: true });
  // The fan room is too small for four, which leaves two. The family room costs 4 × 2600 = 10,400,
  // the dorm 4 × 4 × 1300 = 20,800.
  expect(shown()).toEqual([[2, 10_400]]);
  // Two rooms take two each; the price is that of both.
  const doubles = [1, 2, 3].map(no =>
    listing(`Double ${no}`, { ...at, srvId: no, price: no * 1000, guests: 2 }),
  );
  DB.items = [...doubles, listing('House', { unit: 'night', price: 5000, guests: 4 })];
  // With one room asked for, no double holds four people, so only the house is left at 4 × 5000.
  expect(shown()).toEqual([[undefined, 20_000]]);
  V42.rooms = 2;
  // The two cheapest doubles cost 1000 + 2000 a night, which makes 12,000 for four nights.
  expect(shown()).toEqual([
    [3, 12_000],
    [undefined, 20_000],
  ]);
  // Where no house takes all of them, nobody has to ask for a second room.
  V42.rooms = 1;
  DB.items = doubles;
  expect(shown()).toEqual([[3, 12_000]]);
  V42.rooms = 2;
  // A larger and a smaller one may be the cheapest; whoever has the villa has its rooms, too.
  DB.items = [
    listing('Villa', { ...at, srvId: 1, k6: 'stay.villa', price: 48_000, guests: 8 }),
    listing('Room of the villa', { ...at, srvId: 2, parentId: 1, price: 10_000, guests: 4 }),
    listing('House', { ...at, srvId: 3, price: 22_500, guests: 6 }),
    listing('Garden house', { ...at, srvId: 4, price: 16_500, guests: 4 }),
  ];
  Object.assign(V42, { a: '', b: '', n: 12 });
  // Twelve people fit into the villa and the garden house for 48,000 + 16,500 = 64,500. The villa
  // with its own room would cost 58,000, but that room already belongs to it. No pair without the
  // villa holds twelve, so three listings are counted, not four.
  expect(shown()).toEqual([[3, 64_500]]);
  V42.n = 7;
  // For seven, the room of the villa and the garden house hold eight and cost 10,000 + 16,500 =
  // 26,500. Here the room counts, since the villa is not taken along with it.
  expect(shown()).toEqual([[4, 26_500]]);
});

test('the number of a filter is that of the results after its tap', () => {
  DB.items = [
    listing('One', { by: 'Zuri', rating: 4.5, halal: true }),
    listing('Two', { by: 'Zuri', rating: 4.5 }),
    listing('Three', { rating: 4.5 }),
  ];
  const counts = () => Object.fromEntries(filtersHere().map(({ key, count }) => [key, count]));
  // All three are rated 4.5, yet the number is 2, because the two rooms of Zuri make one card.
  expect(counts()).toEqual({ r4: 2, halal: 1 });
  V42.f = { halal: true };
  // With halal on, a tap on the rating would leave only the first room, so its number falls to 1.
  expect(counts()).toEqual({ r4: 1, halal: 1 });
});

test.each([
  ['', ['Usual', 'A day']],
  [townDay(1), ['A day']],
  [townDay(9), ['Usual', 'A day']],
])('for a stay from "%s" these can be cancelled without paying: %j', (a, names) => {
  // 'Usual' has no entry of its own and behaves like free48: for a stay tomorrow its time has
  // passed, while free24 still holds. 'Strict' never passes, and 'Sample' has no srvId, which the
  // filter asks for.
  V5.cancel = {
    texts: { free48: 'Free until 2 days before', free24: 'Free until a day before', none: 'No money back' },
    shops: { 'by A day': 'free24', 'by Strict': 'none' },
  };
  DB.items = [
    ...['Usual', 'A day', 'Strict'].map((name, no) => listing(name, { srvId: no + 1 })),
    listing('Sample'),
  ];
  Object.assign(V42, { f: { free: true }, a });
  expect(found()).toEqual(names);
  V5.cancel = null;
});

// This relies on V5.cancel being null, as the test before leaves it.
test('a booking says its rule in words before the rules have been read', () => {
  expect(ruleOf({ rule: 'free24' })).toBe('Free cancellation until the day before');
});

test('pins stand where the picture shows their place, and not at its edge', () => {
  const list = [
    listing('In town', { lat: -2.25, lng: 40.9 }),
    listing('At the edge', { lat: -2.25, lng: 40.801 }),
    listing('Far islands', { lat: -1.99, lng: 41.29 }),
    listing('Nowhere'),
  ];
  // The first place comes to 500 × 40.9 − 20,400 = 50 across and −200 × −2.25 − 400 = 50 down. The
  // second lands at 0.5 across, too near the edge, the third at 245, outside the picture, and the
  // last has no position at all.
  const pins = placed(list, { x: [500, 0, -20_400], y: [0, -200, -400] });
  expect(pins.map(([{ name }, x, y]) => [name, Math.round(x), Math.round(y)])).toEqual([['In town', 50, 50]]);
});
