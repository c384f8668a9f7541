/*
 * Checks btPrice against fixed fares and fares reckoned from distance, with the clock pinned
 * because the hour can raise them.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { clock } from '../../shell/clock';
import { type BoatClass, btPrice } from './fares';
import { btJ } from './jetties';

const real = clock.now;
beforeEach(() => {
  clock.now = () => Date.parse('2026-12-20T10:00:00');
});
afterEach(() => {
  clock.now = real;
});

const price = (from: string, to: string, boat: BoatClass): number[] => {
  const fare = btPrice(btJ(from)!, btJ(to)!, boat);
  return [fare.private, fare.seat, fare.minutes];
};

// Pate has no fixed slow fare, so distance sets it. Shela to Shela is zero kilometres, which
// leaves the least fares: 1000, and 150 because 1000 / 10 is less.
test.each([
  ['zandrel-main', 'shela', 'slow', 800, 100],
  ['shela', 'zandrel-main', 'slow', 800, 100],
  ['zandrel-main', 'pate', 'slow', 6900, 600],
  ['zandrel-main', 'kipungani', 'big', 11900, 400],
  ['shela', 'shela', 'speed', 1000, 150],
] as const)('%s to %s by %s boat', (from, to, boat, whole, seat) => {
  expect(price(from, to, boat).slice(0, 2)).toEqual([whole, seat]);
});

test('a quarter more from seven in the evening', () => {
  clock.now = () => Date.parse('2026-12-20T19:00:00');
  // 800 × 1.25 is 1000; the seat's 125 is rounded up to 150.
  expect(price('zandrel-main', 'shela', 'slow').slice(0, 2)).toEqual([1000, 150]);
  // The hour of the boat counts, not the one at which it is booked.
  const noon = Date.parse('2026-12-22T12:00:00');
  expect(btPrice(btJ('zandrel-main')!, btJ('shela')!, 'slow', noon).private).toBe(800);
});
