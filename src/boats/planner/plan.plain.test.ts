/*
 * Checks the day planner on plain numbers: first the warnings of a fixed plan, then the order and
 * hour that `arrangeDay` picks.
 */
import { expect, test } from 'vitest';
import { arrangeDay, planDay } from './plan';

const warnings = (stops: string, leaves: number, high?: number) =>
  planDay(stops.split(' '), leaves, { high, sunset: 18 }).rows.map(({ warning }) => warning);

// The first two rows surround the limit: snorkelling from 9 to 11 has its middle at 10, one hour
// from high water at 11, but exactly 1.5 from 11.5, which is enough.
test.each([
  ['the reef is covered near high water', 'snorkel', 9, 11, ['too high']],
  ['an hour and a half away it shows', 'snorkel', 9, 11.5, [undefined]],
  ['the creek wants the water high', 'takwa', 9, 12, ['too low']],
  ['without a tide only the dark warns', 'snorkel takwa fish', 14, undefined, [undefined, undefined, 'dark']],
  ['the dark outweighs the tide', 'snorkel', 17, 18, ['dark']],
] as const)('%s', (_, stops, leaves, high, expected) => {
  expect(warnings(stops, leaves, high)).toEqual(expected);
});

test('the sunset waits for the sun', () => {
  // 18 − 1.5 + 0.25 = 16.75, so leaving at 9.5 means a wait of 7.25 hours.
  const { rows, end, warns } = planDay(['sunset'], 9.5, { sunset: 18 });
  expect(rows).toEqual([{ stop: 'sunset', a: 16.75, b: 18.25, gap: 7.25, warning: undefined }]);
  expect([end, warns]).toEqual([18.25, 0]);
});

// Equal scores keep the first find, hence 7 o'clock. Takwa after snorkelling fits from 11: its
// middle, 14.25, is 1.75 hours from high water.
test.each([
  ['a day that fits keeps its order and leaves early', 'swim fish', {}, 'swim fish', 7, true],
  ['the creek moves to the high water', 'takwa snorkel', { high: 16 }, 'snorkel takwa', 11, true],
  ['the sunset comes last, with the shortest wait', 'swim sunset', {}, 'swim sunset', 13, true],
  ['what cannot fit is arranged as well as it goes', 'takwa', { high: 18 }, 'takwa', 7, false],
  ['the present order wins among equals', 'fish village swim', {}, 'fish village swim', 7, true],
] as const)('%s', (_, stops, tide, order, leaves, fits) => {
  const arranged = arrangeDay(stops.split(' '), { sunset: 18, ...tide });
  expect(arranged).toEqual({ stops: order.split(' '), leaves, fits });
});
