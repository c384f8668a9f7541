/*
 * These tests drive the guide routes over requests, each in a town of its own from `freshTown`, so
 * no story, pick or boat carries over to the next test. People sign in first, and what `signIn`
 * returns goes with their requests; leaving it out makes the request one without an account.
 * Refusals are mostly tried beside a request that succeeds, so that a status can be traced to the
 * one thing that differs.
 */
import { expect, test } from 'vitest';
import type { DhowRace, HeritageStory } from '../../../src/conditions/guides/types';
import { freshTown } from '../../testing/fresh-town';

test('a story is seen by its teller and the team until it has been read', async () => {
  const { ask, signIn } = freshTown();
  const story = { kind: 'door', title: 'Two stars', body: 'One for each daughter.' };
  // The story itself is complete, so the 401 can only come from the missing account.
  expect((await ask('POST api/heritage', story)).status).toBe(401);
  const [teller, agent] = await Promise.all(
    ['guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // 'car' is none of the story kinds, so `oneOf` refuses it although the teller is signed in.
  expect((await ask('POST api/heritage', { ...story, kind: 'car' }, teller)).status).toBe(400);
  await ask('POST api/heritage', story, teller);
  const seen = async (who?: Record<string, string>) =>
    (await ask<HeritageStory[]>('GET api/heritage?kind=door', undefined, who)).body.some(
      ({ title }) => title === story.title,
    );
  // The story still waits for the team here: its teller and the agent find it, while a visitor
  // without an account does not.
  expect([await seen(teller), await seen(agent), await seen()]).toEqual([true, true, false]);
});

test('a report needs no account, and its place and photo are for the team alone', async () => {
  const { ask } = freshTown();
  const report = { kind: 'donkey', note: 'A sore leg by the market', lat: -2.27, lng: 40.9 };
  expect((await ask('POST api/reports/field', { ...report, note: ' ' })).status).toBe(400);
  // A photo has to name an upload; this path leads out of the uploads folder, and the report is
  // refused before it is kept.
  expect((await ask('POST api/reports/field', { ...report, photo: '/uploads/../town.json' })).status).toBe(
    400,
  );
  // `toEqual` allows no further fields, so the answer cannot repeat the position or the note.
  expect((await ask('POST api/reports/field', report)).body).toEqual({ message: expect.any(String) });
  const { reports } = (await ask<{ reports: object[] }>('GET test/town?reports')).body;
  expect(reports.at(-1)).toMatchObject(report);
});

test('guests have one pick in a race; only admins write the essentials, only the team adds boats', async () => {
  const { ask, signIn } = freshTown();
  const [guest, agent, admin] = await Promise.all(
    ['guest', 'agent', 'admin'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const races = async () => (await ask<DhowRace[]>('GET api/races', undefined, guest)).body;
  const [{ id, boats } = { id: 0, boats: [''] }] = await races();
  const pick = async (boat: string) => (await ask(`POST api/races/${id}/pick`, { boat }, guest)).status;
  // The picks run in order. The unknown boat is refused with 400 and stores nothing, so the second
  // pick still counts, and the third meets it and gets 409.
  expect([await pick('A raft'), await pick(boats[1]!), await pick(boats[2]!)]).toEqual([400, 200, 409]);
  expect((await races())[0]!.pick).toBe(boats[1]);

  const sections = [{ title: 'Money', lines: ['Bring some'] }];
  const write = async (who: typeof guest) => (await ask('PUT api/team/essentials', { sections }, who)).status;
  expect([await write(agent), await write(admin)]).toEqual([403, 200]);
  expect((await ask('GET api/essentials')).body).toMatchObject({ sections });

  const boat = { name: 'Tulia', kind: 'dau', stage: 'keel' };
  const add = async (who: typeof guest) => (await ask('POST api/team/builds', boat, who)).status;
  expect([await add(guest), await add(agent)]).toEqual([403, 200]);
});

test('who applies for a job is in a chat with its business', async () => {
  const { ask, signIn } = freshTown();
  const guest = await signIn('nanny@zandrel.example');
  const { thread } = (await ask<{ thread: number }>('POST api/jobs/1/apply', { note: '' }, guest)).body;
  // The note was empty, so the first message is the sentence that the route makes from the title
  // of the job.
  expect((await ask(`GET api/chats/${thread}`, undefined, guest)).body).toMatchObject({
    with: 'Fort Lane House',
    messages: [{ body: expect.stringContaining('Breakfast cook'), mine: true }],
  });
  expect((await ask('POST api/jobs/99/apply', { note: '' }, guest)).status).toBe(404);
});
