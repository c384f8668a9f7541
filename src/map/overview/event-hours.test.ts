/*
 * Sets the clock to an hour of 10 March 2026 and checks whether an event is dropped, announced as
 * soon, or drawn with its crowd.
 */
import { afterEach, expect, test } from 'vitest';
import { clock } from '../../shell/clock';
import { eventLabel, v8Live } from './overview-events';

const { now } = clock;

afterEach(() => {
  clock.now = now;
});

// Without an end an event lasts four hours, so "From 16:00" is over at 20:00; "20:00 – 01:00" is
// cut at midnight.
test.each([
  ['From 16:00', '15:59', 'soon'],
  ['From 16:00', '16:00', 'on now'],
  ['From 16:00', '20:00', 'over'],
  ['9 am to 5.30 pm', '17:29', 'on now'],
  ['9 am to 5.30 pm', '17:30', 'over'],
  ['20:00 – 01:00', '23:59', 'on now'],
  ['All day', '08:00', 'on now'],
  ['', '08:00', 'on now'],
  ['At low tide', '08:00', 'soon'],
])('An event of today, "%s", is at %s %s', (time, hour, state) => {
  const event = { id: 1, title: 'Market', kind: 'market', starts: '2026-03-10', time, price: 0 };
  clock.now = () => Date.parse(`2026-03-10T${hour}:00+03:00`);
  const [shown] = v8Live([event]);
  const label = shown && eventLabel(shown);
  expect(label?.name?.art.text ?? 'over').toContain(state);
  // Nobody gathers hours before it begins.
  expect(label?.mark?.art.text.includes('<g') ?? false).toBe(state === 'on now');
});
