/*
 * Plans days from a small made-up town and compares the steps as short texts, so choice, hour and
 * order are checked together. asDays then gets such a day to show how it is split. The test that
 * calls sayVisit stands last, since nothing here takes that visit back.
 */
import { expect, test, vi } from 'vitest';
import type { CatalogueItem } from '../../places/types';
import { sayVisit } from '../../places/visit';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { type DayWish, makeDay, swapped } from './make-day';
import type { TripStyle } from './state';
import { asDays } from './submit';
import type { DayPlan } from './types';

/**
 * With littleWins at 0, perfScore is simply `pop`, so the numbers below give the ranking directly.
 */
const thing = (id: string, cat: string, pop: number, more: Partial<CatalogueItem> = {}): CatalogueItem =>
  ({ id, name: id, cat, pop, area: 'Shela', price: 1000, littleWins: 0, ...more }) as CatalogueItem;

const [reef, sail, fort] = [
  thing('reef', 'experience', 9),
  thing('sunset sail', 'experience', 8),
  thing('fort', 'experience', 7, { area: 'Zandrel Town' }),
];
/**
 * The villa wins by score; the desk house wins for business, or as the cheapest when nothing is
 * within the budget.
 */
const villa = thing('villa', 'stay', 9, { price: 9000 });
const desk = thing('desk house', 'stay', 5, { price: 4000, amenities: 'Wi-Fi;Desk' });
const TOWN = [reef, sail, fort, villa, desk, thing('grill', 'food', 9), thing('biryani', 'food', 8)];

const wish = (more: Partial<DayWish> = {}): DayWish => ({
  style: 'both',
  min: 0,
  max: 0,
  area: '',
  picks: [],
  ...more,
});
const told = ({ steps }: DayPlan): string[] => steps.map(({ t, id, what }) => `${t} ${id ?? what}`);

// Without wishes the reef takes the first slot, while the sail goes to 16:00 by its name. The
// grill is breakfast, so dinner falls to the biryani.
test.each<[string, Partial<DayWish>, string[]]>([
  [
    'without wishes the two best',
    {},
    ['08:30 grill', '10:00 reef', '14:00* villa', '16:00 sunset sail', '19:30 biryani'],
  ],
  ['only a bed', { style: 'stay' }, ['14:00* villa']],
  [
    'a desk, and the morning for work',
    { style: 'business', picks: [fort] },
    ['08:00 work', '14:00* desk house', '16:00 fort', '19:30 biryani'],
  ],
  [
    'what was ticked comes when it fits the area',
    { style: 'activities', area: 'Shela', picks: [fort, sail] },
    ['08:30 grill', '16:00 sunset sail', '19:30 biryani'],
  ],
  ['nothing is that cheap: the cheapest bed', { max: 500 }, ['14:00* desk house']],
])('%s', (_, more, steps) => {
  expect(told(makeDay(TOWN, wish(more)))).toEqual(steps);
});

// At 07:00 the first step, 08:30, is still ahead. At 21:00 it is over, but a check-in never counts
// as over.
test.each<[string, string, TripStyle, string]>([
  ['before its first hour a day is for today', '07:00', 'both', '2026-12-24'],
  ['at nine in the evening it is for tomorrow', '21:00', 'both', '2026-12-25'],
  ['a bed can still be had tonight', '21:00', 'stay', '2026-12-24'],
])('%s', (_, time, style, day) => {
  const moment = vi.spyOn(clock, 'now').mockReturnValue(townMoment('2026-12-24', time));
  expect(makeDay(TOWN, wish({ style })).date).toBe(day);
  moment.mockRestore();
});

test('a swap brings what is not in the plan yet', () => {
  const day = makeDay(TOWN, wish());
  // Step 1 is the reef. Reef and sail are both planned, which leaves the fort, and the area Shela
  // rules that out.
  expect(swapped(TOWN, day, 1, wish())?.id).toBe('fort');
  expect(swapped(TOWN, day, 1, wish({ area: 'Shela' }))).toBeUndefined();
});

test('a shared day loses nothing: it comes twice when a part of it is full', () => {
  const days = asDays(makeDay(TOWN, wish()));
  expect(days.map(({ slots }) => slots)).toEqual([
    { morning: { id: 'grill' }, afternoon: { id: 'sunset sail' }, evening: { id: 'biryani' } },
    { morning: { id: 'reef' } },
  ]);
});

test('a day for guests who come later is the first of their visit', () => {
  sayVisit({ from: townDay(5), to: townDay(8) });
  expect(makeDay(TOWN, wish()).date).toBe(townDay(5));
});
