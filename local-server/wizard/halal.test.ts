/*
 * Takes one dish through the team's decisions and checks two views after each: what guests read in
 * the list of items, and what still waits for the team. A dish already on sale only has its halal
 * word decided, while a new one is decided as a whole.
 */
import { expect, test } from 'vitest';
import type { ServerItem } from '../../src/places/types';
import type { PendingWork } from '../../src/staff/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

test('guests read that food is halal once the team has looked; the dish stays on sale meanwhile', async () => {
  const { ask, signIn } = freshTown('halal');
  const agent = await signIn('agent@zandrel.example');
  const { items } = (await ask<Town>('GET test/town?items')).body;
  const dish = items.find(({ title }) => title === 'Chicken biryani')!;
  // The answer is set beside the field, because halal without this answer counts as already looked
  // at.
  const more = { ...dish.more, attrs: { ...dish.more?.attrs, halal: true } };
  await ask('POST test/town', {
    items: items.map(one => (one === dish ? { ...one, halal: true, more } : one)),
  });
  const read = async () =>
    (await ask<ServerItem[]>('GET api/items?limit=9999')).body.find(({ id }) => id === dish.id);
  // Matching an object also proves that the dish is still listed, as read gives undefined for one
  // that is not.
  expect(await read()).toMatchObject({ halal: false });
  const waits = async () =>
    (await ask<PendingWork>('GET api/team/pending', undefined, agent)).body.items.find(
      one => one.id === dish.id,
    );
  expect(await waits()).toMatchObject({ halal: true });
  const decide = (status: string) => ask(`POST api/team/items/${dish.id}/status`, { status }, agent);
  await decide('hidden');
  // Hiding refuses only the word here: guests still find the dish, and it no longer waits.
  expect([await read(), await waits()]).toMatchObject([{ halal: false }, undefined]);
  await decide('pending');
  // Pending takes the refusal back, so the word waits again.
  expect([await read(), await waits()]).toMatchObject([{ halal: false }, { halal: true }]);
  await decide('live');
  expect([await read(), await waits()]).toMatchObject([{ halal: true }, undefined]);
  // A new dish waits with its word, and both are refused and taken back together.
  await ask('POST test/town', {
    items: items.map(one => (one === dish ? { ...one, halal: true, more, status: 'pending' } : one)),
  });
  await decide('hidden');
  expect([await read(), await waits()]).toEqual([undefined, undefined]);
  await decide('pending');
  expect(await waits()).toMatchObject({ halal: true });
});
