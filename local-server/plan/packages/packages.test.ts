import { expect, test } from 'vitest';
import type { PackageRequest } from '../../../src/plan/packages/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { freshTown } from '../../testing/fresh-town';

test('a package that is asked for again with more people, and confirmed again, stands there once', async () => {
  const { ask, signIn } = freshTown('packages');
  await ask('POST test/town', { playing: { host: 'accepts' } });
  const guest = await signIn('guest@zandrel.example');
  const wish = { day: townDay(5), time: '16:45', jetty: 'Shela jetty', servings: 2, menu: '', extras: [] };
  for (const people of [6, 8]) {
    await ask('POST api/packages/sunset-sail-with-dinner/request', { ...wish, people }, guest);
    await ask('POST test/wait', { ms: 60_000 });
  }
  const { requests } = (await ask<{ requests: PackageRequest[] }>('GET api/me/packages', undefined, guest))
    .body;
  expect(requests.map(({ status, choices }) => [status, choices.people])).toEqual([['confirmed', 8]]);
});
