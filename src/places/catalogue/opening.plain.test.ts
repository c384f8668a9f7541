/*
 * Pins down what opening hours say at a given moment, across midnight, rest days and closed days.
 * The cases for openingAt and comesAt bring their own moment, so their results don't hang on the
 * day of the run. Only the last test, on openingText, goes by the current time and counts its days
 * from today.
 */
import { expect, test } from 'vitest';
import { nice, townDay, townMoment } from '../../shell/calendar/dates';
import type { Provider } from '../types';
import { comesAt, openingAt } from './opening';
import { openingText } from './opening-shown';

const momentOf = (time: string): number => townMoment(time.slice(0, 10), time.slice(11));

// 2026-12-24 is a Thursday.
test.each([
  ['08:00-20:00', '2026-12-24 19:59', { open_now: true, closes: '20:00' }],
  ['08:00-20:00', '2026-12-24 20:00', { open_now: false, opens: '08:00' }],
  ['18:00-02:00', '2026-12-24 01:59', { open_now: true, closes: '02:00' }],
  ['18:00-02:00', '2026-12-24 02:00', { open_now: false, opens: '18:00' }],
  ['sat-thu 18:00-02:00', '2026-12-25 01:00', { open_now: true, closes: '02:00' }],
  ['sat-thu 18:00-02:00', '2026-12-25 18:30', { open_now: false, closed_today: true }],
  [
    'mon-fri 8:00-12:00,14:00-18:00; sat 09:00-13:00',
    '2026-12-24 12:30',
    { open_now: false, opens: '14:00' },
  ],
  [
    'mon-fri 8:00-12:00,14:00-18:00; sat 09:00-13:00',
    '2026-12-25 19:00',
    { open_now: false, opens: '09:00' },
  ],
  ['mon-fri 08:00-18:00', '2026-12-25 19:00', { open_now: false }],
  ['when the tide is right', '2026-12-24 12:00', {}],
])('%s at %s', (hours, at, says) => {
  expect(openingAt(hours, momentOf(at))).toEqual(says);
});

test.each([
  ['07:00-22:00', '21:45', '2026-12-25 07:00'],
  ['07:00-22:00', '21:40', '2026-12-24 21:55'],
  ['07:00-22:00', '06:50', '2026-12-24 07:05'],
  ['24 hours', '23:50', '2026-12-25 00:05'],
])('open %s and called at %s, somebody comes at %s', (hours, called, comes) => {
  // The fifteen minutes on the way are added first: called at 21:45, somebody arrives at 22:00,
  // which no longer counts as open, so 07:00 is next.
  expect(comesAt({ hours }, momentOf(`2026-12-24 ${called}`))).toBe(momentOf(comes));
});

test('on its closed days a business is closed, whatever its hours say', () => {
  const eid = [{ from: '2026-12-24', to: '2026-12-25', note: 'Eid' }];
  expect(openingAt('24 hours', momentOf('2026-12-25 12:00'), eid)).toEqual({
    open_now: false,
    closed_today: true,
  });
  // A closed day gives no times at all, so the evening of the 25th can't run on into the 26th.
  expect(openingAt('18:00-02:00', momentOf('2026-12-26 01:00'), eid)).toEqual({
    open_now: false,
    opens: '18:00',
  });
});

test.each([
  [0, 'Closed today'],
  [60, `Closed today, opens ${nice(townDay(61))}`],
])('a business that is closed for %d more days says when to come again', (days, says) => {
  // With 0 the business opens tomorrow, which is too near to be named; with 60 the first open day
  // is the 61st.
  const closed = [{ from: townDay(-1), to: townDay(days), note: '' }];
  const shop = { hours: '08:00-18:00', closed } as Provider;
  expect(openingText(shop, 'closed today')!.text).toBe(says);
});
