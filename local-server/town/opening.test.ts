/*
 * Checks openingAt at its edges: closing time itself is closed, and hours after midnight belong to
 * the evening before, so Friday 01:00 is open under sat-thu.
 */
import { expect, test } from 'vitest';
import { openingAt } from './opening';
import { momentOf } from './time';

// 2026-12-24 is a Thursday.
test.each([
  ['08:00-20:00', '2026-12-24 19:59', { open_now: true, closes: '20:00' }],
  ['08:00-20:00', '2026-12-24 20:00', { open_now: false, opens: '08:00' }],
  ['18:00-02:00', '2026-12-24 01:59', { open_now: true, closes: '02:00' }],
  ['18:00-02:00', '2026-12-24 02:00', { open_now: false, opens: '18:00' }],
  ['sat-thu 18:00-02:00', '2026-12-25 01:00', { open_now: true, closes: '02:00' }],
  ['sat-thu 18:00-02:00', '2026-12-25 18:30', { open_now: false, closed_today: true }],
  ['when the tide is right', '2026-12-24 12:00', {}],
])('%s at %s', (hours, at, says) => {
  // toEqual passes over undefined fields, but an unexpected field with a value fails.
  expect(openingAt(hours, momentOf(at))).toEqual(says);
});
