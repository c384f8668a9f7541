import { expect, test } from 'vitest';
import { openSamples } from '../../../test/frame';
import { clock } from '../../shell/clock';
import { addOperations, ready } from '../../shell/operations-table';
import { $ } from '../../shell/page';
import { FUN } from '../../town/conditions/tides';
import { k36Info, startInfoLine } from './info-line';

openSamples();
const line = (): string | undefined => $('k11info')?.innerText.trim();

test('the next prayer and the tide take turns, as soon as their screens exist', () => {
  clock.now = () => Date.parse('2026-12-23T20:30:00+03:00');
  startInfoLine();
  expect(line()).toBe('');
  expect($('k11info')!.offsetHeight).toBe(0);

  addOperations({ later: ready({ openPrayer: () => {}, openTide: () => {} }) });
  k36Info();
  expect(line()).toMatch(/^Sunset 18:\d\d$/);
  k36Info();
  expect(line()).toMatch(/^Fajr 0[45]:\d\d$/);

  const hours: [string, number][] = [
    ['2026-12-23 20:00', 1],
    ['2026-12-23 22:00', -1],
  ];
  FUN.tides = { ok: true, hours, extremes: [] };
  k36Info();
  expect(line()).toBe('High tide till 21:05');
  k36Info();
  clock.now = () => Date.parse('2026-12-23T05:30:00+03:00');
  k36Info();
  k36Info();
  expect(line()).toMatch(/^Dhuhr 12:\d\d$/);
});
