/*
 * Checks through the server's routes that counting stays within its limits, both in the number of
 * different things and in the days kept.
 */
import { expect, test } from 'vitest';
import { townDay } from '../../src/shell/calendar/dates';
import { freshTown } from '../testing/fresh-town';
import type { Town } from './town';

test('what people look for is counted without end, and keeps no end of room', async () => {
  const { ask } = freshTown('counting');
  const wanted = (from: number) => ({
    events: Array.from({ length: 20 }, (_, at) => ({ k: 'want', v: `a unicorn ${from + at}` })),
  });
  // Ten short of the 20,000 that are kept, so the first request goes over and the 10,000 rarest
  // go. Those counted once go first; thing 19000, counted three times, stays.
  const counts = Object.fromEntries(
    Array.from({ length: 19_990 }, (_, at) => [`wanted want thing ${at}`, at < 9000 ? 1 : 3]),
  );
  // Today is not among the days yet: its first count clears whatever is older than 400 days.
  await ask('POST test/town', { counts, daily: { [townDay(-500)]: { old: 1 }, [townDay(-5)]: { new: 1 } } });
  await ask('POST api/wanted', wanted(0));
  await ask('POST api/wanted', wanted(20));
  const { counts: kept, daily = {} } = (await ask<Town>('GET test/town?counts&daily')).body;
  expect(Object.keys(kept).length).toBeLessThan(11_000);
  expect([
    kept['wanted want thing 1'],
    kept['wanted want thing 19000'],
    kept['wanted want a unicorn 39'],
  ]).toEqual([...[undefined, 3, 1]]);
  expect(Object.keys(daily)).toEqual([townDay(-5), townDay()]);
});
