/*
 * Checks the tide table for fixed moments, so the results do not hang on the day of the run: which
 * hours it spans, how high and low water follow each other, and how the range changes with the
 * moon.
 */
import { expect, test } from 'vitest';
import { tideTable } from './tides';

const NEW_YEAR = Date.parse('2027-01-01T10:00:00+03:00');

test('the tide table has a row for each hour from yesterday to ten days ahead', () => {
  const { hours } = tideTable(NEW_YEAR);
  // Both midnights have a row, so twelve days give 288 rows and one more.
  expect([hours[0]![0], hours.at(-1)![0], hours.length]).toEqual([
    '2026-12-31 00:00',
    '2027-01-12 00:00',
    12 * 24 + 1,
  ]);
});

test('high and low water take turns some six hours apart, and lie beyond the rows around them', () => {
  const { hours, extremes } = tideTable(NEW_YEAR);
  for (const [index, { type, at, m }] of extremes.entries()) {
    const next = extremes[index + 1];
    if (next) {
      const apart = (Date.parse(next.at) - Date.parse(at)) / 3_600_000;
      expect([next.type !== type, apart > 4.5 && apart < 8]).toEqual([true, true]);
    }
    // Thirteen characters are the date and the hour: this finds the row that begins the hour of
    // the extreme. Heights are rounded to centimetres, so the two may be equal.
    const around = hours
      .filter(([hour]) => hour.slice(0, 13) === at.slice(0, 13))
      .map(([, metres]) => metres);
    for (const metres of around) expect(type === 'high' ? m >= metres : m <= metres).toBe(true);
  }
});

test.each([
  ['full moon', '2026-12-24', '2026-12-25', 3, 4.2],
  ['half moon', '2027-01-01', '2027-01-02', 0.6, 2],
])('the day after a %s has its range of tide', (_, moon, day, least, most) => {
  const { extremes } = tideTable(Date.parse(`${moon}T12:00:00+03:00`));
  const heights = extremes.filter(({ at }) => at.startsWith(day)).map(({ m }) => m);
  const range = Math.max(...heights) - Math.min(...heights);
  expect(range).toBeGreaterThan(least);
  expect(range).toBeLessThan(most);
});
