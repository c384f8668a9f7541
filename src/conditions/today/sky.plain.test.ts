/*
 * Checks the tide turns, the prayer notes and the moon against fixed moments. The tide test writes
 * its own table into the shared FUN.tides through sea(), so the order of its steps matters: each
 * call replaces the table before it.
 */
import { beforeEach, expect, test } from 'vitest';
import { FUN } from '../../town/conditions/tides';
import { v349Moon } from './moon';
import { turns, v349PrayNote, v349Tide } from './notes';

/**
 * The offset is written out, so the moments do not depend on the time zone of the machine.
 */
const at = (day: string, time = '12:00'): number => Date.parse(`2026-12-${day}T${time}:00+03:00`);

/** Heights of the sea on 24 December, one for each hour from midnight on. */
function sea(...heights: number[]): void {
  const hours = heights.map((m, hour): [string, number] => [
    `2026-12-24 ${String(hour).padStart(2, '0')}:00`,
    m,
  ]);
  FUN.tides = { ok: true, hours, extremes: [] };
}

beforeEach(() => {
  FUN.tAt = Date.now() + 1e9;
});

test('the tide note tells both turns, as far as the table reaches', () => {
  // The top value 2 stands at 02:00 and the lowest, -2, at 06:00. Without extremes, turns() has to
  // find both by stepping through the heights.
  sea(0, 1, 2, 1, 0, -1, -2, -1, 0, 1, 2, 1);
  expect(turns(at('24', '00:00'))).toEqual({ hi: at('24', '02:00'), lo: at('24', '06:00') });
  // The table knows its turns to the minute.
  FUN.tides!.extremes = [{ type: 'low', at: '2026-12-24 06:10', m: -2 }];
  expect(turns(at('24', '00:00')).lo).toBe(at('24', '06:10'));
  // This also drops the extreme set above; heights that only rise hold no turn.
  sea(0, 1, 2);
  expect(turns(at('24', '00:00'))).toEqual({});
  expect(v349Tide(at('24', '00:00')).txt.text).not.toMatch(/Low water about|High water/);
  expect(v349Tide(at('25')).ok).toBe(false);
});

// “12:1” leaves the last digit open, so a prayer from 12:10 to 12:19 passes.
test.each([
  ['twenty minutes before a prayer', '24', '11:58', 'Dhuhr prayer around 12:1'],
  ['between two prayers', '24', '14:00', undefined],
  ['on a Friday', '25', '12:30', 'Friday prayers around 12:1'],
  ['at sunrise', '24', '06:10', undefined],
])('what %s means for the shops', (_when, day, time, told) => {
  const note = v349PrayNote(at(day, time))?.text;
  if (told) expect(note).toContain(told);
  else expect(note).toBeUndefined();
});

// An age of 1.2 lies right on the limit for a new moon, which is exclusive, so it already waxes.
test.each([
  [0, 'New moon', 0],
  [1.2, 'Waxing moon', 2],
  [14.8, 'Full moon', 100],
  [20, 'Waning moon', 72],
])('a moon of %d days is called %s', (age, nm, lit) => {
  const moon = v349Moon(Date.UTC(2000, 0, 6, 18, 14) + age * 86_400_000);
  expect(moon).toMatchObject({ nm, lit });
  expect(v349Moon(moon.full).lit).toBe(100);
});
