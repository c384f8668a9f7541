/*
 * Sends stickers, words and a photo as replies and checks that each arrives once, even when taps
 * repeat or answers get lost. openReplies opens the sheet and notes how many replies there were.
 * Each test then compares three things with that number: the rows in the sheet, the count on the
 * post's button and the server's own list.
 */
import { expect, test, vi } from 'vitest';
import { member, openCommunity } from '../../../test/community';
import { press } from '../../../test/frame';
import { $ } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { go } from '../../shell/views/views';
import type { PostReply, Replies } from '../types';

openCommunity();

const field = (): HTMLInputElement => $<HTMLInputElement>('k30rt')!;
const shown = (): number => document.querySelectorAll('.k30r').length;
const button = (): HTMLElement => document.querySelector('.k30p [aria-label="Replies"]')!;

/** The replies to the newest post, which has some. */
async function openReplies() {
  closeSheet();
  go('ramani');
  const { town, who } = await member();
  go('jamii');
  // Repeated until the feed has drawn a post with the button; before that the click throws and is
  // tried again.
  await vi.waitFor(() => button().click());
  // The button carries the number of replies, so it also tells how many rows the sheet must show.
  const before = Number(button().textContent);
  await vi.waitFor(() => expect(shown()).toBe(before));
  const path = `posts/${document.querySelector<HTMLElement>('.k30p')!.dataset.id}/replies`;
  // New replies stand at the end of the server's list, so cutting off the first `before` leaves
  // just those that the test sent.
  const added = async (): Promise<PostReply[]> =>
    ((await who.ask('GET', path)) as Replies).replies.slice(before);
  return { town, path, before, added };
}

test('a sticker goes out once, however often it is tapped', async () => {
  const { before, added } = await openReplies();
  await press('Stickers');
  const donkey = document.querySelector<HTMLElement>('#k30sb [alt^="donkey"]')!;
  for (let taps = 0; taps < 3; taps++) donkey.click();
  await vi.waitFor(() => expect([shown(), Number(button().textContent)]).toEqual([before + 1, before + 1]));
  // The array must match in length too, so a second donkey would fail here.
  expect(await added()).toMatchObject([{ sticker: 'donkey', body: '' }]);
});

test('words stay until they are sent; sent again after a lost answer they count once', async () => {
  const { town, path, before, added } = await openReplies();
  field().value = ' Well played! ';
  // The first request is lost before the server has handled it, the second only after that, on the
  // way back. The third press must then find the reply already there and not add another.
  for (const drop of ['before', 'after']) {
    await town.fail({ path, drop, method: 'POST', times: 1 });
    await press('Send');
    await vi.waitFor(() => expect($('toast')).toHaveTextContent('counts only once'));
    // Emptied so that the next round waits for its own message and is not content with this one.
    $('toast')!.textContent = '';
    // The spaces are still there: only the copy that is sent gets trimmed.
    expect(field().value).toBe(' Well played! ');
  }
  await press('Send');
  await vi.waitFor(() => expect([shown(), field().value]).toEqual([before + 1, '']));
  expect(await added()).toMatchObject([{ body: 'Well played!' }]);

  // Nothing to say.
  field().value = '  ';
  await press('Send');
  expect(await added()).toHaveLength(1);
});

test('a photo goes along with the next reply, also without words', async () => {
  const { before, added } = await openReplies();
  const canvas = new OffscreenCanvas(40, 30);
  // A real JPEG is drawn, so the upload has a true picture to work on.
  canvas.getContext('2d')!.fillRect(0, 0, 40, 30);
  const picked = new DataTransfer();
  picked.items.add(new File([await canvas.convertToBlob({ type: 'image/jpeg' })], 'goal.jpg'));
  const camera = document.querySelector<HTMLInputElement>('.k30rf [type="file"]')!;
  camera.files = picked.files;
  // Setting `files` from a script fires no event, so the change is announced by hand.
  camera.dispatchEvent(new Event('change', { bubbles: true }));
  // Sent now it would lack the photo.
  await press('Send');
  expect($('toast')).toHaveTextContent('Wait, still uploading…');
  await vi.waitFor(() => expect($('k30rph')!.querySelector('img')).toBeTruthy());
  await press('Send');
  // The preview is emptied as well, so the photo does not go along with a later reply.
  await vi.waitFor(() => expect([shown(), $('k30rph')!.innerHTML]).toEqual([before + 1, '']));
  expect(await added()).toMatchObject([{ body: '', photo: expect.stringContaining('/uploads/') }]);
});
