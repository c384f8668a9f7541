/*
 * Sends requests to the community's team routes and checks what different people then read: the
 * writer, a guest and the staff. Each test calls `freshTown` for itself and signs in whom it
 * needs, so it counts on the samples of a new town and not on another test. Inside a test the
 * requests build on each other, and their order matters.
 */
import { expect, test } from 'vitest';
import type { CommunityPost, Feed, HeldStory } from '../../../src/community/types';
import type { ServerNote } from '../../../src/me/types';
import type { EventRecord } from '../../../src/server/types';
import { freshTown } from '../../testing/fresh-town';

/**
 * The first test finds its post among the held ones by this body, so no sample that waits may have
 * the same text.
 */
const DRAFT = { body: 'Habari za asubuhi', media: [], sec: 'moments', area: 'Shela', tags: [], catch: null };

test('what the team shows or removes reaches everybody, and its writer hears of it', async () => {
  const { ask, signIn } = freshTown();
  const [writer, guest, agent] = await Promise.all(
    ['newcomer', 'guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  const held = async () =>
    (await ask<{ held: CommunityPost[] }>('GET api/team/community/held', undefined, agent)).body.held;
  const feed = async () => (await ask<Feed>('GET api/community', undefined, guest)).body.posts;
  const notes = async () =>
    (await ask<{ notes: ServerNote[] }>('GET api/me/notes', undefined, writer)).body.notes.map(
      ({ title }) => title,
    );
  const answer = (id: number, show: 0 | 1) => ask(`POST api/team/community/${id}/show`, { show }, agent);

  // Two wait for people however long it takes.
  await ask('POST test/wait', { ms: 3_600_000 });
  expect(await held()).toHaveLength(2);
  // Refusing comes first. The refused draft has left the held list before the same text is posted
  // again, so `find` gets the new post and not the old one.
  for (const show of [0, 1] as const) {
    await ask('POST api/community', DRAFT, writer);
    const { id } = (await held()).find(({ body }) => body === DRAFT.body)!;
    expect((await answer(id, show)).status).toBe(200);
    expect((await feed()).some(post => post.id === id)).toBe(show === 1);
    // After the first answer the post is held no longer, so the same answer again must fail,
    // whether the post was put up or taken off.
    expect((await answer(id, show)).status).not.toBe(200);
  }
  // The newest note stands first: the post with `show` 1 was answered last.
  expect(await notes()).toEqual(['Your post shows now', 'The team did not put up your post']);
});

test('a story for a circle is in nobody else’s feed until it is shown; then it stands under Moments and in its circle', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const path = 'api/admin/circle-held';
  const { held } = (await ask<{ held: HeldStory[] }>(`GET ${path}`, undefined, agent)).body;
  expect(held).toHaveLength(3);
  // Told stories come before posts in this list, so taking the first entry as a post counts on no
  // told story waiting in a new town.
  const [{ id, body }] = held as [HeldStory];
  const shown = async () =>
    (await ask<Feed>(`GET api/community?sec=moments&id=${id}`, undefined, agent)).body.posts.map(
      post => post.body,
    );
  // Even staff who ask for the post by its id get nothing here while it is held.
  expect(await shown()).toEqual([]);
  await ask(`POST ${path}/${id}`, { show: 1 }, agent);
  expect(await shown()).toEqual([body]);
  const { posts } = (await ask<Feed>('GET api/circles/1/posts', undefined, agent)).body;
  expect(posts.map(post => post.id)).toContain(id);

  const guest = await signIn('guest@zandrel.example');
  const story = { ...DRAFT, circle: 1 };
  expect((await ask('POST api/community', story, guest)).body).toEqual({ held: true });
  const seen = async (who: typeof guest) =>
    (await ask<Feed>('GET api/circles/1/posts', undefined, who)).body.posts.some(post => post.held);
  // The writer finds the held story in the circle; staff do not, and read it in the held list
  // instead.
  expect([await seen(guest), await seen(agent)]).toEqual([true, false]);
});

test('sample posts come back with their replies', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const feed = async (query: string) =>
    (await ask<Feed>(`GET api/community?${query}`, undefined, agent)).body.posts;
  const { id } = (await feed('sec=ask')).find(({ demo }) => demo)!;
  // The reply is written before the samples go, so that the last line can prove it comes back with
  // its post.
  await ask(`POST api/posts/${id}/replies`, { body: 'Asante' }, agent);
  const [sample] = await feed(`id=${id}`);
  expect(sample).toMatchObject({ comments: 1 });
  const shown = () => feed(`id=${id}`);
  const { removed } = (await ask<{ removed: number }>('POST api/team/community/samples', {}, agent)).body;
  expect([removed, await shown()]).toEqual([6, []]);
  await ask('POST api/team/community/samples', { seed: 1 }, agent);
  // Compares the whole post, `comments: 1` included: taking samples away may hide them but must
  // not lose what was added.
  expect(await shown()).toEqual([sample]);
});

/**
 * The far year keeps this event ahead whenever the tests run.
 */
const EVENT = { title: 'Maulidi', kind: 'religious', starts: '2999-05-01', ends: '', price: 0 };

// Each refused case changes one field of a valid event, so that field alone explains the 400. For
// example, an end on 2999-04-30 is one day before the start on 2999-05-01.
test.each<[number, object]>([
  [200, EVENT],
  [400, { ...EVENT, title: ' ' }],
  [400, { ...EVENT, starts: '' }],
  [400, { ...EVENT, ends: '2999-04-30' }],
  [400, { ...EVENT, price: 'free' }],
  [400, { ...EVENT, link: 'javascript:alert(1)' }],
  [400, { ...EVENT, photo: '/uploads/kite.webp' }],
])('case %#: an event is answered with %i', async (status, event) => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('field@zandrel.example');
  expect((await ask('POST api/team/events', event, agent)).status).toBe(status);
});

test('a changed event keeps its passes and its place, and a hidden one is gone', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  const list = async () => (await ask<EventRecord[]>('GET api/events')).body;
  // Only an event with tickets can show that a change leaves them alone.
  const festival = (await list()).find(({ tickets }) => tickets)!;
  const { tickets, lat, photo } = festival;
  await ask(`PATCH api/team/events/${festival.id}`, { ...EVENT, title: 'Festival' }, agent);
  // The change named no tickets, place or photo, so these must still be the old ones.
  expect(await list()).toContainEqual(expect.objectContaining({ title: 'Festival', tickets, lat, photo }));
  // What is over comes after what is ahead.
  await ask(`PATCH api/team/events/${festival.id}`, { starts: '2020-05-01', ends: '' }, agent);
  expect((await list()).at(-1)!.id).toBe(festival.id);
  await ask(`PATCH api/team/events/${festival.id}`, { status: 'hidden' }, agent);
  // A hidden event has to be missing in both ways of reading it, the list and its own address.
  expect((await list()).map(({ id }) => id)).not.toContain(festival.id);
  expect((await ask(`GET api/events/${festival.id}`)).status).toBe(404);
});
