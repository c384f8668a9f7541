/*
 * Checks what a listing's first sum says for different parties and visits, that it agrees with the
 * cost the search reckons, and that boat fares stand beside it. Party and visit are not passed to
 * firstSum: sayParty, sayVisit and CHOSEN set them as shared state, which the reckoning then
 * reads. So each case speaks first and draws after, and the row in which nobody has said anything
 * comes before those that do.
 */
import { expect, test } from 'vitest';
import { llXY } from '../../map/units';
import { add, townDay } from '../../shell/calendar/dates';
import { money } from '../../shell/text/money';
import { bookedAs } from '../search/asked-price';
import { v343Parse } from '../search/sentence/query';
import type { CatalogueItem } from '../types';
import { CHOSEN, type Days, type Party, sayParty, sayVisit } from '../visit';
import { costFor } from './day-prices';
import { firstSum, sumLine } from './first-sum';

/**
 * Without a srvId, wish returns before it sets a timer or asks the server, and sums rest on the
 * price given here. The id repeats the category, so several things share one.
 */
const thing = (cat: string, price: number, more: Partial<CatalogueItem> = {}): CatalogueItem =>
  ({ id: cat, name: cat, cat, price, area: '', desc: '', ...more }) as CatalogueItem;

const house = thing('stay', 9500, { unit: 'night', guests: 6 });
const bed = thing('stay', 1200, { unit: 'person' });
const sail = thing('experience', 2500, { unit: 'person', maxPeople: 8 });
/**
 * Four people reach the least price exactly, 4 × 2,800 = 11,200. costsLeast compares with a strict
 * "less than", so the note of the minimum goes away at four.
 */
const fishing = thing('experience', 2800, { unit: 'person', maxPeople: 6, minCharge: 11_200 });
const boat = thing('experience', 18_000, { unit: 'boat', maxPeople: 8 });
const meal = thing('food', 650, { k6: 'food.meal' });

const text = (markup: { text: string }): string =>
  markup.text.replace(/<[^>]*>/g, '').replaceAll('\u00A0', ' ');

// Twelve exceed the places of sail and fishing, so comeTo gives 0 and the price of one stands
// there. Stays are exempt from that limit: the bed costs 1,200 × 3 × 12 = 43,200.
test.each<[who: string, party: Party | undefined, nights: number, told: string[]]>([
  [
    'while nobody has said who comes and when, it is what one costs',
    undefined,
    0,
    [
      'KES 9,500 · per night',
      'KES 1,200 · per person',
      'KES 2,500 · per person',
      'KES 2,800 · per person | Minimum KES 11,200',
      'KES 18,000 · per boat',
      'KES 650',
    ],
  ],
  [
    'one person pays the least price of a boat alone',
    { adults: 1, kids: 0 },
    1,
    [
      'KES 9,500 · per night',
      'KES 1,200 · per person',
      'KES 2,500 · per person',
      'KES 11,200 for 1 person | KES 2,800 per person · Minimum KES 11,200',
      'KES 18,000 · per boat',
      'KES 650',
    ],
  ],
  [
    'for four people and three nights it is all of it',
    { adults: 2, kids: 2 },
    3,
    [
      'KES 28,500 for 3 nights | KES 9,500 per night',
      'KES 14,400 for 3 nights, 4 people | KES 1,200 per person',
      'KES 10,000 for 4 people | KES 2,500 per person',
      'KES 11,200 for 4 people | KES 2,800 per person',
      'KES 18,000 · per boat',
      'KES 650',
    ],
  ],
  [
    'nobody pays for twelve where eight fit',
    { adults: 12, kids: 0 },
    3,
    [
      'KES 28,500 for 3 nights | KES 9,500 per night',
      'KES 43,200 for 3 nights, 12 people | KES 1,200 per person',
      'KES 2,500 · per person',
      'KES 2,800 · per person | Minimum KES 11,200',
      'KES 18,000 · per boat',
      'KES 650',
    ],
  ],
])('%s', (_, party, nights, told) => {
  if (party) sayParty(party);
  // The last day is that of leaving: three nights run from day 5 to day 8.
  if (nights) sayVisit({ from: townDay(5), to: add(townDay(5), nights) });
  const lines = [house, bed, sail, fishing, boat, meal].map(item =>
    [sumLine(item), firstSum(item).beside].map(text).filter(Boolean).join(' | '),
  );
  expect(lines).toEqual(told);
});

const monthOf = (days: number): string => townDay(days).slice(0, 7);

// Days 40 and 110 lie 70 days apart, more than two neighbouring months can hold, so a whole month
// always falls between.
test.each<[string, Days, string?]>([
  ['of three nights', { from: townDay(5), to: townDay(8) }],
  ['of which another first day was said since', { from: townDay(5), to: townDay(8) }, townDay(20)],
  [
    'of two months with others between them',
    { from: `${monthOf(40)}-01`, to: townDay(150), months: [monthOf(40), monthOf(110)] },
  ],
])('a house costs in the search what its card says, for a visit %s', (_, visit, first) => {
  sayVisit(visit);
  // Set in every row, even to undefined, so that no first day stays from the row before.
  CHOSEN.first = first;
  const found = bookedAs(v343Parse('house'), house).map(party => costFor(house, party));
  // Separate runs of nights are added up. With no initial value, reduce throws if the search finds
  // no party.
  expect(text(firstSum(house).sum)).toBe(money(found.reduce((sum, cost) => sum + cost)));
});

test('the boats there and back stand beside the price of what nobody walks to', () => {
  const [x, y] = llXY(-2.15, 41.05);
  const pate = { ...sail, x, y };
  const fare = (people: number): string => {
    sayParty({ adults: people, kids: 0 });
    return text(firstSum(pate).boats);
  };
  expect(text(firstSum(sail).boats)).toBe('');
  // The fare is not per head: one and four pay the same, and twelve still get one although the
  // sail itself takes eight.
  expect([1, 4, 12].map(fare)).toEqual([
    'and boats about KES 24,000',
    'and boats about KES 24,000',
    'and boats about KES 30,000',
  ]);
});
