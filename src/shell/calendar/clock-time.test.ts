/*
 * Checks when a clock time gets its "in …" words, when an hour is told with its day, and that a
 * redraw keeps those words true. Each test first sets the town's time through the spy on
 * clock.now, which the code under test reads by way of now().
 */
import { afterEach, expect, test, vi } from 'vitest';
import { clock } from '../clock';
import { html } from '../markup';
import { draw } from '../page';
import { clockTime, v37Rel } from './clock-time';
import { hourOf } from './dates';

afterEach(() => vi.restoreAllMocks());

/** It is so late in the town. */
const townTime = (time: string): void =>
  void vi.spyOn(clock, 'now').mockReturnValue(Date.parse(`2026-12-24T${time}+03:00`));

// Near ends at 240 minutes, so 17:30, 270 minutes ahead, stays bare, and so does 12:30, which is
// past.
test.each([
  ['14:05', '2026-12-24', '14:05 · in 1 h 5 min'],
  ['15:00', '2026-12-24', '15:00 · in 2 h'],
  ['13:20', '2026-12-24', '13:20 · in 20 min'],
  ['12:30', '2026-12-24', '12:30'],
  ['17:30', '2026-12-24', '17:30'],
  ['13:20', '2026-12-25', '13:20'],
])('At 13:00 in the town %s on %s reads "%s"', (time, day, text) => {
  townTime('13:00:00');
  draw(document.body, html`${clockTime(time, day)}`);
  expect(document.body.innerText).toBe(text);
});

test.each([
  ['2026-12-24T12:10', '12:10'],
  ['2026-12-23T14:10', 'Wed 23 Dec, 14:10'],
])('at 13:00 the hour of %s reads "%s"', (time, text) => {
  townTime('13:00:00');
  expect(hourOf(Date.parse(`${time}+03:00`))).toBe(text);
});

test('what stands on the screen stays true', () => {
  townTime('14:10:30');
  draw(document.body, html`<p>${clockTime('14:30')}</p>`);
  expect(document.body.innerText).toBe('14:30 · in 20 min');
  // Now 18.5 minutes are left, rounded up to 19. Calling v37Rel by hand spares the test the minute
  // until its interval would fire.
  townTime('14:11:30');
  v37Rel();
  expect(document.body.innerText).toBe('14:30 · in 19 min');
  townTime('14:30:00');
  v37Rel();
  expect(document.body.innerText).toBe('14:30');
});
