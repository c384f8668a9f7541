/*
 * Checks when a figure counts as out and how its hours are put into words. The table hands
 * `actorActive` an explicit moment, so the chosen hour plays no part there; a later test leaves
 * the moment out and goes through `qzNow`, `S.clock` and the end times in `QZV.sim`. All tests
 * share these and `clock.now`, so each starts at noon on the same Friday and puts them back
 * afterwards.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { townMoment } from '../../../shell/calendar/dates';
import { clock } from '../../../shell/clock';
import { S } from '../../../shell/state';
import { prayersOn } from '../../conditions/sun';
import { QZV } from '../state';
import type { Actor } from '../types';
import { actorActive, qzNow, windowText } from './schedule';

type Hours = Pick<Actor, 'times' | 'days' | 'dates'>;
/**
 * The id is the key under which a later test sets the figure going in `QZV.sim`. The path can be
 * empty because hours are judged without a route.
 */
const actor = (hours: Hours): Actor => ({ id: 'a-1', kind: 'man', name: 'Ali', path: [], ...hours });

const { now } = clock;
/** A Friday. */
const FRIDAY = '2026-11-20';
const SATURDAY = '2026-11-21';
const THURSDAY = '2026-11-19';

beforeEach(() => {
  clock.now = () => townMoment(FRIDAY, '12:00');
});

afterEach(() => {
  clock.now = now;
  S.clock = null;
  // An entry left here would make `a-1` count as out in the next test, whatever its hours.
  QZV.sim.clear();
});

// The day is judged at the moment asked, not when the window began: 22:00-02:00 on "fri" covers
// Friday 01:59 but not Saturday 01:00. "sat-thu" runs from 6 to 4, so it wraps and leaves out only
// Friday, 5. "Fri" is not found in `DAYN` and matches no day.
test.each<
  [name: string, hours: Hours, out: [day: string, time: string][], home: [day: string, time: string][]]
>([
  [
    'all day',
    {},
    [
      [FRIDAY, '00:00'],
      [FRIDAY, '23:59'],
    ],
    [],
  ],
  [
    'twice a day; a piece that is no time is left out',
    { times: '08:00-11:00, 15:00 - 18:00,noon' },
    [
      [FRIDAY, '08:00'],
      [FRIDAY, '17:59'],
    ],
    [
      [FRIDAY, '11:00'],
      [FRIDAY, '12:00'],
      [FRIDAY, '18:00'],
    ],
  ],
  [
    'past midnight, on the days named',
    { times: '22:00-02:00', days: 'fri' },
    [
      [FRIDAY, '01:59'],
      [FRIDAY, '22:00'],
    ],
    [
      [FRIDAY, '02:00'],
      [SATURDAY, '01:00'],
    ],
  ],
  ['never: it ends when it begins', { times: '10:00-10:00' }, [], [[FRIDAY, '10:00']]],
  [
    'over the end of the week',
    { days: 'sat-thu' },
    [
      [SATURDAY, '12:00'],
      [THURSDAY, '12:00'],
    ],
    [[FRIDAY, '12:00']],
  ],
  ['names of days are small letters', { days: 'Fri' }, [], [[FRIDAY, '12:00']]],
  [
    'on a day of the calendar',
    { dates: `2026-11-01,${FRIDAY}` },
    [
      [FRIDAY, '00:00'],
      [FRIDAY, '23:59'],
    ],
    [[SATURDAY, '00:00']],
  ],
])('is out: %s', (_name, hours, out, home) => {
  const isOut = ([day, time]: [string, string]): boolean => actorActive(actor(hours), townMoment(day, time));
  // Comparing the moments that disagree with an empty list makes a failure name its day and time.
  expect(out.filter(at => !isOut(at))).toEqual([]);
  expect(home.filter(isOut)).toEqual([]);
});

test('goes to prayer from twelve minutes before until twenty-one after, and not at sunrise', () => {
  // Prayer times are decimal hours, and rounding up to a minute m puts the exact time less than a
  // minute before m. The window then opens between m - 13 and m - 12 and closes between m + 20 and
  // m + 21, so the four minutes tried below are clear of both edges.
  const minutes = prayersOn(FRIDAY).map(([, at]) => Math.ceil(at * 60));
  const goes = (minute: number): boolean =>
    actorActive(actor({ times: 'prayer' }), townMoment(FRIDAY) + minute * 60_000);
  // An empty list would let the loop pass without checking anything.
  expect(minutes).toHaveLength(5);
  for (const at of minutes)
    expect([at - 14, at - 11, at + 19, at + 22].map(goes)).toEqual([false, true, true, false]);
});

test('is out at the hour that was chosen, and at any hour while it was set going by hand', () => {
  const baker = actor({ times: '05:00-06:00', dates: FRIDAY });
  expect(actorActive(baker)).toBe(false);
  // Minutes since midnight: 330 is 05:30, inside the baker's hour.
  S.clock = 5 * 60 + 30;
  expect(qzNow()).toBe(townMoment(FRIDAY, '05:30'));
  expect(actorActive(baker)).toBe(true);
  S.clock = 60;
  // The end is compared with the real clock, noon here, and not with the chosen hour, which is now
  // 01:00 and outside the window.
  QZV.sim.set('a-1', clock.now() + 1000);
  expect(actorActive(baker)).toBe(true);
  QZV.sim.set('a-1', clock.now() - 1);
  expect(actorActive(baker)).toBe(false);
});

// The rows follow the order of the choices in `windowText`: dates come before hours, the two
// special words before plain hours, and days are added to plain hours only.
test.each<[Hours, string]>([
  [{ dates: '2026-11-22,2026-11-23', times: '08:00-09:00' }, 'On 22 Nov, 23 Nov'],
  [{ times: 'prayer', days: 'fri' }, 'Around each prayer time'],
  [{ times: 'daylight' }, 'Sunrise to sunset'],
  [{ times: '06:50-07:40,12:00-13:00', days: 'mon-fri' }, '06:50–07:40 · 12:00–13:00 · mon-fri'],
  [{ days: 'fri' }, 'All day'],
])('says when: %o', (hours, text) => {
  expect(windowText(hours)).toBe(text);
});
