/*
 * Asks the local server for what a client would ask, from signing in and roles over repeated and
 * lost writes to photos and the catalogue. Each test starts a fresh town, names method and path in
 * one string, and compares the status or the body; signIn gives the headers that make a request
 * somebody's own. The routes under test/ work on the server itself: they read or replace what the
 * town holds, restart it, drop an answer or show the log.
 */
import { expect, test } from 'vitest';
import type { CodeSent } from '../../src/me/types';
import type { Uploaded } from '../../src/media/types';
import type { ServerItem } from '../../src/places/types';
import type { CatalogueChanges, Me, SignIn } from '../../src/server/types';

import type { FieldReport } from '../../src/staff/reports/types';

import type { Town } from '../store/town';
import { freshTown } from '../testing/fresh-town';
import { PHOTO } from '../testing/photo';

test('a code signs in once, and makes an account for a newcomer', async () => {
  const { ask } = freshTown();
  const email = 'New.Guest@zandrel.example';
  const { body } = await ask<CodeSent>('POST api/auth/email/code', { email });
  // The right code could happen to be 000000, and then the wrong one has to be another.
  const wrong = { email, code: body.dev_code === '000000' ? '111111' : '000000' };
  expect((await ask('POST api/auth/email/verify', wrong)).status).toBe(400);

  // The failed try above must not have used up the code. The role is sent along because this
  // address has no account yet.
  const right = { email, code: body.dev_code, role: 'provider' };
  const signed = await ask<SignIn>('POST api/auth/email/verify', right);
  expect(signed.body).toMatchObject({
    created: true,
    user: { email: email.toLowerCase(), role: 'provider' },
  });
  // The same request that has just worked is refused now: a code is spent by its first use.
  expect((await ask('POST api/auth/email/verify', right)).status).toBe(400);

  const token = { 'X-QZ-Token': signed.body.token };
  expect((await ask<Me>('GET api/me', undefined, token)).body.user.id).toBe(signed.body.user.id);
  // Logging out ends the token on the server, so sending the same header again gives 401.
  await ask('POST api/auth/logout', {}, token);
  expect((await ask('GET api/me', undefined, token)).status).toBe(401);
});

test('five wrong codes spoil the right one', async () => {
  const { ask } = freshTown();
  const email = 'guest@zandrel.example';
  const { body } = await ask<CodeSent>('POST api/auth/email/code', { email });
  for (let tries = 0; tries < 5; tries++) await ask('POST api/auth/email/verify', { email, code: 'guess' });
  // 429 and not 400: the code itself is right, but the five failed tries before it have closed
  // this way in.
  expect((await ask('POST api/auth/email/verify', { email, code: body.dev_code })).status).toBe(429);
});

test('a password account opens with its phone number however it is typed, and with no other password', async () => {
  const { ask } = freshTown();
  const account = { login: '0712 345 678', password: 'jahazi la usiku', name: 'Mwana', agree: true };
  await ask('POST api/auth/register', account);
  // The same number as 0712 345 678: the spaces go, and 254 stands in the place of the leading 0.
  // That is why registering with it further down meets the existing account and gives 409.
  const login = '+254712345678';
  expect((await ask<SignIn>('POST api/auth/login', { ...account, login })).body.user.name).toBe('Mwana');
  expect((await ask('POST api/auth/login', { ...account, password: 'jahazi la mchana' })).status).toBe(403);
  expect((await ask('POST api/auth/register', { ...account, login })).status).toBe(409);
});

// Each row gets a town of its own, so the admin made in the fourth row does not exist in the
// fifth. An admin can make somebody an agent, but not another admin.
test.each([
  ['admin', 'POST api/team/users/role', { phone: '0700000001', role: 'agent' }, 200],
  ['admin', 'POST api/team/users/role', { phone: '0700000001', role: 'admin' }, 400],
  ['admin', 'POST api/team/users/role', { phone: '0700000006', role: 'client' }, 403],
  ['super', 'POST api/team/admins', { phone: '0700000001', admin: true }, 200],
  ['super', 'POST api/team/admins', { phone: '0700000001', admin: false }, 409],
])('%s gives roles up to their own: %s %j', async (who, road, body, status) => {
  const { ask, signIn } = freshTown();
  expect((await ask(road, body, await signIn(`${who}@zandrel.example`))).status).toBe(status);
});

test('a write that arrives again is done once, also after a restart and while the first is at work', async () => {
  const { ask, signIn } = freshTown();
  const token = await signIn('guest@zandrel.example');
  const key = { ...token, 'Idempotency-Key': 'qz-1' };
  const idea = { kind: 'idea', text: 'More shade at the jetty' };
  // Neither request waits for the other, so the second can arrive before the first has its answer.
  // It must get that answer too, and not an error.
  const both = await Promise.all([ask('POST api/feedback', idea, key), ask('POST api/feedback', idea, key)]);
  await ask('POST test/restart');
  const late = await ask('POST api/feedback', idea, key);
  expect([...both, late].map(({ status }) => status)).toEqual([200, 200, 200]);

  const log = (await ask<{ path: string; again: boolean }[]>('GET test/log')).body;
  // All three answers look alike to the sender; only the log shows that the first was carried out
  // and the other two were repeats.
  expect(log.filter(({ path }) => path === 'feedback').map(({ again }) => again)).toEqual([
    false,
    true,
    true,
  ]);
  // A key stands for one write. With another text under it the server must neither give the old
  // answer nor do the new write.
  expect((await ask('POST api/feedback', { ...idea, text: 'Another one' }, key)).status).toBe(422);
});

test('what has a link of its own is made once, also when the server was restarted in between', async () => {
  const { ask } = freshTown();
  const plan = () =>
    ask<{ token: string }>(
      'POST api/plans',
      { title: '', data: { days: [] } },
      { 'Idempotency-Key': 'qz-3' },
    );
  const first = await plan();
  await ask('POST test/restart');
  // The whole answers are compared, token included: a plan made a second time would have shown
  // another token.
  expect(await plan()).toEqual(first);
});

test('a record that cannot be written never stops the others from being saved', async () => {
  const { ask } = freshTown();
  // Put together as text, 60,000 objects inside one another. The test counts on a record that the
  // town can take in but cannot write out again.
  const deep = `${'{"a":'.repeat(60_000)}1${'}'.repeat(60_000)}`;
  await ask('POST test/town', `{"plans":[{"token":"one","data":{}},{"token":"deep","data":${deep}}]}`);
  await ask('POST test/restart');
  // The restart leaves only what was saved, so the plain plan has to be there and the deep one has
  // to be missing.
  expect((await ask('GET api/plans/t/one')).status).toBe(200);
  expect((await ask('GET api/plans/t/deep')).status).toBe(404);
});

test('an answer that got lost is given again', async () => {
  const { ask, signIn } = freshTown();
  const token = { ...(await signIn('guest@zandrel.example')), 'Idempotency-Key': 'qz-2' };
  // The like is carried out and only its answer is dropped. The first request therefore throws,
  // and the second, under the same key, gets the answer that was lost.
  await ask('POST test/fault', { path: 'like', drop: 'after' });
  const like = { k: 'item:7', on: true };
  await expect(ask('POST api/like', like, token)).rejects.toThrow();
  expect((await ask('POST api/like', like, token)).body).toEqual({ likes: 1 });
});

test.each([
  ['me/vendors', { slug: 'two-lanes-banda' }, 'me/vendors/two-lanes-banda'],
  ['me/watch', { item_id: 1060 }, 'me/watch/1060'],
])('what is put on the list %s can be taken off again', async (list, entry, road) => {
  const { ask, signIn } = freshTown();
  const token = await signIn('guest@zandrel.example');
  await ask(`POST api/${list}`, entry, token);
  // Sent twice on purpose, with no key to mark the repeat: the list must still hold the entry
  // once.
  await ask(`POST api/${list}`, entry, token);
  expect((await ask(`GET api/${list}`, undefined, token)).body).toEqual([entry]);
  await ask(`DELETE api/${road}`, undefined, token);
  expect((await ask(`GET api/${list}`, undefined, token)).body).toEqual([]);
});

test('what was answered outlives a restart', async () => {
  const { ask, signIn } = freshTown();
  const token = await signIn('guest@zandrel.example');
  await ask('POST api/follow/two-lanes-banda', {}, token);
  await ask('POST test/restart');
  expect((await ask<Me>('GET api/me', undefined, token)).body.following).toEqual(['two-lanes-banda']);
});

// Text bodies go out as they are, which lets a row send broken JSON. Size is judged before
// content: 1,100,000 characters give 413 even on a DELETE and on a page outside api/, while the
// 4000 nested lists are small enough to be read and are refused with 400.
test.each([
  ['POST api/feedback', 'not json', 400],
  ['POST api/feedback', '[]', 400],
  ['POST api/feedback', 'null', 400],
  ['POST api/feedback', { kind: 'idea', text: 7 }, 400],
  ['POST api/feedback', { kind: 'idea', text: 'x'.repeat(1501) }, 400],
  ['POST api/feedback', 'x'.repeat(1_100_000), 413],
  ['POST api/plans', `{"data":{"days":[${'['.repeat(4000)}${']'.repeat(4000)}]}}`, 400],
  ['DELETE api/presence', 'x'.repeat(1_100_000), 413],
  ['POST login/', 'x'.repeat(1_100_000), 413],
  ['POST api/views', { k: 'item:7' }, 400],
  ['POST api/views', { k: ['__proto__'] }, 400],
  ['POST api/auth/email/code', { email: {} }, 400],
  ['POST api/auth/login', { login: '0700000001', password: '' }, 403],
  ['POST api/upload', { photo: 'x' }, 400],
  ['POST api/yavo', { messages: 1 }, 400],
  ['POST api/yavo', { messages: [null] }, 400],
  ['GET api/me/work/earnings', undefined, 401],
  ['GET api/catalogue/changes?since=soon', undefined, 400],
  ['GET api/nothing', undefined, 404],
])('bad input gets a clear text: %s %.40j', async (road, body, status) => {
  const answer = await freshTown().ask(road, body);
  // The pattern wants two words with a space between them, so a bare code as the error would not
  // pass.
  expect(answer).toMatchObject({ status, body: { error: expect.stringMatching(/\w+ \w+/) } });
});

test('a file of an older version is brought up to date: its reports can be marked done, its phones be called, and its guests keep what they were promised', async () => {
  const { ask, signIn } = freshTown();
  const agent = await signIn('agent@zandrel.example');
  // Records of the town itself serve as the base, so that only the fields with an older form
  // differ from valid ones.
  const { hires, orders } = (await ask<Town>('GET test/town?hires&orders')).body;
  const [why, since] = ['Sunset sail is off', Date.now() + 3_600_000];
  // The older forms: a report without an id, a phone number as it was typed, and an order with
  // asks and broken. They are brought up to date by the restart that follows.
  await ask('POST test/town', {
    reports: [{ kind: 'doors', note: '', from: null, at: 1 }],
    hires: [{ ...hires![0], phone: '0712 345 678' }],
    orders: [{ ...orders[0], asks: since, broken: { why, since } }],
  });
  await ask('POST test/restart');
  const [report] = (await ask<FieldReport[]>('GET api/team/field-reports', undefined, agent)).body;
  // The path needs the id that the report did not have before, so a 200 shows that it was given
  // one.
  expect((await ask(`PATCH api/team/field-reports/${report!.id}`, { status: 'done' }, agent)).status).toBe(
    200,
  );
  expect((await ask<Town>('GET test/town?hires&orders')).body).toMatchObject({
    hires: [{ phone: '254712345678' }],
    orders: [{ where_by: since, losses: [{ why, since }] }],
  });
});

test('a word that every object knows is a name like any other', async () => {
  const { ask, signIn } = freshTown();
  const [guest, admin] = [await signIn('guest@zandrel.example'), await signIn('admin@zandrel.example')];
  // Both words can be read from any function, and constructor from any plain object as well. A
  // lookup that does not ask for own keys would find something there instead of nothing.
  const licence = { trade: 'constructor', licence: 'name' };
  expect((await ask('POST api/licences/help', licence, guest)).status).toBe(200);
  expect((await ask('GET api/admin/licences', undefined, admin)).status).toBe(200);
  expect((await ask('GET api/social?k=__proto__', undefined, guest)).status).toBe(200);
});

test('a photo comes back as it was sent, and only pictures are taken', async () => {
  const { base, ask } = freshTown();
  // The name says jpg and the type says png. The type is what has to come back, with the same
  // number of bytes.
  const picture = new Blob([PHOTO], { type: 'image/png' });
  const form = (photo: Blob) => {
    const fields = new FormData();
    fields.append('photo', photo, 'photo.jpg');
    return fields;
  };
  const { url } = (await ask<Uploaded>('POST api/upload', form(picture))).body;
  const stored = await (await fetch(base + url)).blob();
  expect([stored.type, stored.size]).toEqual(['image/png', picture.size]);
  // One is no photo at all, the other is a real one that stops halfway; both give 415.
  const broken = [new Blob(['<svg onload="alert(1)">']), picture.slice(0, picture.size / 2)];
  for (const photo of broken) expect((await ask('POST api/upload', form(photo))).status).toBe(415);
});

test('the catalogue tells what changed since a mark', async () => {
  const { ask, signIn } = freshTown();
  const token = await signIn('agent@zandrel.example');
  const all = (await ask<ServerItem[]>('GET api/items?limit=500')).body;
  expect(all.filter(({ ref }) => ref)).toHaveLength(28);
  const [first, second] = all as [ServerItem, ServerItem, ...ServerItem[]];

  const since = async (mark: string, more = '') =>
    (await ask<CatalogueChanges>(`GET api/catalogue/changes?since=${encodeURIComponent(mark)}${more}`)).body;
  // Nothing has changed since this moment, so no items come. The ids of all that is live come only
  // because live=1 asks for them; the later call goes without it and gets none.
  const start = await since(new Date(Date.now()).toISOString(), '&live=1');
  expect([start.items, start.live_ids?.length]).toEqual([[], all.length]);

  await ask(`POST api/team/items/${first.id}/status`, { status: 'hidden' }, token);
  // This one is in the catalogue already, yet writing its status again counts as a change, so it
  // is sent anew. The hidden one is told by its id alone, under gone.
  await ask(`POST api/team/items/${second.id}/status`, { status: 'live' }, token);
  const next = await since(start.at);
  expect([next.items.map(({ id }) => id), next.gone]).toEqual([[second.id], [first.id]]);
  expect(next.live_ids).toBeUndefined();
});

test('listings leave the catalogue and return with their business, also for a phone that knew an earlier server', async () => {
  const { ask } = freshTown();
  const since = async (mark: string) =>
    (await ask<CatalogueChanges>(`GET api/catalogue/changes?since=${encodeURIComponent(mark)}`)).body;
  const { at } = await since(new Date(Date.now()).toISOString());
  const { businesses, items } = (await ask<Town>('GET test/town?businesses&items')).body;
  const { id } = businesses.find(one => items.some(item => item.business === one.id))!;
  // Listings that are not live were never in the catalogue, so they can neither leave it nor come
  // back.
  const own = items
    .filter(({ business, status }) => business === id && status === 'live')
    .map(item => item.id);
  // Only the business gets another status and its listings stay as they are. Whatever the
  // catalogue tells must therefore follow from the business.
  const set = (status: string) =>
    ask('POST test/town', { businesses: businesses.map(one => (one.id === id ? { ...one, status } : one)) });

  await set('hidden');
  const left = await since(at);
  // No order is promised, so both sides are sorted. This sorts own itself, and the comparison
  // after the return relies on that.
  expect(left.gone.sort()).toEqual(own.sort());
  await set('live');
  const back = await since(left.at);
  expect([back.items.map(item => item.id).sort(), back.gone]).toEqual([own, []]);

  await set('hidden');
  await ask('POST test/restart');
  // The mark is from before the restart. This time the live ids come without being asked for, so a
  // phone can drop whatever is not among them.
  const { live_ids } = await since(back.at);
  expect(live_ids!.filter(one => own.includes(one))).toEqual([]);
});

test('a hostile town has its text in a name, an area and every refusal', async () => {
  const { ask, signIn } = freshTown('hostile');
  // Quotes and a tag in one text: it would break out of an attribute as well as out of plain text
  // wherever a page puts it in unescaped.
  const text = `"><img src=x onerror=alert(1)>'`;
  const token = await signIn('guest@zandrel.example');
  expect((await ask<Me>('GET api/me', undefined, token)).body.user.name).toBe(text);
  expect((await ask<{ pilot: string[] }>('GET api/health')).body.pilot).toContain(text);
  expect((await ask('GET api/me')).body.error).toContain(text);
});
