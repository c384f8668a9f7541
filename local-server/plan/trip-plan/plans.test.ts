/*
 * Follows one stored plan through the routes, from its making over a friend's change to the
 * handing over, and checks who reads what at each step.
 */
import { expect, test } from 'vitest';
import type { TripPlan } from '../../../src/plan/trip-plan/types';
import { freshTown } from '../../testing/fresh-town';

interface Shown {
  data: Partial<TripPlan>;
}

test('the link of a plan shows the days; health and wishes only the team reads, once it was asked', async () => {
  const { ask, signIn } = freshTown();
  const desk = await signIn('admin@zandrel.example');
  const days = [{ date: '2026-12-24', slots: {}, ev: [] }];
  const own = { days, needs: { notes: 'peanuts' }, more: 'A cake' };
  const { body } = await ask<{ token: string }>('POST api/plans', { data: own, title: 'New Year' });
  const opened = async (who = {}) =>
    (await ask<Shown>(`GET api/plans/t/${body.token}`, undefined, who)).body.data;
  // Even the signed-in desk gets only the days here, because the plan has not been handed over
  // yet.
  expect(await opened(desk)).toEqual({ days });

  // A friend changes the days.
  await ask(`PUT api/plans/${body.token}`, { data: { days: [] }, title: 'New Year' });
  // The friend sent neither needs nor wishes, yet both must still be there for the desk after
  // this.
  const { body: handed } = await ask<{ link: string }>(`POST api/plans/${body.token}/agent`);
  expect(handed.link).toContain(`/app/?plan=${body.token}`);
  expect(await opened()).toEqual({ days: [] });
  expect(await opened(desk)).toEqual({ ...own, days: [] });

  // Two values without a list of days, and a list of 15, one more than a plan may have.
  for (const data of [null, 'days', { days: Array(15).fill(days[0]) }])
    expect((await ask('POST api/plans', { data, title: '' })).status).toBe(400);
  expect((await ask('GET api/plans/t/unknown')).status).toBe(404);
});
