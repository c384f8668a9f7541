/*
 * Approves listings of one business over the team's route and reads its owner's notes in between.
 * The approvals are awaited one after another, because what the note says depends on how many are
 * still unread.
 */
import { expect, test } from 'vitest';
import type { ServerNote } from '../../src/me/types';
import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';

test('forty approvals leave one note, until it is read', async () => {
  const { ask, signIn } = freshTown();
  const [owner, agent] = await Promise.all(['captain', 'agent'].map(who => signIn(`${who}@zandrel.example`)));
  const { items, businesses } = (await ask<Town>('GET test/town?items&businesses')).body;
  const { id: business } = businesses.find(({ slug }) => slug === 'salim-and-brothers')!;
  const [first, second, third] = items.filter(item => item.business === business);
  const approve = (one = first!) => ask(`POST api/team/items/${one.id}/status`, { status: 'live' }, agent);
  const notes = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, owner)).body.notes;
  const old = (await notes()).length;
  await approve();
  expect((await notes())[0]!.title).toBe(first!.title);
  await approve(second);
  await approve(third);
  const [all, ...others] = await notes();
  // Three approvals add one note to those from before: with 2 old ones the list holds 3, not 5.
  expect([all!.title, others.length]).toEqual(['3 listings', old]);
  // Reading ends the gathering, so the next approval carries its listing's own title again and not
  // a count.
  await ask('POST api/me/notes/read', { ids: [all!.id] }, owner);
  await approve();
  expect((await notes())[0]!.title).toBe(first!.title);
});
