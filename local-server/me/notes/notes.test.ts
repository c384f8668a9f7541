/*
 * Checks, through requests to a fresh town, that the limit on kept notes is counted for each
 * person and not over the whole town.
 */
import { expect, test } from 'vitest';
import type { Me } from '../../../src/server/types';
import { freshTown } from '../../testing/fresh-town';

test('thousands of notes to others take none from anybody; their own oldest go', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('guest@zandrel.example');
  const { id } = (await ask<Me>('GET api/me', undefined, guest)).body.user;
  const noteFor = (person: number, at: number) => ({
    id: 10_000 + at,
    person,
    grp: 'zandrel',
    title: `${at}`,
    body: '',
    link: '',
    is_read: false,
    created_at: '2026-01-01T08:00:00',
  });
  const titles = async () =>
    (
      await ask<{ notes: { title: string }[] }>('GET api/me/notes?limit=1000', undefined, guest)
    ).body.notes.map(({ title }) => title);
  const toOthers = Array.from({ length: 3000 }, (_, at) => noteFor(100_000 + at, at));
  // That makes 3001 notes, far over the 500 of MOST, but each person has only one, so `slice(0,
  // -500)` finds nothing old in any group.
  await ask('POST test/town', { notes: [noteFor(id, -1), ...toOthers] });
  expect(await titles()).toEqual(['-1']);
  await ask('POST test/town', { notes: Array.from({ length: 501 }, (_, at) => noteFor(id, at)) });
  const left = await titles();
  // Of the notes 0 to 500 the oldest, 0, goes, and the answer comes newest first: 500 at the
  // front, 1 at the end.
  expect([left.length, left[0], left.at(-1)]).toEqual([500, '500', '1']);
});
