import { beforeAll, expect, test } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { townDay } from '../../shell/calendar/dates';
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
  expect(stops().slice(-3)).toEqual(['Line fishing', 'Sunset under sail', 'Back at the jetty']);
  K23.day = townDay(9);
  await run(call('k23DayRe'));
  expect(sheet()).toContain('only the light is checked');
  expect(sheet()).not.toContain('fits the tide');
});
