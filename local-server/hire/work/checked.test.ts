import { expect, test } from 'vitest';
import type { HireWorker } from '../../../src/hire/types';
import type { WorkProfile } from '../../../src/hire/work/profile-types';
import { freshTown } from '../../testing/fresh-town';

test('a trade that needs papers, and being a woman, show once the team has seen them; what needs none shows at once', async () => {
  const { ask, signIn } = freshTown('hire');
  const fundi = await signIn('plumber@zandrel.example');
  const found = async (service: string) => {
    const people = (await ask<HireWorker[]>(`GET api/hire/workers?service=${service}`)).body;
    return people.find(({ name }) => name === 'Juma Athman');
  };
  const save = (roles: string[]) => ask<WorkProfile>('POST api/me/work', { roles }, fundi);

  expect((await save(['plumber', 'porter', 'babysitter'])).body).toMatchObject({ unchecked: ['babysitter'] });
  expect((await ask('POST api/me/work/prefs', { women_only: 1 }, fundi)).body).toMatchObject({
    woman_waits: true,
  });
  expect(await found('porter')).toMatchObject({ women_only: false });
  expect(await found('babysitter')).toBeUndefined();

  const { hire_workers: workers = [] } = (await ask<{ hire_workers: HireWorker[] }>('GET test/town')).body;
  await ask('POST test/town', {
    hire_workers: workers.map(one =>
      one.name === 'Juma Athman' ? { ...one, checks: [...one.checks, 'good_conduct'] } : one,
    ),
  });
  await ask('POST test/wait', { ms: 60_000 });
  expect(await found('babysitter')).toMatchObject({ women_only: true });
});

test('days off and crew that two phones change in turn stay, and a page that sends its whole list still can', async () => {
  const { ask, signIn } = freshTown('hire');
  const fundi = await signIn('plumber@zandrel.example');
  await ask('POST api/me/work', { roles: ['porter'] }, fundi);
  const days = async (sent: object) =>
    (await ask<WorkProfile>('POST api/me/work/days', sent, fundi)).body.blocked;
  const [one, other] = ['2027-03-01', '2027-03-02'];
  await days({ blocked: [one] });
  expect(await days({ day: other, off: true, blocked: [other] })).toEqual([one, other]);
  expect(await days({ day: one, off: false, blocked: [] })).toEqual([other]);
  const mates = (await ask<WorkProfile['crew']>('GET api/work/find?q=an', undefined, fundi)).body;
  const join = async (id: number) =>
    (await ask<WorkProfile>('POST api/me/work/crew', { id, joins: true, crew: [id] }, fundi)).body.crew;
  const [first, second] = mates.map(({ id }) => id) as [number, number];
  await join(first);
  expect((await join(second)).map(({ id }) => id).sort()).toEqual([first, second].sort());
});
