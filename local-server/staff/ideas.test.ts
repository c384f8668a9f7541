/*
 * Drives the idea routes of a fresh town as a guest and as members of the team, and uses test/wait
 * to let days go by. What went out is read again after the wait, because sending happens later
 * than the request that plans it. The last test spoils a good idea one field at a time and expects
 * a refusal that gives the reason.
 */
import { expect, test } from 'vitest';
import type { ServerNote } from '../../src/me/types';
import { townDay } from '../../src/shell/calendar/dates';
import type { Ideas } from '../../src/staff/ideas/types';
import { freshTown } from '../testing/fresh-town';

const DAY = 86_400_000;

test('an idea reaches who said yes, by day, and nobody twice in three days', async () => {
  const { ask, signIn } = freshTown();
  const [guest, field, agent] = await Promise.all(
    ['guest', 'field', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const ideas = async () => (await ask<Ideas>('GET api/team/ideas', undefined, agent)).body;
  const notes = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, guest)).body.notes
      .map(({ title }) => title)
      .filter(title => title.startsWith('Idea'));
  const send = async (title: string, more = {}) =>
    (
      await ask<{ reach: number }>(
        'POST api/team/ideas',
        { title, body: 'Come', audience: 'all', ...more },
        agent,
      )
    ).body;

  await ask('POST api/me/ideas', { on: true }, guest);
  await ask('POST api/me/ideas', { on: false }, field);
  // Only the guest counts here: the second account has answered no, and the agent has not answered
  // at all.
  expect((await ideas()).reach.all).toBe(1);

  // Chosen for the night, it goes out in the morning.
  expect(await send('Idea 1', { send_at: `${townDay(1)} 23:30:00` })).toEqual({ reach: 1 });
  const [first] = (await ideas()).sent;
  expect(first).toMatchObject({ status: 'scheduled', send_at: `${townDay(2)} 08:00:00` });
  // This is 28 hours after the morning of Idea 1, less than three days, so it reaches nobody. Idea
  // 3 comes four days and four hours after Idea 1 and does arrive.
  await send('Idea 2', { send_at: `${townDay(3)} 12:00:00` });
  await send('Idea 3', { send_at: `${townDay(6)} 12:00:00` });
  await ask('POST test/wait', { ms: 7 * DAY });
  expect(await notes()).toEqual(['Idea 3', 'Idea 1']);
  // The newest stands first, so the 0 in the middle is Idea 2.
  expect((await ideas()).sent.map(({ sent }) => sent)).toEqual([1, 0, 1]);
});

test('an idea names the day of its sail, and does not go out once that has left', async () => {
  const { ask, signIn } = freshTown();
  const [guest, agent] = [await signIn('guest@zandrel.example'), await signIn('agent@zandrel.example')];
  await ask('POST api/me/ideas', { on: true }, guest);
  const ideas = async () => (await ask<Ideas>('GET api/team/ideas', undefined, agent)).body;
  const sail = (await ideas()).ideas.find(({ kind }) => kind === 'sail')!;
  expect(sail.title).toMatch(/ \w{3} \d+ \w{3}$/);
  // The sails offered as a start leave within six days, so by the eighth day this one has gone.
  await ask('POST api/team/ideas', { ...sail, audience: 'all', send_at: `${townDay(8)} 12:00:00` }, agent);
  await ask('POST test/wait', { ms: 9 * DAY });
  expect((await ideas()).sent).toMatchObject([{ status: 'stopped', sent: 0 }]);
});

// A row without a number at its end expects 400.
test.each([
  ['no title', { title: ' ' }, 'A title and a text, please'],
  ['a link that leaves the app', { link: 'https://elsewhere.example/?a=1' }, 'A link in the app'],
  ['a time that has passed', { send_at: '2020-01-01 10:00:00' }, 'That time has passed', 409],
])('an idea with %s is refused', async (_, wrong, why, expected = 400) => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const { status, body } = await ask(
    'POST api/team/ideas',
    { title: 'Sail', body: 'Come', audience: 'all', ...wrong },
    agent,
  );
  expect([status, body.error]).toEqual([expected, expect.stringContaining(why)]);
});
