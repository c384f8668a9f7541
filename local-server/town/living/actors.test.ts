/*
 * Drives the routes for figures on the map by requests, with a new town for each test. The first
 * test follows one figure from refused attempts through a repeated POST to its removal; the second
 * changes a valid body in one respect per row and expects a 400.
 */
import { expect, test } from 'vitest';
import type { Actor } from '../../../src/town/living/types';
import { freshTown } from '../../testing/fresh-town';

const STALL = { id: 'u-stall', kind: 'stall', name: 'Limes', path: [[-2.27, 40.9]], act: {} };

test('a live business publishes once, and only it and the team change what it published', async () => {
  const { ask, signIn } = freshTown();
  const [captain, guest, admin] = await Promise.all(
    ['captain', 'guest', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const names = async () => (await ask<Actor[]>('GET api/actors')).body.map(({ name }) => name);
  const before = await names();
  expect((await ask('POST api/actors', STALL)).status).toBe(401);
  expect((await ask('POST api/actors', STALL, guest)).status).toBe(403);
  // The same owner posts the same id twice, so the second POST replaces the first figure: the list
  // grows by one and shows the later name.
  await ask('POST api/actors', STALL, captain);
  const { body } = await ask<Actor>('POST api/actors', { ...STALL, name: 'Limes & mangoes' }, captain);
  expect(body).toMatchObject({ id: 'u-stall', shop: 'salim-and-brothers', status: 'live' });
  expect(await names()).toEqual([...before, 'Limes & mangoes']);

  expect((await ask('PATCH api/actors/u-stall', STALL, guest)).status).toBe(403);
  expect((await ask('DELETE api/actors/u-stall', undefined, guest)).status).toBe(403);
  // Somebody else's figure of the same name in the phone's list takes nothing away.
  expect((await ask<Actor>('POST api/actors', STALL, admin)).body.id).not.toBe('u-stall');
  // An admin may remove what others own. Their own figure got a different id because u-stall was
  // taken, so Limes stays.
  await ask('DELETE api/actors/u-stall', undefined, admin);
  expect(await names()).toEqual([...before, 'Limes']);
});

test.each([
  ['a kind that nobody can draw', { kind: 'dragon' }],
  ['somebody who would seem to be live', { kind: 'avatar' }],
  ['no place', { path: [] }],
  ['a place that is none', { path: [['here', 'there']] }],
  ['a button that runs something', { act: { t: 'fn', ref: 'signOut' } }],
  ['a shop that is not there', { act: { t: 'shop', ref: 'nowhere' } }],
  ['a novel', { note: 'x'.repeat(601) }],
])('the map takes no figure with %s', async (_, wrong) => {
  const { ask, signIn } = freshTown();
  const captain = await signIn('captain@zandrel.example');
  // The wrong part is spread last and wins over STALL, so nothing else in the body can cause the
  // 400.
  expect((await ask('POST api/actors', { ...STALL, ...wrong }, captain)).status).toBe(400);
});
