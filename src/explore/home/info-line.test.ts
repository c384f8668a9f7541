/*
 * Runs the info line on a fixed clock and calls k36Info by hand, so each step depends on the turn
 * the one before it left.
 */
import { expect, test } from 'vitest';
import { openSamples } from '../../../test/frame';
import { clock } from '../../shell/clock';
import { addOperations, ready } from '../../shell/operations-table';
import { FUN } from '../../town/conditions/tides';
import { k36Info, startInfoLine } from './info-line';

openSamples();
addOperations({ today: ready({ v349Today: () => {} }) });
const lines = (): string[] => document.querySelector<HTMLElement>('.k24td')!.innerText.trim().split('\n');

test('the head greets with the day; the next prayer and the tide take turns under it', () => {
  clock.now = () => Date.parse('2026-12-23T20:30:00+03:00');
  startInfoLine();
  expect(lines()).toEqual(['Today in Zandrel ›', expect.stringMatching(/^Fajr 0[45]:\d\d$/)]);
  k36Info();
  expect(lines()[1]).toMatch(/^Sunset 18:\d\d$/);

  const hours: [string, number][] = [
    ['2026-12-23 20:00', 1],
    ['2026-12-23 22:00', -1],
  ];
  // The turn stands at 1 here. Two calls bring it to 3, and 3 % 2 = 1 is the shore line again, now
  // with tides to read; the call after that shows the prayer.
  FUN.tides = { ok: true, hours, extremes: [] };
  k36Info();
  k36Info();
  expect(lines()[1]).toBe('Shore path flooded');
  clock.now = () => Date.parse('2026-12-23T05:30:00+03:00');
  k36Info();
  expect(lines()[1]).toMatch(/^Dhuhr 12:\d\d$/);
});
