/*
 * Pins the shared clock to one instant per case and checks which departures btDemoRuns lists from
 * a jetty, soonest first.
 */
import { afterEach, expect, test } from 'vitest';
import { clock } from '../../shell/clock';
import { btDemoRuns } from './boat-runs';

const real = clock.now;
afterEach(() => {
  clock.now = real;
});

test.each([
  [
    'on a Saturday the workers’ boats leave on Monday',
    '2026-12-26T10:00',
    'shela',
    ['2026-12-28 06:45', '2026-12-28 18:00'],
  ],
  [
    'a boat that leaves this minute still counts',
    '2026-12-23T07:00',
    'zandrel-main',
    ['2026-12-23 07:00', '2026-12-23 07:30', '2026-12-23 17:30'],
  ],
  [
    'one that has left goes again tomorrow',
    '2026-12-23T07:31',
    'zandrel-main',
    ['2026-12-23 17:30', '2026-12-24 07:00', '2026-12-24 07:30'],
  ],
])('%s', (_, at, from, departures) => {
  // The offset ties each case to one instant, whatever the zone of the machine: 07:31 at +03:00 is
  // 04:31 UTC.
  clock.now = () => Date.parse(`${at}+03:00`);
  expect(btDemoRuns(from).map(({ date, depart }) => `${date} ${depart}`)).toEqual(departures);
});
