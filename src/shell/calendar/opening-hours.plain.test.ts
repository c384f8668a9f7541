/*
 * Checks that hours read into rows and written back take one form: padded hours, and an entry of
 * its own for each range.
 */
import { expect, test } from 'vitest';
import { hoursOf, hoursRows } from './opening-hours';

test.each([
  [
    'mon-fri 8:00-12:00,14:00-18:00; sat 09:00-13:00',
    'mon-fri 08:00-12:00; mon-fri 14:00-18:00; sat 09:00-13:00',
  ],
  ['fri-sun 10:00-02:00', 'fri-sun 10:00-02:00'],
  ['06:00-20:00', 'daily 06:00-20:00'],
  ['', ''],
  ['24 hours', undefined],
  ['mon-fri 08:00-12:00; by appointment', undefined],
])('“%s” is written back as “%s”', (text, written) => {
  const rows = hoursRows(text);
  // An empty text gives an empty array, which is truthy, so hoursOf still runs; only undefined
  // passes straight through.
  expect(rows && hoursOf(rows)).toBe(written);
});
