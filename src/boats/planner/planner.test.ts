/*
 * Runs the boat-day planner the way a guest does, by its operations and by pressing chips, and
 * reads the result from the open sheet. The first test lays its own tide table into FUN.tides and
 * picks days inside and outside it. The second freezes the clock to see which day the planner and
 * the sails choose when the remembered one is over.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { townDay, townMoment } from '../../shell/calendar/dates';
import { clock } from '../../shell/clock';
import { call, run } from '../../shell/operations-table';
import { FUN } from '../../town/conditions/tides';
import { installBoats } from '../install';
import { K23 } from '../sails/state';

beforeAll(() => {
  openWith(installBoats);
});

const sheet = (): string => document.querySelector<HTMLElement>('#sheetInner')!.innerText;
const stops = (): (string | null)[] =>
  [...document.querySelectorAll('#sheetInner .bd b')].map(({ textContent }) => textContent);

/** Low water at noon, high at six and at six; the table ends with tomorrow. */
const tide = (day: string): [string, number][] =>
  Array.from({ length: 24 }, (_, hour) => [
    `${day} ${String(hour).padStart(2, '0')}:00`,
    -Math.cos((hour / 6) * Math.PI),
  ]);

test('a stop joins before the sunset, and only a day with a tide is said to fit', async () => {
  const tomorrow = townDay(1);
  // Only today and tomorrow have hours here, so townDay(9) below finds no tide, and the verdict
  // must speak of the light alone.
  FUN.tides = { ok: true, hours: [...tide(townDay()), ...tide(tomorrow)], extremes: [] };
  K23.day = tomorrow;
  await run(call('k23Day'));
  expect(stops()).toEqual([
    'Snorkelling on the reef',
    'Lunch on the sandbank',
    'Sunset under sail',
    'Back at the jetty',
  ]);
  expect(sheet()).toContain('This day fits the tide and the light.');
  await press('Line fishing');
  // The new stop is pushed behind the sunset first; k23Blk then moves the sunset back to the end.
  expect(stops().slice(-3)).toEqual(['Line fishing', 'Sunset under sail', 'Back at the jetty']);
  K23.day = townDay(9);
  await run(call('k23DayRe'));
  expect(sheet()).toContain('only the light is checked');
  expect(sheet()).not.toContain('fits the tide');
});

test.each([
  ['17:30', 0],
  ['21:00', 1],
])('at %s the sails and the planner begin so many days later: %i', async (time, later) => {
  const today = townDay();
  const now = vi.spyOn(clock, 'now').mockReturnValue(townMoment(today, time));
  for (const opens of [call('k23Day'), call('k23Sail', 'sunset')]) {
    // Set anew in each round, because the operation before has already moved the day on.
    K23.day = townDay(-1);
    await run(opens);
    expect(K23.day).toBe(townDay(later));
  }
  // Who chooses today gets it.
  await run(call('k23Sail', 'sunset', today));
  expect(K23.day).toBe(today);
  now.mockRestore();
});
