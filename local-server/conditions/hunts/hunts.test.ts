/*
 * Plays a hunt as a guest and edits one as an admin, each in a fresh town. The first test moves
 * the guest north in small steps to find the limit of being at the place. The second takes the
 * draft from the admin's list, shows that it is closed to guests, then publishes and deletes it,
 * so its order of calls matters.
 */
import { expect, test } from 'vitest';
import type { HuntCheck, TreasureHunt } from '../../../src/conditions/hunts/types';
import { freshTown } from '../../testing/fresh-town';

test('a step is solved by the right answer at the place, and nowhere else', async () => {
  const { ask } = freshTown();
  const [hunt] = (await ask<TreasureHunt[]>('GET api/hunts')).body;
  const { lat, lng } = hunt!.steps[0]!;
  const check = async (answer: number, away = 0) =>
    (await ask<HuntCheck>(`POST api/hunts/${hunt!.id}/check`, { step: 0, answer, lat: lat + away, lng }))
      .body;
  // 0.0005 degrees of latitude is about 55.6 metres, reported as 56 and over the limit of 50; the
  // 0.0004 below is about 44 metres and passes.
  expect(await check(0, 0.0005)).toEqual({ ok: false, why: 'far', metres: 56 });
  expect(await check(1)).toEqual({ ok: false, why: 'answer' });
  expect(await check(0, 0.0004)).toEqual({ ok: true, done: false });
});

test('guests get neither drafts nor answers, and only admins write', async () => {
  const { ask, signIn } = freshTown();
  const [admin, agent] = await Promise.all(['admin', 'agent'].map(name => signIn(`${name}@zandrel.example`)));
  const hunts = async (who?: Record<string, string>) =>
    (await ask<TreasureHunt[]>('GET api/hunts?all=1', undefined, who)).body;
  expect(JSON.stringify(await hunts(agent))).not.toMatch(/draft|"a":/);
  const all = await hunts(admin);
  const draft = all.find(({ status }) => status === 'draft')!;
  // These values lie in the ranges the check accepts, so the 404 comes from the hunt being a
  // draft.
  const check = { step: 0, answer: -1, lat: 0, lng: 0 };
  expect((await ask(`POST api/hunts/${draft.id}/check`, check)).status).toBe(404);

  const live = { ...draft, status: 'live' };
  expect((await ask('POST api/admin/hunts', live, agent)).status).toBe(403);
  // The right answer points at the blank first option, which a live hunt may not have.
  const steps = draft.steps.map(step => ({ ...step, q: 'Which?', opts: ['', 'This'], a: 0 }));
  expect((await ask('POST api/admin/hunts', { ...live, steps }, admin)).status).toBe(400);
  expect((await ask('POST api/admin/hunts', live, admin)).status).toBe(200);
  // With the draft published, guests see as many hunts as the admin did.
  expect(await hunts()).toHaveLength(all.length);
  await ask(`DELETE api/admin/hunts/${draft.id}`, undefined, admin);
  expect(await hunts(admin)).toHaveLength(all.length - 1);
});
