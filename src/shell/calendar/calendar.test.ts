/*
 * Holds the calendar to a fixed today, 20 December 2026, and checks what a choice yields, what
 * taps and arrow keys do, and what falls away when the day changes. The shared clock is
 * overwritten before each test and put back after it. Tests that draw empty or replace the body
 * first, since they find day buttons through the whole document. What was chosen is read from what
 * onChange was told.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { clock } from '../clock';
import { S } from '../state';
import { cal, calAgain, calSel } from './calendar';
import { add, dayIn, inShort, nice, runs } from './dates';
import { installDayKeys } from './day-keys';

const real = clock.now;
beforeEach(() => {
  clock.now = () => Date.parse('2026-12-20T09:00:00');
});
afterEach(() => {
  clock.now = real;
});

// A first day alone gives no nights but still one date. December, seen from the 20th, counts the
// 12 days from 20 to 31 and ends on the day after them, 1 January.
test.each([
  [
    'range',
    { a: '2026-12-20', b: '2026-12-23' },
    3,
    ['2026-12-20', '2026-12-21', '2026-12-22'],
    '2026-12-23',
  ],
  ['range', { a: '2026-12-20' }, 0, ['2026-12-20'], ''],
  ['days', { days: ['2026-12-24', '2026-12-21'] }, 0, ['2026-12-21', '2026-12-24'], ''],
  [
    'months',
    { months: ['2026-12'] },
    12,
    Array.from({ length: 12 }, (_, i) => add('2026-12-20', i)),
    '2027-01-01',
  ],
] as const)('%s %o', (mode, chosen, nights, dates, b) => {
  const none = { a: '', b: '', days: [], months: [] };
  expect(calSel({ ...none, ...structuredClone(chosen), mode } as never)).toMatchObject({ nights, dates, b });
});

test('a tap before the first day, or after a whole range, begins again', () => {
  document.body.replaceChildren();
  const picks: string[] = [];
  cal(document.body, { avail: { '2026-12-26': 'full' }, onChange: ({ a, b }) => picks.push(`${a} ${b}`) });
  const press = (day: string): void => document.querySelector<HTMLElement>(`[data-day="${day}"]`)!.click();
  // The 22nd lies before the 24th and so becomes the first day; the 28th closes the range; the
  // 30th begins anew. The 26th is full and the 19th is over, so those two taps tell nothing: six
  // taps, four picks.
  for (const day of ['2026-12-24', '2026-12-22', '2026-12-26', '2026-12-28', '2026-12-30', '2026-12-19'])
    press(day);
  expect(picks).toEqual(['2026-12-24 ', '2026-12-22 ', '2026-12-22 2026-12-28', '2026-12-30 ']);
  expect(document.body.innerText).toContain('now tap the last day');
});

test.each([
  ['range', { a: '2026-12-20', b: '2026-12-23' }, '2026-12-21,2026-12-22'],
  ['range', { a: '2026-12-20', b: '2026-12-21' }, ''],
  ['days', { days: ['2026-12-20', '2026-12-24'] }, '2026-12-24'],
  ['days', { days: ['2026-12-24'] }, undefined],
] as const)('on a new day those that are over fall away: %s %j', (mode, chosen, left) => {
  const box = document.createElement('div');
  document.body.replaceChildren(box);
  let told: string | undefined;
  cal(box, {
    ...structuredClone(chosen as object),
    mode,
    onChange: ({ dates }) => {
      told = dates.join();
    },
  });
  // The 21st begins with the calendar still drawn. A range from 20 to 23 now starts on the 21st,
  // one that ends on the 21st is dropped whole, and a choice that loses nothing is not told again,
  // hence undefined.
  clock.now = () => Date.parse('2026-12-21T09:00:00');
  calAgain();
  expect([told, box.querySelector<HTMLButtonElement>('[data-day="2026-12-20"]')?.disabled]).toEqual([
    left,
    // Its week is over, too.
    undefined,
  ]);
});

test('arrows go from day to day, past those that are taken, and one tab leaves the days', () => {
  installDayKeys();
  document.body.replaceChildren();
  cal(document.body, { avail: { '2026-12-23': 'full' }, two: true });
  const here = (): HTMLElement => document.activeElement as HTMLElement;
  document.querySelector<HTMLElement>('[data-day="2026-12-22"]')!.focus();
  // Right from the 22nd skips the full 23rd. Down goes a week on, and its second step crosses into
  // January, which is on the page because of `two`.
  const reached = ['ArrowRight', 'ArrowDown', 'ArrowDown', 'ArrowUp', 'ArrowLeft'].map(key => {
    here().dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
    return here().dataset.day;
  });
  expect(reached).toEqual(['2026-12-24', '2026-12-31', '2027-01-07', '2026-12-31', '2026-12-30']);
  expect([...document.querySelectorAll('[data-day][tabindex="0"]')]).toEqual([here()]);
});

test('days fall into runs', () => {
  // Given out of order on purpose; the gap between the 22nd and the 25th starts a second run.
  expect(runs(['2026-12-22', '2026-12-20', '2026-12-21', '2026-12-25'])).toEqual([
    ['2026-12-20', '2026-12-21', '2026-12-22'],
    ['2026-12-25'],
  ]);
});

test('what is no day is written as nothing', () => {
  expect(['', 'soon', undefined as unknown as string].map(nice)).toEqual(['', '', '']);
});

test('in Kiswahili the name of a day fits into the cell of a calendar, and three hours are not nine o’clock', () => {
  const { lang } = S;
  S.lang = 'sw';
  expect([dayIn('2026-12-26', 'weekday'), dayIn('2026-12-26', 'row')]).toEqual(['J1', 'J1 26']);
  expect([1, 3].map(hours => inShort(hours, 'hour'))).toEqual(['lisaa 1', 'masaa 3']);
  S.lang = lang;
});
