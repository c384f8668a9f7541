/*
 * Follows one guest's trail from saving it to deleting the account, with a second account to show
 * that trails are not shared.
 */
import { expect, test } from 'vitest';
import { freshTown } from '../../testing/fresh-town';

const trail = { stamps: { fort: 5 }, taste: {}, home: null, walked: 120, hunts: { 1: 2 } };

test('a trail belongs to one account, comes back as it was sent, and ends with the account', async () => {
  const { ask, signIn } = freshTown();
  const [guest, other] = await Promise.all(['guest', 'super'].map(name => signIn(`${name}@zandrel.example`)));
  expect((await ask('PUT api/me/keep', { data: trail })).status).toBe(401);
  expect((await ask('PUT api/me/keep', { data: trail }, guest)).status).toBe(200);
  // One bad field refuses the whole trail, and the read below shows that the earlier one is still
  // stored.
  expect((await ask('PUT api/me/keep', { data: { ...trail, stamps: 'all' } }, guest)).status).toBe(400);
  expect((await ask('GET api/me/keep', undefined, guest)).body).toEqual({ data: trail });
  // An account without a trail gets an empty object, as JSON leaves out an undefined `data`.
  expect((await ask('GET api/me/keep', undefined, other)).body).toEqual({});

  await ask('POST test/town', { qcards: [] });
  expect((await ask('POST api/me/delete', { confirm: 'DELETE' }, guest)).status).toBe(200);
  // The record of trails stays, without the guest's key in it.
  expect((await ask<{ trails: object }>('GET test/town?trails')).body.trails).toEqual({});
});
