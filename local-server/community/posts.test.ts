/*
 * Tests the community routes over requests to a town made anew for each case, so what one case
 * posts is not there for the next. A table checks single requests by their status; the longer
 * tests follow a post from its first hour to its end, the pages of the feed, the sharing of a paid
 * order and a film sent back in parts. Routes under test/ let them pass time and put records in
 * place.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { CommunityPost, Feed, PostReply } from '../../src/community/types';
import type { Uploaded } from '../../src/media/types';
import { townDay } from '../../src/shell/calendar/dates';
import { freshTown } from '../testing/fresh-town';
import { PHOTO } from '../testing/photo';

/**
 * A post that passes as it stands, so a case in the table fails for the one thing it changes. The
 * first long test finds its post by the last word, which an edit therefore has to keep.
 */
const DRAFT = { body: 'Habari za asubuhi', media: [], sec: 'moments', area: 'Shela', tags: [], catch: null };
const CLIP = new URL('../sample/clips/hammock.mp4', import.meta.url);
const FISH = { fish: 'Changu', kg: 4, item_id: 0 };
/**
 * Nobody has uploaded this picture, so a draft that shows it is refused.
 */
const KITE = { kind: 'photo', url: '/uploads/kite.webp' };

/**
 * Builds an upload from raw bytes and text. A number has to become a one-byte array, since a Blob
 * would write a bare 16 as the digits "16".
 */
const form = (field: string, ...bytes: (string | number)[]): FormData => {
  const fields = new FormData();
  const file = bytes.map(part => (typeof part === 'number' ? new Uint8Array([part]) : part));
  fields.append(field, new Blob(file), 'file');
  return fields;
};

// Each row is who asks, the route, the status and the body; an empty name is somebody not signed
// in. Some rows come in pairs, such as a catch that a guest may not post and the captain may. In
// the film that is cut off, the first part is whole with its 16 bytes, but 0, 0, 9, 0 then
// announces 9 × 256 = 2304 bytes for mdat, and only a few follow.
test.each([
  ['', 'GET community', 401, undefined],
  ['', 'POST community', 401, DRAFT],
  ['', 'GET posts/1/replies', 401, undefined],
  ['guest', 'POST community', 400, { ...DRAFT, body: ' ' }],
  ['guest', 'POST community', 400, { ...DRAFT, body: 'x'.repeat(2001) }],
  ['guest', 'POST community', 400, { ...DRAFT, area: 'Nowhere' }],
  ['guest', 'POST community', 404, { ...DRAFT, tags: [7] }],
  ['guest', 'POST community', 400, { ...DRAFT, media: Array(11).fill(KITE) }],
  ['guest', 'POST community', 400, { ...DRAFT, media: [KITE] }],
  ['guest', 'POST community', 403, { ...DRAFT, sec: 'teams' }],
  ['field', 'POST community', 200, { ...DRAFT, sec: 'teams' }],
  ['guest', 'POST community', 403, { ...DRAFT, catch: FISH }],
  ['captain', 'POST community', 200, { ...DRAFT, catch: FISH }],
  ['guest', 'POST community', 403, { ...DRAFT, order_id: 1 }],
  ['', 'GET circles', 401, undefined],
  ['guest', 'GET circles/9/posts', 404, undefined],
  ['guest', 'POST community', 404, { ...DRAFT, circle: 9 }],
  ['guest', 'POST community', 400, { ...DRAFT, poll: { q: 'Where?', opts: ['Here'] } }],
  ['guest', 'POST community', 400, { ...DRAFT, poll: { q: 'Where?', opts: ['a', 'b', 'c', 'd', 'e'] } }],
  ['guest', 'POST posts/7/react', 404, { kind: 'penda' }],
  ['guest', 'POST upload/video', 415, form('video', 'GIF89a, named film.mp4')],
  [
    'guest',
    'POST upload/video',
    415,
    form('video', 0, 0, 0, 16, 'ftypisom', 0, 0, 0, 0, 0, 0, 9, 0, 'mdat, cut off'),
  ],
  ['', 'POST upload/video', 401, form('video', 0, 0, 0, 32, 'ftypisom')],
  ['guest', 'PATCH me/lang', 400, { lang: 'Swahili' }],
  ['guest', 'GET provider/weekly', 404, undefined],
])('case %#: “%s” asks %s and gets %i', async (who, road, status, body) => {
  const { ask, signIn } = freshTown();
  const token = who ? await signIn(`${who}@zandrel.example`) : {};
  const [method, path] = road.split(' ');
  expect(await ask(`${method} api/${path}`, body, token)).toMatchObject({ status });
});

test('a first post shows once the team has read it; its writer edits it for a day and then only deletes it', async () => {
  const { ask, signIn } = freshTown();
  const [writer, guest, agent] = await Promise.all(
    ['newcomer', 'guest', 'agent'].map(name => signIn(`${name}@zandrel.example`)),
  );
  // Finds the post as one person sees it, so the same call shows whom it is hidden from.
  const feed = async (who = guest): Promise<CommunityPost | undefined> =>
    (await ask<Feed>('GET api/community', undefined, who)).body.posts.find(({ body }) =>
      /asubuhi$/.test(body),
    );
  // Moves the town on by so many milliseconds; the test itself does not sit through them.
  const wait = (ms: number) => ask('POST test/wait', { ms });

  const { url } = (await ask<Uploaded>('POST api/upload', form('photo', ...PHOTO), writer)).body;
  const media = [{ kind: 'photo', url }];
  expect((await ask('POST api/community', { ...DRAFT, media }, writer)).body).toEqual({ held: true });
  expect(await feed()).toBeUndefined();
  // The team sees a held post before other members do, but it does not count as the team's own.
  expect(await feed(agent)).toMatchObject({ held: true, mine: false });
  const { id } = (await feed(writer))!;
  // A minute is enough for the hold to run out. The feed then shows the post to the guest, who has
  // not reacted yet.
  await wait(60_000);
  expect(await feed()).toMatchObject({ id, held: false, media, my_reaction: null });

  const react = async (kind: string) => (await ask(`POST api/posts/${id}/react`, { kind }, guest)).body;
  expect(await react('nzuri')).toEqual({ my_reaction: 'nzuri' });
  expect(await react('asante')).toEqual({ my_reaction: 'asante' });
  // The match on reactions would let a leftover "nzuri" pass, as it looks at the named keys only.
  // The sum in cheers proves that the second reaction has replaced the first.
  expect(await feed()).toMatchObject({ reactions: { asante: 1 }, cheers: 1 });
  // Sending the same reaction again takes it back.
  expect(await react('asante')).toEqual({ my_reaction: null });
  const replies = `api/posts/${id}/replies`;
  // A reply of blanks without a picture is refused, while the sticker below is enough by itself.
  expect((await ask(`POST ${replies}`, { body: ' ', photo: '' }, guest)).status).toBe(400);
  await ask(`POST ${replies}`, { sticker: 'dhow' }, guest);
  expect(
    (await ask<{ replies: PostReply[] }>(`GET ${replies}`, undefined, writer)).body.replies,
  ).toMatchObject([{ user: { name: 'Amina Yusuf' }, sticker: 'dhow' }]);

  const edit = async (body: string, kept: object[], who = writer) =>
    (await ask(`PATCH api/posts/${id}`, { body, media: kept }, who)).status;
  // No words, no pictures and no poll leave nothing to show, which contentIn refuses.
  expect(await edit('', [])).toBe(400);
  expect(await edit('Njema', media, guest)).toBe(403);
  // The picture is sent along again because an edit replaces the whole list; contentIn knows it by
  // its url.
  expect(await edit('Njema sana asubuhi', media)).toBe(200);
  expect(await feed()).toMatchObject({ body: 'Njema sana asubuhi', media, comments: 1, editable: true });
  // With the minute from before, the post is now older than a day, so the same edit by its writer
  // is refused. Deleting does not look at the age.
  await wait(24 * 3_600_000);
  expect(await edit('Usiku mwema', media)).toBe(403);
  expect((await ask(`DELETE api/posts/${id}`, undefined, guest)).status).toBe(403);
  expect((await ask(`DELETE api/posts/${id}`, undefined, writer)).status).toBe(200);
  // The replies are reached through the post, so without it their route answers 404 even to the
  // writer.
  expect((await ask(`GET ${replies}`, undefined, writer)).status).toBe(404);
});

test('the feed comes in pages of fifty, each post once, and by section and area', async () => {
  const { base, ask, signIn } = freshTown();
  const token = await signIn('agent@zandrel.example');
  const page = async (query: string) =>
    (await ask<Feed>(`GET api/community?${query}`, undefined, token)).body.posts;
  const pages = [await page('')];
  // Goes on from the last id of a page until a page has fewer than fifty posts.
  while (pages.at(-1)!.length === 50) pages.push(await page(`before=${pages.at(-1)!.at(-1)!.id}`));
  const all = pages.flat();
  const ids = all.map(({ id }) => id);
  // Three pages mean that the sample town has 100 to 149 posts for the team, and the set shows
  // that no post came twice at the edge of a page.
  expect([pages.length, new Set(ids).size]).toEqual([3, ids.length]);
  expect(ids).toEqual(ids.toSorted((one, other) => other - one));
  expect(await page('sec=ask&area=Shela')).toEqual(
    all.filter(({ sec, area }) => sec === 'ask' && area === 'Shela'),
  );
  // Place 70 is on the second page, so this shows that a post can be asked for by id when the
  // first page does not have it.
  expect(await page(`id=${ids[70]}`)).toEqual([all[70]]);

  // The sample town's writers and pictures are all there.
  expect(all.filter(({ user }) => !user.name)).toEqual([]);
  const files = all.flatMap(({ user, media }) => [
    user.avatar,
    ...media.flatMap(({ url, poster }) => [url, poster]),
  ]);
  // A file that cannot be fetched gives its own path instead of true, so a failing test names what
  // is missing. Empty avatars and absent posters are dropped first.
  const found = [...new Set(files)].filter(Boolean).map(async file => (await fetch(base + file)).ok || file);
  expect(new Set(await Promise.all(found))).toEqual(new Set([true]));
});

test('a paid booking can be shared once, by the guest who made it', async () => {
  const { ask, signIn } = freshTown();
  const token = await signIn('guest@zandrel.example');
  const { id: person } = (await ask<{ user: { id: number } }>('GET api/me', undefined, token)).body.user;
  // The title repeats the status, so a wrong order in the result can be told by its name.
  const order = (status: string, more = {}) => ({ person, status, item: { id: 5, title: status }, ...more });
  const tonight = order('paid', { date_for: townDay(), time: '23:59' });
  const orders = [
    order('awaiting_payment'),
    order('completed'),
    order('paid', { date_for: '2999-01-01' }),
    tonight,
  ];
  const deposit = order('paid', { item: { id: 6, title: 'Deposit' } });
  // An order's number is its place in this list: 1 awaits payment, 2 is completed, 3 and 4 are
  // still to come, 5 belongs to somebody else and 6 is an unlisted deposit. That leaves 2 to
  // share.
  await ask('POST test/town', {
    orders: [...orders, order('paid', { person: 1 }), deposit],
    unlisted: [deposit.item],
  });
  const mine = async () => (await ask('GET api/community/mine', undefined, token)).body;
  expect(await mine()).toEqual({ orders: [{ id: 2, item_id: 5, title: 'completed' }] });
  // Once a post carries number 2, ordersToShare no longer offers it.
  await ask('POST api/community', { ...DRAFT, order_id: 2 }, token);
  expect(await mine()).toEqual({ orders: [] });
  const { posts } = (await ask<Feed>('GET api/community', undefined, token)).body;
  expect(posts[0]).toMatchObject({ booked: true, body: DRAFT.body });
});

test('a film is known by its content, and comes back in the parts that a player asks for', async () => {
  const { base, ask, signIn } = freshTown();
  const token = await signIn('guest@zandrel.example');
  const film = new FormData();
  // The blob has neither a type nor a telling name, so only its bytes can show that it is a film.
  film.append('video', new Blob([readFileSync(CLIP)]));
  const { url } = (await ask<Uploaded>('POST api/upload/video', film, token)).body;
  // Both ends of a range count, so 4-11 is eight bytes: those after the four that hold the length
  // of the first part.
  const part = await fetch(base + url, { headers: { Range: 'bytes=4-11' } });
  expect([part.status, part.headers.get('Content-Type'), await part.text()]).toEqual([
    206,
    'video/mp4',
    'ftypisom',
  ]);
});
