/*
 * Checks how the days of a plan are filled from a catalogue: how many days there are, which
 * listing wins each part, and what keeps a part empty. Listings are told apart by words in their
 * names and descriptions and by price, rating and category, so the names chosen in each test
 * matter. The clock is mocked, because parts of today that have passed are not filled.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { CatalogueItem } from '../../places/types';
import { clock } from '../../shell/clock';
import { datesOf, filledDays, placeWishes } from './fill-days';
import { forGuests } from './for-guests';
import { asPlan, v30PlanSave } from './plan';
import type { TripDay, TripPlan } from './types';

const plan = (more: Partial<TripPlan> = {}): TripPlan => asPlan({ adults: 2, from: '2026-12-24', ...more })!;

/**
 * Price, popularity and rating are equal by default, so a test that raises one of them shows what
 * that alone decides.
 */
const thing = (id: string, more: Partial<CatalogueItem> = {}): CatalogueItem =>
  ({ id, name: id, desc: '', cat: 'experience', price: 1000, pop: 40, rating: 1, ...more }) as CatalogueItem;

const none = (): string[] => [];
/**
 * Turns a day into three plain entries for morning, afternoon and evening: the id of a listing,
 * the text of a free entry, or undefined for an empty part.
 */
const told = ({ slots }: TripDay): (string | undefined)[] =>
  Object.values(slots).map(slot => (slot && ('id' in slot ? slot.id : slot.text)) ?? undefined);

/**
 * The offset is written out, so the hour is that of the town wherever the tests run.
 */
const at = (time: string): void =>
  void vi.spyOn(clock, 'now').mockReturnValue(Date.parse(`2026-12-24T${time}:00+03:00`));

beforeEach(() => at('06:00'));

// From 24 December to 13 January are 21 days, counting both ends, and 14 remain. With oneday set
// the last day is ignored, so the 24th to the 27th give one day and not four.
test.each<[string, Partial<TripPlan>, number]>([
  ['three weeks are two', { to: '2027-01-13' }, 14],
  ['one day stays one day', { to: '2026-12-27', skip: { oneday: true } }, 1],
  ['without a last day it is the first', {}, 1],
  ['without a first day there is none', { from: '' }, 0],
])('%s', (_, more, days) => {
  expect(datesOf(plan(more))).toHaveLength(days);
});

test('every part of a day gets what suits it best, nothing comes twice, and what suits too little stays out', () => {
  const items = [
    thing('a stone', { rating: 3 }),
    thing('sunset dhow'),
    thing('reef snorkel', { rating: 3 }),
    thing('dull lunch', { cat: 'food' }),
  ];
  // The stone has a high rating but nothing in its name suits a part of the day, so it is left out
  // although the second day is empty.
  const [first, second] = filledDays(plan({ to: '2026-12-25' }), items, none);
  expect(told(first!)).toEqual(['reef snorkel', 'dull lunch', 'sunset dhow']);
  expect(told(second!)).toEqual([undefined, undefined, undefined]);
});

test('what was picked for a day holds its part of it, and is planned on no other', () => {
  const items = [thing('sunset dhow'), thing('reef snorkel')];
  const picked = [{ id: 'sunset dhow', date: '2026-12-25', part: 'evening' as const }];
  // The picked dhow is missing from the result on purpose: its evening stays undefined because the
  // pick holds it, and the first evening stays empty because the dhow may not be planned again.
  const days = filledDays(plan({ to: '2026-12-25' }), items, none, [], picked);
  expect(days.map(told)).toEqual([
    ['reef snorkel', undefined, undefined],
    [undefined, undefined, undefined],
  ]);
});

test('who is out until the afternoon, or until the next day, has nothing else planned meanwhile', () => {
  const items = [thing('fort walk in a day'), thing('beach lunch'), thing('reef snorkel', { rating: 3 })];
  // Minutes from midnight of the day it begins: 20:00 until 38 hours, which is 14:00 on the next
  // day. So the second morning is closed and the lunch still fits that afternoon. The walk takes a
  // whole day and closes the first afternoon in the same way.
  const out = { begins: 20 * 60, ends: (20 + 18) * 60 };
  const night = { id: 'night sail', date: '2026-12-24', part: 'evening' as const, out };
  const days = filledDays(plan({ to: '2026-12-26' }), items, none, [], [night]);
  expect(days.map(told)).toEqual([
    ['fort walk in a day', undefined, undefined],
    [undefined, 'beach lunch', undefined],
    ['reef snorkel', undefined, undefined],
  ]);
});

test('rest and the day of arrival stand before anything is chosen', () => {
  const [first, second] = filledDays(
    plan({ to: '2026-12-25', pace: 'slow', travel: { mode: 'flight' } }),
    [],
    none,
  );
  expect(told(first!)).toEqual([
    'Arrive at Manda — boat to your stay',
    'Free time — rest, swim or wander',
    undefined,
  ]);
  expect(told(second!)[0]).toBeUndefined();
});

// The dear sail has the better rating, 2 against 1.5, and wins at 6000. One shilling more makes it
// lose for a simple budget, but not for a luxury one.
test.each<[TripPlan['budget'], number, string]>([
  ['simple', 6001, 'cheap sail'],
  ['simple', 6000, 'dear sail'],
  ['luxury', 6001, 'dear sail'],
])('for a %s budget a sail for %i shillings', (budget, price, best) => {
  const items = [thing('dear sail', { price, rating: 2 }), thing('cheap sail', { rating: 1.5 })];
  expect(told(filledDays(plan({ budget }), items, none)[0]!)[0]).toBe(best);
});

test('an event is planned on the day on which the town has it', () => {
  const items = [thing('Sail race', { cat: 'event' })];
  // The function names what the town holds on a date. Only the 25th has the race, so the first
  // morning stays empty though nothing else competes for it.
  const days = filledDays(plan({ to: '2026-12-25' }), items, date =>
    date.endsWith('25') ? ['Sail race'] : [],
  );
  expect(days.map(day => told(day)[0])).toEqual([undefined, 'Sail race']);
});

test('what was chosen before gets its own day, or the first free place that suits it', () => {
  const days = filledDays(plan({ to: '2026-12-25' }), [], none);
  // placeWishes changes the given days in place. The first museum takes the first morning, the old
  // museum the next free part that suits it, and the second wish for the same museum is dropped.
  placeWishes(days, [
    { item: thing('sunset sail'), date: '2026-12-25' },
    { item: thing('museum') },
    { item: thing('old museum') },
    { item: thing('museum') },
  ]);
  expect(days.map(told)).toEqual([
    ['museum', 'old museum', undefined],
    [undefined, undefined, 'sunset sail'],
  ]);
});

test('a ready-made day brings what its line promises, and nothing dear', () => {
  // The fishing names the beach and has the top rating, but its price keeps it out. The photo walk
  // gets the morning by the sunrise in its description, as its name does not mention it.
  const items = [
    thing('Deep-sea fishing from the beach', { price: 35_000, rating: 5, pop: 100 }),
    thing('Beach dinner', { cat: 'food', rating: 5, pop: 100 }),
    thing('Photo walk', { desc: 'Up the dune for the sunrise', rating: 3 }),
    thing('A long swim', { rating: 3 }),
    thing('Sunset dhow', { rating: 3 }),
  ];
  const [day] = filledDays(plan({ preset: 'sun', interests: ['beach', 'sailing'] }), items, none);
  expect(told(day!)).toEqual(['Photo walk', 'A long swim', 'Sunset dhow']);
});

test('a day on the beach leaves the evening to the sail that was promised', () => {
  const items = [thing('A beach day', { desc: 'Swim and doze', rating: 5 }), thing('Sunset dhow')];
  const [day] = filledDays(plan({ preset: 'sun', interests: ['beach', 'sailing'] }), items, none);
  expect(told(day!)).toEqual(['A beach day', 'Free time — rest, swim or wander', 'Sunset dhow']);
});

test('of today only what is still to come is filled', () => {
  // At 16:30 morning and afternoon are over, so only the evening of today is filled. Two museums
  // compete for tomorrow morning, and the test accepts either.
  at('16:30');
  const items = [thing('museum walk'), thing('beach lunch'), thing('sunset dhow'), thing('old museum')];
  const [today, tomorrow] = filledDays(plan({ to: '2026-12-25' }), items, none);
  expect(told(today!)).toEqual([undefined, undefined, 'sunset dhow']);
  expect(told(tomorrow!)[0]).toContain('museum');
});

test('lessons for children are only for those who bring some', () => {
  const lessons = thing('Swimming lessons for children', { srvId: 1 });
  const offered = (kids: number): number => {
    // forGuests takes no plan as an argument but goes by the saved one, so the plan has to be
    // saved before the lessons are filtered.
    v30PlanSave(plan({ kids }));
    return forGuests([lessons]).length;
  };
  expect([offered(0), offered(1)]).toEqual([0, 1]);
});
