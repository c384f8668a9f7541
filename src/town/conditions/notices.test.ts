/*
 * Runs the notices against a fresh town with set events and one day in its fronts, and checks
 * which kinds come and how they are worded. Events and weather use days counted from today, while
 * fasting and feasts use fixed days of 2027.
 */
import { expect, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { svInit } from '../../server/link/start';
import { nice, townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { notices } from './notices';
import { tideM } from './tides';

const week = Array.from({ length: 7 }, (_, i) => townDay(i));

/** What was read of a forecast is kept, so all tests have the same wind. */
const windyTown = (more = {}): Promise<unknown> => freshTown().set({ fronts: [week[2]], ...more });

const kinds = async (...days: string[]): Promise<string[]> =>
  (await notices(days)).filter(({ k }) => k === 'ramadan' || k === 'eid').map(({ t }) => t);

test('what was over this morning is not on for who books tonight', async () => {
  const on = (id: number, title: string, time: string) => ({ id, title, time, starts: townDay(), price: 0 });
  // This slot has passed for the rest of the day once 00:02 is gone.
  const early = '00:01 to 00:02';
  const twice = { ...on(3, 'Beach run', early), ends: townDay(1) };
  await windyTown({ events: [on(1, 'Sunrise yoga', early), on(2, 'Poems', 'From 23:00'), twice] });
  const told = async (...days: string[]): Promise<string[]> =>
    (await notices(days)).filter(({ k }) => k === 'event').map(({ t }) => t);
  // Beach run is over for today and comes again tomorrow, outside a stay of today alone, so Poems
  // stands by itself.
  expect(await told(townDay())).toEqual([expect.stringContaining('Poems')]);
  expect(await told(townDay(), townDay(1))).toContain(
    `On while you're here: Beach run (${nice(townDay(1))})`,
  );
});

test('fasting and feasts are told by the Islamic year', async () => {
  freshTown();
  expect(await kinds('2027-02-08', '2027-02-09')).toEqual([
    expect.stringMatching(/^Ramadan on all your dates .*\(about 18:\d\d\)/),
  ]);
  // The blank goes and the rest is sorted: 8 March is the one fasting day of two, 10 March falls
  // in the feast.
  expect(await kinds('2027-03-10', '', '2027-03-08')).toEqual([
    expect.stringContaining('Ramadan on 1 of your days'),
    expect.stringContaining(`Eid on ${nice('2027-03-10')}`),
  ]);
});

test('the coming week has its weather, its wind and its low tides', async () => {
  await windyTown();
  await svInit();
  // Weather, wind and tide give at most one notice each, so keying by kind loses none of them.
  const told = Object.fromEntries((await notices(week)).map(({ k, t }) => [k, t]));
  expect(told.weather).toMatch(/^Weather: (.+ · ){3}.+ …$/);
  expect(told.wind).toContain('Windy on');
  // The first low tide told has to fall today or tomorrow, since only these two days are searched
  // for its name.
  const [, day, time] = /Tides: (.+?) low tide (\d\d:\d\d)/.exec(told.tide!)!;
  // Late in the evening that of today is over.
  const at = Date.parse(`${week.slice(0, 2).find(one => nice(one) === day)}T${time}:00+03:00`);
  expect(at).toBeGreaterThan(now());
  expect(tideM(at)).toBeLessThan(0);
});

test('no days, nothing to know', async () => {
  expect(await notices([''])).toEqual([]);
});
