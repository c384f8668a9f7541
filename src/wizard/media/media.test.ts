/*
 * Follows photos and captions from the phone to the server through lost signals, sign-outs,
 * refusals and second tabs. Each test gets an empty page and a fresh town, which can drop, delay
 * or refuse requests and tells afterwards what it received. Most of the tests choose photos with
 * sendLater, wait until the draft's line is empty, and then compare the server's list or the keys
 * left in localStorage. An empty line means only that the uploads are over, so qzwSaved is awaited
 * before the server's list is counted.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { freshTown } from '../../../test/town';
import { v310Put } from '../../server/copies/kept-values';
import { online } from '../../server/link/offline-banner';
import { api } from '../../server/requests/api';
import { notTaken } from '../../server/requests/outbox';
import { SV } from '../../server/state';
import { html } from '../../shell/markup';
import { draw } from '../../shell/page';
import { sendLeftBehind } from '../left-behind';
import { keepDraft, qzwSaved, saveHeld } from '../queue';
import { setSession, type WizardSession } from '../state';
import type { ListingDraft } from '../types';
import { moved, type PhotoMove } from './adding';
import { captions, qzwCapType, sendCaptions } from './captions';
import { preview } from './previews';
import { keptMedia, qzwLeaveOut, sendKept, sendLater } from './sending';
import { qzwPhotoTips } from './tips';
import { photoUp } from './uploads';
import { lineOf } from './waiting';

let town: ReturnType<typeof freshTown>;
beforeEach(async () => {
  draw(document.body, html`<div id="frame"></div>`);
  town = freshTown();
  // Only the token is set here. Tests that change persons set SV.user too, and put it back to null
  // at their end, or the next test would begin with that person.
  SV.token = (await town.as('captain@zandrel.example')).token;
});

const begin = async (): Promise<ListingDraft> =>
  keepDraft(await api<ListingDraft>('POST', 'wiz/items', { kind: 'boats.sunset' }));
/**
 * Asks the server anew, since draft.photos is only the phone's own copy.
 */
const onServer = async ({ id }: ListingDraft): Promise<string[]> =>
  (await api<ListingDraft>('GET', `wiz/items/${id}`)).photos;

async function photo(name: string): Promise<{ name: string; file: File }> {
  // A really encoded picture of 40 × 30, so that whatever decodes it on the way finds something to
  // draw.
  const blob = await new OffscreenCanvas(40, 30)
    .getContext('2d')!
    .canvas.convertToBlob({ type: 'image/jpeg' });
  // The outer name is the one that refusals quote, as in "a.jpg: Photos must be JPEG".
  return { name, file: new File([blob], name) };
}

test('photos reach the draft for which they were chosen, one after the other, through a lost signal', async () => {
  const [sail, trip] = [await begin(), await begin()];
  await town.fail({ path: 'upload', drop: 'before', times: 1 });
  await sendLater(sail, await photo('a.jpg'), await photo('b.jpg'));
  await vi.waitFor(async () => expect(await town.hasHeard('upload')).toBe(true));
  // The lost upload has taken nothing off the phone: the keys of the draft's photos are still
  // listed.
  expect(JSON.parse(localStorage.getItem(`qzw-media-${sail.id}`)!)).not.toHaveLength(0);
  await sendLater(trip, await photo('c.jpg'));
  // Each draft has its own line, so c.jpg arrives without waiting for the two photos of the other
  // draft.
  await vi.waitFor(() => expect(lineOf(trip).list).toHaveLength(0));
  dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(lineOf(sail).list).toHaveLength(0));
  for (const draft of [sail, trip]) expect(await qzwSaved(draft)).toBe(true);
  expect([await onServer(sail), await onServer(trip)].map(all => all.length)).toEqual([2, 1]);
});

test('a photo that another tab is sending goes out once, and what that one has chosen since stays on the phone', async () => {
  const here = await begin();
  await town.late(
    'upload',
    async () => sendLater(here, await photo('a.jpg')),
    async () => {
      // The copy has the same id, and with it the same kept keys and the same lock. So sendKept
      // finds a.jpg on the phone and then waits for the lock, as a second tab would.
      const there = { ...here };
      await vi.waitFor(() => expect(keptMedia()).toEqual([here.id]));
      await sendKept(there);
      expect(lineOf(there).list).toHaveLength(1);
      // Adds a key that the first line has never seen. Once a.jpg has left, forgetKeys may take
      // away only that photo's key; writing back an empty list would lose the other one.
      localStorage.setItem(
        `qzw-media-${here.id}`,
        JSON.stringify([lineOf(here).list[0]!.key, 'chosen since']),
      );
    },
  );
  await vi.waitFor(() => expect(lineOf(here).list).toHaveLength(0));
  await qzwSaved(here);
  // When the copy gets the lock, the kept photo is gone from the phone, so it drops its entry
  // instead of uploading again.
  expect((await town.received()).filter(({ path }) => path === 'upload')).toHaveLength(1);
  expect(keptMedia()).toEqual([here.id]);
});

test('each photo shows as soon as it was chosen, though none can leave', async () => {
  const draft = await begin();
  // Without a number of times this goes on until town.mend().
  await town.fail({ path: 'upload', drop: 'before' });
  const photos = [await photo('a.jpg'), await photo('b.jpg')];
  await sendLater(draft, ...photos);
  // Previews hang on the very objects that were given to sendLater. The second has one too,
  // although its turn to be sent has not come.
  await vi.waitFor(() => expect(photos.map(preview)).toEqual([expect.any(String), expect.any(String)]));
  await town.mend();
  online();
  await vi.waitFor(() => expect(lineOf(draft).list).toHaveLength(0));
  expect(await qzwSaved(draft)).toBe(true);
});

test('photos whose captain signs out while they are on their way go on once that one is back', async () => {
  const [captain, guest] = [await town.as('captain@zandrel.example'), await town.as('guest@zandrel.example')];
  const enter = ({ token, user }: typeof guest) => Object.assign(SV, { token, user });
  enter(captain);
  const draft = await begin();
  const photos = [await photo('a.jpg'), await photo('b.jpg')];
  // The guest enters while the first photo is under way. That one still arrives; the second is
  // stopped by stillHere before its upload, which leaves one in the line.
  await town.late(
    'upload',
    () => sendLater(draft, ...photos),
    () => enter(guest),
  );
  // What waits for the captain is asked for by nobody else, nor given up.
  await sendLeftBehind();
  expect(lineOf(draft).list).toHaveLength(1);
  // Reading is left out: only what changes something may not go out under the guest's name.
  const sent = (await town.received()).filter(({ method }) => method !== 'GET');
  expect(sent.map(({ user }) => user)).not.toContain(guest.user.id);
  enter(captain);
  online();
  await vi.waitFor(() => expect(lineOf(draft).list).toHaveLength(0));
  expect([await qzwSaved(draft), (await onServer(draft)).length]).toEqual([true, 2]);
  SV.user = null;
});

test('what goes out just when a sign-in ends is neither nobody’s nor somebody else’s', async () => {
  const [captain, guest] = [await town.as('captain@zandrel.example'), await town.as('guest@zandrel.example')];
  const enter = ({ token, user }: typeof guest) => Object.assign(SV, { token, user });
  enter(captain);
  const draft = await begin();
  const photos = [await photo('a.jpg'), await photo('b.jpg')];
  const paths = await Promise.all(photos.map(({ file }) => photoUp(file, () => {})));
  // Written straight into the captain's own store, so that sendCaptions finds captions waiting
  // without anybody typing.
  localStorage.setItem(
    `qz-plan:${captain.user.id}:qzw-captions`,
    JSON.stringify(Object.fromEntries(paths.map(path => [path, 'Dhow']))),
  );
  await town.late('media/caps', sendCaptions, () => enter(guest));
  expect((await town.received()).filter(one => one.user === guest.user.id)).toEqual([]);
  enter(captain);
  // The server forgets all sessions while the phone still holds its token. The upload that follows
  // meets this, and the token is emptied.
  await town.set({ sessions: [] });
  await sendLater(draft, photos[0]!);
  await vi.waitFor(() => expect(SV.token).toBe(''));
  // Signs in anew, because the earlier token belongs to a session that has ended.
  enter(await town.as('captain@zandrel.example'));
  online();
  await sendCaptions();
  // An array in a template is joined with commas, so this asks for both photos at once.
  expect(Object.keys(await api('GET', `media/caps?u=${paths}`))).toEqual(paths);
  await vi.waitFor(async () => expect(await onServer(draft)).toHaveLength(1));
  SV.user = null;
});

test('photos that the last version of the app has kept go out for their captain, after a guest was there', async () => {
  const [captain, guest] = [await town.as('captain@zandrel.example'), await town.as('guest@zandrel.example')];
  const enter = ({ token, user }: typeof guest) => Object.assign(SV, { token, user });
  enter(captain);
  // Each town counts its listings anew: this one was not open before.
  let id = 0;
  // Only the id of the third listing is kept; no draft object from this page takes part in what
  // follows.
  for (const kind of ['boats.sunset', 'boats.fishing', 'boats.sunset'])
    ({ id } = await api<ListingDraft>('POST', 'wiz/items', { kind }));
  await v310Put('qzw-media-old', await photo('a.jpg'));
  // This key names no person, unlike the captions of the test before, which lie under the
  // captain's id.
  localStorage.setItem(`qzw-media-${id}`, JSON.stringify(['qzw-media-old']));
  // The guest comes first: that visit must neither use up the photo nor keep it from going out for
  // the captain.
  for (const one of [guest, captain]) {
    enter(one);
    await sendLeftBehind();
  }
  await vi.waitFor(async () => expect(await onServer({ id } as ListingDraft)).toHaveLength(1));
  SV.user = null;
});

test('a photo that the server refuses holds up its draft until it is taken away, and the others arrive', async () => {
  const draft = await begin();
  await town.fail({ path: 'upload', status: 415, error: 'Photos must be JPEG', times: 1 });
  await sendLater(draft, await photo('a.jpg'), await photo('b.jpg'));
  // The line empties for a refused photo too, as that one moves over to the refused ones.
  await vi.waitFor(() => expect(lineOf(draft).list).toHaveLength(0));
  expect(lineOf(draft).warnings.map(String)).toContain('a.jpg: Photos must be JPEG');
  expect(draft.photos).toHaveLength(1);
  // A refused photo is kept on the phone again after it has left the line, so the draft is still
  // listed and its changes stay held.
  expect([await saveHeld(draft), keptMedia()]).toEqual([false, [draft.id]]);
  // qzwLeaveOut takes its draft from the open session, so there has to be one for the moment of
  // the call.
  setSession({ it: draft } as WizardSession);
  qzwLeaveOut(0);
  setSession(null);
  expect([await saveHeld(draft), keptMedia()]).toEqual([true, []]);
});

test('what was typed under a photo without signal goes out later', async () => {
  const photos = [await photoUp((await photo('a.jpg')).file, () => {})];
  draw(
    document.body,
    html`<div id="frame"></div><div id="qzwCaps">${captions({ ...(await begin()), photos })}</div>`,
  );
  const field = document.querySelector<HTMLInputElement>('#qzwCaps input')!;
  await town.fail({ path: 'media/caps', method: 'PUT', drop: 'before', times: 1 });
  field.value = 'Dhow under sail';
  // Setting a value by script fires no input event, so the handler is called by hand.
  qzwCapType(field);
  // Waits longer than the usual second of vi.waitFor.
  await vi.waitFor(() => expect(field).toHaveClass('lost'), 10_000);
  await town.mend();
  await sendCaptions();
  expect(field).toHaveClass('kept');
  const path = field.dataset.photo!;
  expect(await api('GET', `media/caps?u=${path}`)).toEqual({ [path]: 'Dhow under sail' });
  // What is refused later can still be copied.
  await town.fail({ path: 'media/caps', method: 'PUT', status: 400, error: 'Too late', times: 1 });
  localStorage.setItem('qzw-captions', JSON.stringify({ [path]: 'Dhow at dusk' }));
  await sendCaptions();
  expect(notTaken()).toContainEqual(
    expect.objectContaining({ d: { text: 'Dhow at dusk' }, why: 'Too late' }),
  );
  expect(field.parentElement).toHaveTextContent('Too late');
});

test('a photo that this phone cannot draw does not hold up those after it', async () => {
  await begin();
  vi.spyOn(window, 'createImageBitmap').mockRejectedValue(new DOMException('not a picture'));
  // A path must come back although no bitmap can be made, and the callback that tells of waiting
  // fails the test if it is called.
  expect(await photoUp((await photo('a.jpg')).file, () => expect.unreachable())).toContain('/');
  vi.restoreAllMocks();
});

// The number is the photo's place, counted from 0. In "abcd", 3 with cover brings d to the front,
// and 1 with left swaps b and a.
test.each<[number, PhotoMove, string]>([
  [3, 'cover', 'dabc'],
  [1, 'left', 'bacd'],
  [1, 'right', 'acbd'],
  [0, 'del', 'bcd'],
])('photo %i: %s', (at, move, expected) => {
  expect(moved([...'abcd'], at, move).join('')).toBe(expected);
});

/**
 * Taller than wide, and dark enough for the tip about the cover. In the second case a and b both
 * have these measures, hence "2 photos are upright"; in the last, a single upright photo that is
 * not the cover brings no tip.
 */
const upright = { w: 900, h: 1200, lum: 60 };
test.each([
  ['boats', 2, {}, ['Add 3 more', 'Show the boat from the jetty']],
  [
    'stay',
    2,
    { a: upright, b: upright },
    ['Your cover looks dark', '2 photos are upright', 'Add 3 more', 'Show the best room'],
  ],
  ['services', 5, { b: upright }, []],
])('tips for the photos of %s', (section, count, measured, expected) => {
  const tips = qzwPhotoTips(section, [...'abcdefgh'].slice(0, count), measured).map(String);
  // Each tip is cut to the length of the beginning expected for it. A tip too many has no such
  // length, stays whole and makes the lists differ.
  expect(tips.map((tip, at) => tip.slice(0, expected[at]?.length))).toEqual(expected);
});
