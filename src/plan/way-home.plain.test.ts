/*
 * Checks which boats and ways home withWays puts between the things of a day, what faresOf counts
 * for them, and which things nearBed picks for an evening. The places are real coordinates turned
 * into map points, so the outcome rests on the actual jetties, distances and walking ways.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { llXY } from '../map/units';
import type { CatalogueItem } from '../places/types';
import { html } from '../shell/markup';
import { FUN } from '../town/conditions/tides';
import { faresOf, nearBed, shown, withWays } from './way-home';

/**
 * The cast covers the fields of a CatalogueItem that are left out here.
 */
const thing = (name: string, cat: string, at: [lat: number, lng: number]): CatalogueItem => {
  const [x, y] = llXY(...at);
  return { id: name, name, cat, unit: 'person', area: '', desc: '', x, y } as CatalogueItem;
};
const SHELA: [number, number] = [-2.2945, 40.9145];
const house = thing('Palm House', 'stay', SHELA);
const next = thing('Next door', 'history', [-2.2935, 40.9135]);
const fort = thing('Fort', 'history', [-2.2695, 40.9028]);
const sands = thing('Sands', 'stay', [-2.3047412, 40.9199494]);
const cook = thing('Dinner in your kitchen', 'service', SHELA);
const ruins = thing('Ruins', 'history', [-2.264, 40.965]);

beforeEach(() => {
  FUN.tAt = Date.now() + 1e9;
});
// FUN is shared by the whole module, so tides left by one test would reach the next.
afterEach(() => {
  FUN.tides = null;
});

test('an evening ends with what is nearest to the bed', () => {
  const bed = llXY(...SHELA);
  const near = (...all: CatalogueItem[]): string[] => nearBed(all, bed, one => one).map(({ name }) => name);
  expect(near(ruins, next, fort)).toEqual(['Next door']);
  expect(near(ruins, fort)).toEqual(['Fort']);
  // A single thing is its own minimum, so even a far one is kept and the evening is not left
  // empty.
  expect(near(ruins)).toEqual(['Ruins']);
});

test.each<[string, CatalogueItem[], string[]]>([
  ['next to the last thing', [next], ['line', 'Back to Palm House']],
  [
    'over the water, and a boat leads there, too',
    [next, ruins],
    ['line', 'Boat to Takwa', 'line', 'Back to Palm House'],
  ],
  ['where the day ends already', [next, house], ['line', 'line']],
  ['where a cook comes later', [next, cook], ['line', 'Back to Palm House', 'line']],
  [
    'across from an island without a jetty',
    [sands, next],
    ['Boat to Sands', 'line', 'Boat to Shela', 'line', 'Back to Palm House'],
  ],
])('the bed is %s', (_, things, told) => {
  // Things stand an hour apart from 17:00, and each shows the bold word "line"; any other bold
  // text comes from a way that was put in.
  const stops = things.map((item, i) => ({ item, t: `${17 + i}:00`, markup: html`<b>line</b>` }));
  const lines = shown(withWays('2026-12-24', stops, 2, house)).map(
    ({ text }) => /<b>(.*?)<\/b>/.exec(text)?.[1] ?? '',
  );
  // A line that begins as expected is replaced by the expectation, so a mismatch shows its real
  // text, and a line too many or too few fails as well.
  expect(lines.map((line, i) => (line.startsWith(told[i]!) ? told[i] : line))).toEqual(told);
});

test('a boat leaves in time for what is next, not as soon as the last thing ends', () => {
  const stops = [next, ruins].map((item, i) => ({ item, t: ['08:30', '16:30'][i]!, markup: html`` }));
  // No house is given, so nothing stands before the first thing and index 1 is the boat. A way of
  // 20 minutes, say, is rounded up to 30 and leaves at 16:00.
  expect(withWays('2026-12-24', stops, 2)[1]!.markup.text).toMatch(/\b1[56]:\d\d\b/);
});

test('nobody boards a boat at the hour at which they are expected elsewhere', () => {
  const stops = [next, ruins].map((item, i) => ({ item, t: ['15:30', '16:30'][i]!, markup: html`` }));
  expect(withWays('2026-12-24', stops, 2)[1]!.markup.text).not.toContain('16:30');
});

test('a day over the water needs a boat there and one back, and both are counted once', () => {
  const stops = [{ item: ruins, t: '11:00', markup: html`` }];
  const costs = (comes: boolean): number => faresOf(withWays('2026-12-24', stops, 2, house, comes));
  const back = costs(true);
  // Without this, fares of 0 would pass the comparison below, as 0 is twice 0.
  expect(back).toBeGreaterThan(0);
  // On the first day they have not slept there yet.
  expect(costs(false)).toBe(2 * back);
});
