/*
 * Drives the history book through its routes in a town made fresh for each test, and compares what
 * a signed-in team member reads with what a guest reads. The book arrives as periods that hold
 * their entries, so the helpers flatten it before they count or look up a slug. The correction
 * test is one chain: an agent's write, a slide on top of it, an admin's approval and a return to
 * checking, where each step starts from the state the one before left behind.
 */
import { expect, test } from 'vitest';
import { K36_WORDS } from '../../../src/conditions/history/glossary';
import type { HistoryEntry, TownBook } from '../../../src/conditions/history/types';
import { freshTown } from '../../testing/fresh-town';
import { PHOTO } from '../../testing/photo';

type Who = Record<string, string>;

function openBook() {
  const { ask, signIn } = freshTown();
  const read = async (who?: Who) => (await ask<TownBook>('GET api/history', undefined, who)).body;
  // Puts each period in front of its own entries, so that periods are counted and found by slug
  // just like the entries inside them.
  const all = async (who?: Who) =>
    (await read(who)).periods.flatMap((period): HistoryEntry[] => [period, ...period.entries!]);
  const find = async (slug: string, who?: Who) => (await all(who)).find(entry => entry.slug === slug);
  return { ask, signIn, read, all, find };
}

test('the book uses every word of the glossary, and guests do not see what waits for a check', async () => {
  const { signIn, read, all } = openBook();
  const agent = await signIn('agent@zandrel.example');
  const entries = await all(agent);
  const used = new Set(entries.flatMap(({ words }) => words));
  // Compares a list and not a number, so a failure names the words that no entry uses.
  expect(Object.keys(K36_WORDS).filter(key => !used.has(key))).toEqual([]);
  expect(await read(agent)).toMatchObject({ team: true, pending: 3 });
  expect((await read()).team).toBeUndefined();
  // The three waiting entries have no approved text to fall back on, so guests do not get them at
  // all.
  expect((await all()).length).toBe(entries.length - 3);
});

test('a correction and a slide reach guests once they are approved; until then they read the old text', async () => {
  const { ask, signIn, find } = openBook();
  const [guest, agent] = await Promise.all(['guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)));
  const { label, title, short } = (await find('fort'))!;
  const text = { label, title, short, body: 'It was begun in spring.' };
  expect((await ask('POST api/team/history/fort', text, guest)).status).toBe(403);
  expect((await ask('POST api/team/history/fort', { ...text, title: ' ' }, agent)).status).toBe(400);
  await ask('POST api/team/history/fort', text, agent);
  const slide = new FormData();
  slide.set('photo', new File([PHOTO], 'gate.png'));
  slide.set('caption', 'The gate');
  // The entry is already waiting when the slide arrives, so this second write leaves the approved
  // copy from before the first one alone. Were it copied again here, guests would read the
  // unchecked text.
  expect((await ask('POST api/team/history/fort/photo', slide, agent)).status).toBe(200);

  expect(await find('fort')).toMatchObject({ status: 'ok', body: expect.stringContaining('same reef') });
  expect(await find('fort', agent)).toMatchObject({ status: 'check', body: text.body });
  const approve = async (who: typeof agent) =>
    (await ask('POST api/team/history/fort', { status: 'ok' }, who)).status;
  // The calls run in the order written. The agent changed the entry last and may not approve their
  // own words, hence 403; the admin did not write them and gets 200.
  expect([await approve(agent), await approve(await signIn('admin@zandrel.example'))]).toEqual([403, 200]);
  const fort = await find('fort');
  expect(fort?.body).toBe(text.body);
  expect(fort?.photos.at(-1)).toMatchObject({ cap: 'The gate', c: '' });
  // Sending an entry back also drops its approved copy, so guests lose it altogether instead of
  // seeing the older text again.
  await ask('POST api/team/history/fort', { status: 'check' }, agent);
  expect(await find('fort')).toBeUndefined();
});

test('only admins approve everything at once', async () => {
  const { ask, signIn, read } = openBook();
  const [agent, admin] = await Promise.all(['agent', 'admin'].map(name => signIn(`${name}@zandrel.example`)));
  expect((await ask('POST api/team/history-approve-all', {}, agent)).status).toBe(403);
  await ask('POST api/team/history-approve-all', {}, admin);
  // Approving all skips what the caller wrote, so zero is reached only because this admin wrote
  // none of the waiting entries.
  expect((await read(admin)).pending).toBe(0);
});
