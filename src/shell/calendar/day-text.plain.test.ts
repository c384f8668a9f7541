/*
 * Checks that days far from today are told by their date, and with the year once they are over 300
 * days back.
 */
import { expect, test } from 'vitest';
import { nice, townDay } from './dates';
import { dayText } from './day-text';

test.each([
  [0, 'Today'],
  [200, nice(townDay(200))],
  [-200, nice(townDay(-200))],
  [-420, `${nice(townDay(-420))} ${townDay(-420).slice(0, 4)}`],
])('a day %i days from now is one that nobody takes for another', (days, text) => {
  expect(dayText(townDay(days))).toBe(text);
});
