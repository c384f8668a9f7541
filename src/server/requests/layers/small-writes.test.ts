/*
 * Runs the server client against a test town whose faults are switched on and off, and compares
 * what the town received with what still waits in the outbox. The usual path is to drop the
 * connection, write through api, mend the town and call v310Flush. Some tests put entries into the
 * outbox directly with save, or open further pages in iframes that share the stored outbox. In the
 * received list, again marks a request that the town knows as a repeat, so counting those without
 * it shows how often a write took effect.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { freshTown } from '../../../../test/town';
import { clock } from '../../../shell/clock';
import { html } from '../../../shell/markup';
import { draw } from '../../../shell/page';
import { k26UndoGo } from '../../../shell/parts/undo-bar';
import { toast } from '../../../shell/toast';
import { forgetPerson, signedIn } from '../../account/account';
import { NOBODY, sessionEnds } from '../../account/person';
import { installServer } from '../../install';
import { api, type Method } from '../api';
import { ntDrop } from '../not-taken';
import { outbox, save, sendable } from '../outbox';
import { v310Flush } from '../resend';

installServer();
beforeEach(() => draw(document.body, html`<div id="frame"></div>`));

interface App {
  api: typeof api;
  flush: typeof v310Flush;
}

/** The app's server client on a page of its own, which can be closed in the middle of things. */
async function openPage(): Promise<App & { close(): void }> {
  // An iframe has a window and module instances of its own, so what a page holds in memory ends
  // with it, while the outbox stays readable from here.
  const frame = document.createElement('iframe');
  frame.src = '/api/health';
  // Listens before the iframe is added, so that the load event cannot be missed.
  const loaded = new Promise(done => frame.addEventListener('load', done, { once: true }));
  document.body.append(frame);
  await loaded;
  const page = frame.contentWindow as Window & { ready?(app: App): void };
  const ready = new Promise<App>(done => {
    // Has to be there before the script below is added, which calls it as its last step.
    page.ready = done;
  });
  const script = page.document.createElement('script');
  script.type = 'module';
  script.textContent = `
    import { installServer } from '/src/server/install.ts';
    import { api } from '/src/server/requests/api.ts';
    import { v310Flush as flush } from '/src/server/requests/resend.ts';
    installServer();
    window.ready({ api, flush });`;
  page.document.body.append(script);
  return { ...(await ready), close: () => frame.remove() };
}

const note = (text: string | number) => ['POST', 'feedback', { kind: 'idea', text: `${text}` }] as const;
const texts = (received: { body?: string }[]) => received.map(({ body }) => JSON.parse(body!).text);
const paths = (entries: { p: string }[]) => entries.map(({ p }) => p);

test('writes made without signal arrive in order and once, whatever closes, restarts or joins meanwhile', async () => {
  const town = freshTown();
  await town.fail({ drop: 'before' });
  const first = await openPage();
  // Each write is awaited before the next, so the saved order is 0 to 9.
  for (let i = 0; i < 10; i++) expect(await first.api(...note(i))).toEqual({ queued: true });
  first.close();

  await town.mend();
  // Slows the answers, so that the restart below falls into the middle of the sending.
  await town.fail({ delay: 60 });
  const [second, third] = await Promise.all([openPage(), openPage()]);
  second.flush();
  third.flush();
  await vi.waitFor(async () => expect((await town.received()).length).toBeGreaterThan(3));
  await town.restart();
  // Numbers 10 and 11 are written by two different pages while older ones may still wait, and must
  // line up behind them.
  await third.api(...note(10));
  await second.api(...note(11));
  second.close();
  await vi.waitFor(() => expect(outbox()).toEqual([]), 8000);

  const received = await town.received();
  const done = received.filter(({ again }) => !again);
  // Ten writes from the first page and one from each of the others make 12 texts, "0" to "11", in
  // that order and without gaps.
  expect(texts(done)).toEqual(Array.from({ length: 12 }, (_, i) => `${i}`));
  // Only the one that was under way when its page closed may go out again.
  expect(received.length - done.length).toBeLessThan(2);
  third.close();
});

test('a write whose page ended before any answer came goes out with the next one, and counts once', async () => {
  const town = freshTown();
  await town.fail({ path: 'feedback', times: 1, held: true });
  const first = await openPage();
  // Not awaited, since this page is closed before an answer can come.
  void first.api(...note('on a hanging line'));
  await vi.waitFor(async () => expect(await town.hasHeard('feedback')).toBe(true));
  first.close();
  await v310Flush();
  await town.mend();
  await vi.waitFor(async () => expect(await town.received()).toHaveLength(2));
  // Both requests reached the town, but the second carried the key of the first and was known as a
  // repeat.
  expect((await town.received()).filter(({ again }) => !again)).toHaveLength(1);
  expect(outbox()).toEqual([]);
});

test.each([
  { status: 400, tried: ['feedback', 'views', 'feedback'], left: [] },
  { status: 500, tried: ['feedback', 'views'], left: ['feedback', 'feedback'] },
  { status: 503, tried: ['feedback'], left: ['feedback', 'views', 'feedback'] },
  { status: 429, tried: ['feedback'], left: ['feedback', 'views', 'feedback'] },
])('a saved write that is answered $status', async ({ status, tried, left }) => {
  // Three writes wait: feedback, views, feedback. A 400 settles the first, and the other two go
  // out. A 500 holds back its own path, so views is tried but the second feedback is not. A 503 or
  // 429 ends the round after one request, and all three stay.
  const town = freshTown();
  await town.fail({ drop: 'before' });
  await api(...note('first'));
  await api('POST', 'views', { k: ['item:1'] });
  await api(...note('second'));
  // A round without signal must leave all three in place and in order.
  await v310Flush();
  await town.mend();
  await town.fail({ path: 'feedback', status, times: 1 });
  await v310Flush();
  expect((await town.received()).map(({ path }) => path)).toEqual(tried);
  // A refused write may stay in the outbox to be read, but is no longer sendable, which is why the
  // row for 400 expects nothing left.
  expect(paths(outbox().filter(sendable))).toEqual(left);
});

test('when more writes wait than the phone keeps, the oldest go and the person is told once', async () => {
  const town = freshTown();
  draw(document.body, html`<p id="toast"></p>`);
  const said = (): string => document.getElementById('toast')!.textContent;
  await town.fail({ drop: 'before' });
  // The stamps run from start + 1 to start + 200, all in the past, so old-1 is the oldest and the
  // writes made below are the newest.
  const start = Date.now() - 1000;
  for (let i = 1; i <= 200; i++)
    save({ m: 'POST', p: 'feedback', key: `old-${i}`, at: start + i, who: NOBODY, h: {} });
  await api(...note('one more'));
  expect(said()).toContain('Only the last 200 changes');
  // The new write is number 201, so old-1 goes and old-2 comes first.
  expect([outbox().length, outbox()[0]!.key]).toEqual([200, 'old-2']);
  // Overwrites the notice, so that a second one would show. The next write pushes out old-2, and
  // the text has to stay. That it was told is remembered for the whole page, so no earlier test
  // here may lose a write this way.
  toast(html`Something else`);
  await api(...note('and another'));
  expect([said(), outbox()[0]!.key]).toEqual(['Something else', 'old-3']);
});

test('only what somebody has tapped for is spoken of', async () => {
  const town = freshTown();
  draw(document.body, html`<p id="toast"></p>`);
  const said = (): string => document.getElementById('toast')!.textContent;
  await town.fail({ drop: 'before' });
  await api('POST', 'views', { k: ['item:1'] });
  // Counting views is nothing the person asked for, so it is saved without a word.
  expect([paths(outbox()), said()]).toEqual([['views'], '']);
  await api(...note('hello'));
  expect(said()).toContain('Saved on your phone');
  await town.mend();
  await v310Flush();
  // Two writes went out, views and feedback, but only the feedback is counted.
  expect(said()).toBe('Sent 1 saved change');
});

test.each([
  ['', () => {}],
  [' though the server had ended their sign-in', sessionEnds],
])('a saved write waits for the person who made it%s', async (_, before) => {
  const town = freshTown();
  const [guest, captain] = [await town.as('guest@zandrel.example'), await town.as('captain@zandrel.example')];
  signedIn(guest);
  // In the second row the session ends before the like is made, yet the like must still be kept
  // under the guest's name.
  before();
  await town.fail({ drop: 'before' });
  await api('POST', 'like', { k: 'item:1', on: true });
  await town.mend();
  forgetPerson();
  signedIn(captain);
  await v310Flush();
  // The captain is signed in now, so the guest's like must stay where it is.
  expect(paths(outbox())).toEqual(['like']);
  signedIn(guest);
  await v310Flush();
  const likes = (await town.received()).filter(({ path }) => path === 'like');
  // One like arrived, under the guest's id: it was neither sent as the captain's nor sent twice.
  expect(likes.map(({ user }) => user)).toEqual([guest.user.id]);
});

test('a sign-in that is over holds back nothing of the next person', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  const h = { 'X-QZ-Token': 'ended' };
  // The entry brings its own ended token, so the 401 it gets says nothing about the guest's
  // sign-in and must not stop the feedback behind it.
  save({ m: 'POST', p: 'auth/logout', d: {}, key: 'end', at: Date.now(), who: NOBODY, h });
  await town.fail({ path: 'auth/logout', status: 401 });
  await town.fail({ path: 'feedback', drop: 'before', times: 1 });
  await api(...note('hello'));
  await v310Flush();
  expect(paths(outbox())).toEqual([]);
});

test('what nobody made does not go out for whoever is signed in: what needs them is told', async () => {
  const town = freshTown();
  const entry = { m: 'POST', at: Date.now(), who: NOBODY, h: {} } as const;
  save({ ...entry, p: 'feedback', d: note('The step is loose')[2], key: 'first' });
  // One millisecond later than the first, so that the order of sending is certain.
  save({ ...entry, p: 'chats/1', d: { body: 'We come at nine' }, key: 'second', at: entry.at + 1 });
  signedIn(await town.as('guest@zandrel.example'));
  await v310Flush();
  expect(await town.received()).toMatchObject([{ status: 200 }, { status: 401 }]);
  // Although the guest is signed in by now, both go out without a user, as they were written.
  expect((await town.received()).map(({ user }) => user)).toEqual([undefined, undefined]);
  // Feedback needs no sign-in and is done. The chat message was refused, so it is kept with its
  // words and the reason.
  expect(outbox()).toMatchObject([{ d: { body: 'We come at nine' }, why: 'Sign in first' }]);
});

test.each<[Method, string]>([
  ['GET', 'orders'],
  ['POST', 'feedback'],
  ['POST', 'orders'],
])('a refused %s %s is sent once and says why', async (method, path) => {
  const town = freshTown();
  await town.fail({ path, status: 500, error: 'The pot has boiled over' });
  // Only a missing network leads to a second try or to the outbox. A 500 is an answer and goes
  // straight to the caller, even for feedback, which could have waited.
  await expect(api(method, path, method === 'GET' ? undefined : {})).rejects.toThrow(
    'The pot has boiled over',
  );
  expect(await town.received()).toHaveLength(1);
  expect(outbox()).toEqual([]);
});

test('a later write to the same path waits for the one before it', async () => {
  const town = freshTown();
  await town.fail({ delay: 300, times: 1 });
  // Both start at once, and the first is held up for 300 ms. The second has to wait for it, or the
  // two would be under way together.
  await Promise.all([api(...note('slow')), api(...note('quick'))]);
  expect(texts(await town.received())).toEqual(['slow', 'quick']);
});

// Each item of sent is one turn, and an inner list is a turn of several writes at once. The
// request whose answer is lost does not show in the received list: zone 1, lost and sent again,
// leaves one repeat and so 0 new ones, while on (lost), off, on leaves off and the last on, so 2.
test.each<[what: string, lost: number, sent: (object | object[])[], anew: number]>([
  ['the same again after a lost answer is the same', 1, [{ zone: 1 }, { zone: 1 }], 0],
  ['something else is another', 1, [{ zone: 1 }, { zone: 2 }], 1],
  ['two at once are two', 0, [[{ zone: 1 }, { zone: 1 }]], 2],
  ['on, off, on are three', 1, [{ on: true }, { on: false }, { on: true }], 2],
])('plain writes: %s', async (_, lost, sent, anew) => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  if (lost) await town.fail({ path: 'me/export-link', drop: 'after', times: lost });
  for (const turn of sent)
    await Promise.all([turn].flat().map(body => api('POST', 'me/export-link', body).catch(() => {})));
  const came = (await town.received()).filter(({ path }) => path === 'me/export-link');
  expect(came.filter(({ again }) => !again)).toHaveLength(anew);
});

test('what has changed another thing of the same kind leaves the key of this one', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  await town.fail({ path: 'me/watch/1', drop: 'after', times: 1 });
  // The first delete loses its answer. Success for item 2 must not end the wish for item 1, so the
  // third request still carries the first key.
  for (const id of [1, 2, 1]) await api('DELETE', `me/watch/${id}`).catch(() => {});
  expect((await town.received()).at(-1)).toMatchObject({ path: 'me/watch/1', again: true });
});

test('the same file again after a lost answer is the same, also if its first picture is made only then; another one is not', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  const send = (picture: string, poster?: Blob) => {
    const form = new FormData();
    form.append('photo', new Blob([picture]), 'photo.jpg');
    // A poster is added only on the later tries, and must not make the same photo count as another
    // wish.
    if (poster) form.append('poster', poster);
    return api('POST', 'me/export-link', form);
  };
  await town.fail({ path: 'me/export-link', drop: 'after', times: 1 });
  await expect(send('a dhow')).rejects.toThrow('it counts only once');
  for (const picture of ['a dhow', 'a gull']) await send(picture, new Blob(['its mast']));
  const came = (await town.received()).filter(({ path }) => path === 'me/export-link');
  // The second "a dhow" is known as a repeat despite its new poster; "a gull" is a new wish.
  expect(came.map(({ again }) => again)).toEqual([true, false]);
});

test('a message that was written in 2020 goes out once the clock is right', async () => {
  const town = freshTown();
  await town.fail({ drop: 'before' });
  const real = clock.now;
  // Goes back 6 × 365 days, so that with the clock put right the saved write looks about six years
  // old. Its age alone must not get it thrown away.
  clock.now = () => real() - 6 * 365 * 86_400_000;
  await api(...note('Is the roof free?'));
  clock.now = real;
  await town.mend();
  await v310Flush();
  expect((await town.received()).at(-1)).toMatchObject({ path: 'feedback', status: 200 });
  expect(outbox()).toEqual([]);
});

test.each([
  note('Moonrise at nine?'),
  ['POST', 'report', { kind: 'environment', reason: 'Moonrise at nine?' }] as const,
])('what is refused later keeps its words, until their person has read why: %s %s', async (...written) => {
  const town = freshTown();
  draw(
    document.body,
    html`<div id="frame"><p id="toast"></p><div id="sheet2" class="sheet"><div id="sheet2Inner"></div></div></div>`,
  );
  await town.fail({ drop: 'before' });
  await api(...written);
  await api(...note('hello'));
  await v310Flush();
  await town.mend();
  // Refuses one request. In the feedback row both writes share the path, so it is the older one
  // that is refused and "hello" that gets through.
  await town.fail({ path: written[1], status: 400, error: 'Closed today', times: 1 });
  await v310Flush();
  expect(document.getElementById('toast')!.textContent).toBe('Sent 1 saved change');
  await vi.waitFor(() =>
    expect(document.querySelector('#k26un')).toHaveTextContent('1 saved change was not taken'),
  );
  k26UndoGo();
  const sheet = document.querySelector('#sheet2')!;
  expect(sheet).toHaveTextContent(/Moonrise at nine\?\s*Closed today/);
  // Once the last refused write is dropped, nothing is left to read and the sheet closes too.
  ntDrop(outbox()[0]!.key);
  expect([outbox(), sheet.classList.contains('on')]).toEqual([[], false]);
});
