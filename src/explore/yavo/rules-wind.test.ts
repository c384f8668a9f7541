/*
 * Checks that the boat rules warn of wind by the day and the passage asked about, against a town
 * whose fronts are set by the test.
 */
import { expect, test } from 'vitest';
import { freshTown } from '../../../test/town';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { townDay } from '../../shell/calendar/dates';
import { forecast } from '../../town/conditions/weather';
import { RULES } from './rules';

test('a boat is warned of by the wind of its own day, and only where that keeps such a boat in', async () => {
  const windy = townDay(3);
  installServer();
  // Today has a front as well. A rule that took today's wind for a named day would warn on the
  // fourth day too, which the last line forbids.
  await freshTown().set({ fronts: [townDay(), windy] });
  await svInit();
  await forecast();
  const says = (rule: 'transport' | 'fishing' | 'openSail', typed: string): string =>
    (RULES[rule].answer(typed) as { txt: string }).txt;
  // The same windy day, but another passage than the one below.
  expect(says('transport', `airport boat for 3 on ${windy}`)).not.toContain('Wind');
  expect(says('transport', `boat to Kiwayu on ${windy}`)).toContain('no boat crosses the open sea');
  expect(says('fishing', `fishing on ${windy}`)).toContain('no boat trip goes out');
  expect(says('openSail', `open sail on ${windy}`)).toContain('no dhow sails');
  expect(says('openSail', `open sail on ${townDay(4)}`)).not.toContain('Wind');
});
