/*
 * Checks what the tide table, daylight and the clock together say about the sea and the shore
 * path. The table and the clock are shared module state: tests fill `FUN.tides`, some move
 * `clock.now`, and the hooks put both back.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { clock, phone } from '../../shell/clock';
import { getConditions, setOut, shoreHours } from './conditions';
import { turnsOf } from './shore';
import { shoreClosed } from './shore-walk';
import { FUN, tideChange } from './tides';

const at = (time: string): Date => new Date(`2026-12-24T${time}:00+03:00`);

const real = clock.now;
beforeEach(() => {
  clock.now = () => at('10:00').getTime();
});
afterEach(() => {
  clock.now = real;
  phone.knowsTime = true;
  FUN.tides = null;
});

/** Heights of the hours from ten o'clock on. */
const table = (heights: number[], walk_max?: number | null): void => {
  const hours = heights.map((m, i): [string, number] => [`2026-12-24 ${10 + i}:00`, m]);
  FUN.tides = { ok: true, hours, extremes: [], walk_max };
};

// Between full hours the height runs in a straight line: 10:30 lies halfway from -0.6 to 0.6, so
// it is 0. A minute outside the table nothing is known.
test.each<[time: string, m: number | null, tideTxt: string, walkable: boolean | null]>([
  ['09:59', null, 'Tide:', null],
  ['10:00', -0.6, 'Low ↑', false],
  ['10:30', 0, 'Mid ↑', false],
  ['11:00', 0.6, 'Mid ↑', false],
  ['11:30', 0.8, 'High ↑', false],
  ['12:00', 1, 'High ↑', false],
  ['12:01', null, 'Tide:', null],
])('at %s the sea stands at %s metres: %s', (time, m, tideTxt, walkable) => {
  table([-0.6, 0.6, 1]);
  const found = getConditions(at(time));
  expect(found).toMatchObject({ tideTxt, walkable });
  if (m === null) expect(found.m).toBeNull();
  else expect(found.m).toBeCloseTo(m);
});

// Zero is a real limit, not a missing one, and a height equal to it still counts as dry.
test.each<[limit: number | null | undefined, walkable: boolean]>([
  [undefined, false],
  [null, false],
  [0, true],
])('with a limit of %s a path at the middle height is walkable: %s', (limit, walkable) => {
  table([0, 0], limit);
  expect(getConditions(at('10:00')).walkable).toBe(walkable);
});

test('the shore path is promised no longer than the table goes', () => {
  // After 81 minutes the sea stands at -0.3, after 82 at about -0.27, which covers the path.
  // Setting out by 10:35 leaves 46 minutes until 11:21.
  table([-1, -1, 1]);
  expect([81, 82].map(minutes => shoreClosed(minutes))).toEqual([undefined, 'sea']);
  expect(setOut()).toBe('Set out by 10:35. There is no time to walk back.');
  // Here the table ends at 11:00, so a longer walk is unknown rather than flooded.
  table([-1, -1]);
  expect([60, 61].map(minutes => shoreClosed(minutes))).toEqual([undefined, 'unknown']);
});

test.each([
  ['06:00', 'dark', 'You can walk from 06:08.'],
  ['14:00', undefined, 'Set out by 17:37. There and back: by 16:51.'],
  ['17:00', undefined, 'Set out by 17:37. There is no time to walk back.'],
  ['17:40', 'dark', 'You can walk from Fri 25 Dec, 06:09.'],
])('the shore path is for the day, also at low water: at %s it is %s', (time, closed, told) => {
  // Two days of steady low water leave only daylight to decide; the second lets 17:40 find the
  // next morning. Going there and back takes another 46 minutes, hence 16:51 instead of 17:37.
  const hours = Array.from({ length: 48 }, (_, hour): [string, number] => [
    `2026-12-${24 + Math.floor(hour / 24)} ${String(hour % 24).padStart(2, '0')}:00`,
    -1,
  ]);
  FUN.tides = { ok: true, hours, extremes: [] };
  clock.now = () => at(time).getTime();
  expect(shoreClosed()).toBe(closed);
  expect(setOut()).toBe(told);
});

test.each([
  ['10:34', 'Shore path walkable'],
  ['10:36', 'Shore path floods soon — take a boat'],
  ['11:22', 'Shore path flooded — take a boat'],
])('whoever sets out at %s along the shore reads: %s', (time, advice) => {
  table([-1, -1, 1]);
  expect(getConditions(at(time)).advice).toBe(advice);
  // `shoreHours` takes no moment and reads the clock, so that has to be moved too.
  clock.now = () => at(time).getTime();
  expect(shoreHours().includes('The sea covers the path')).toBe(advice.includes('flooded'));
});

test('a phone that cannot know the time sends nobody along the shore, and says why', () => {
  table([-1, -1, -1]);
  // Shows first that this table would allow the walk, so the refusal below comes from the phone
  // alone.
  expect(getConditions().walkable).toBe(true);
  phone.knowsTime = false;
  expect(getConditions()).toMatchObject({
    m: null,
    advice: 'Your phone’s clock is wrong — ask at the jetty',
  });
  expect(shoreClosed()).toBe('unknown');
});

test('the tide turns at the same minute, whenever somebody looks', () => {
  // The height passes 0 some 27.3 minutes after ten, so 10:28 is the first full minute above it.
  // The extra 20 seconds must not shift that.
  table([-0.5, 0.6, 1], 0);
  const turns = ['10:00', '10:03', '10:11'].map(time =>
    tideChange(at(time).getTime() + 20_000, metres => metres > 0),
  );
  expect(new Set(turns)).toEqual(new Set([at('10:28').getTime()]));
});

test('the sea is called low while the shore path is dry; of a neap low water that leaves it wet nobody is told', () => {
  table([0.5, -0.2, 0.5, -1, 0.5]);
  const low = (time: string, m: number) => ({ type: 'low' as const, at: `2026-12-24 ${time}`, m });
  // Set after `table`, which empties the extremes. Without a limit of its own, -0.2 is too high
  // for a dry path.
  FUN.tides!.extremes = [low('11:00', -0.2), low('13:00', -1)];
  expect(turnsOf(FUN.tides).map(({ at }) => at)).toEqual(['2026-12-24 13:00']);
  for (let minute = 0; minute < 240; minute += 5) {
    const time = at('10:00').getTime() + minute * 60_000;
    clock.now = () => time;
    const isWet = shoreClosed(0) === 'sea';
    expect([minute, !getConditions().tideTxt.startsWith('Low')]).toEqual([minute, isWet]);
  }
});
