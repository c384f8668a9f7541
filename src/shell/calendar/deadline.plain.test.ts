/*
 * Checks at which moment a town deadline ends, and when its text adds whose time it is.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { phone } from '../clock';
import { deadlineOf, untilWhen } from './deadline';

afterEach(() => {
  vi.restoreAllMocks();
  // This is a plain field that restoreAllMocks does not touch, so it is put back by hand.
  phone.isHere = false;
});

test('a day lasts until it ends in the town, to the last minute', () => {
  // Midnight at the start of 2 January is 21:00Z on the 1st at +03:00; one millisecond less is the
  // end of the day.
  expect(new Date(deadlineOf('2027-01-01')).toISOString()).toBe('2027-01-01T20:59:59.999Z');
  expect(new Date(deadlineOf('2027-01-03 07:30')).toISOString()).toBe('2027-01-03T04:30:00.000Z');
});

// getTimezoneOffset is negative east of UTC: the town's +03:00 gives -180.
test.each([
  ['on a phone in the town', true, -180, 'until Fri 1 Jan, 23:59'],
  ['in Los Angeles', true, 480, 'until Fri 1 Jan, 23:59 (Zandrel time)'],
  ['in a note, which is read anywhere', false, -180, 'until Fri 1 Jan, 23:59 (Zandrel time)'],
])('a deadline says its hour, and whose it is, %s', (_, isHere, zone, text) => {
  phone.isHere = isHere;
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(zone);
  expect(untilWhen('2027-01-01')).toBe(text);
});
