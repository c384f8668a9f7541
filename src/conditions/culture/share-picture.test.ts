/*
 * Tests what happens to two drawn pictures: the certificate of the children's trail and the henna
 * design on a photographed hand. The certificate tests tick all finds, then replace the browser's
 * sharing and the click on download links to see which way the file goes. The henna test signs in
 * a guest, feeds in a blank photo and compares counts of dark pixels to tell the patterns apart.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installCommunity } from '../../community/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { qzBack } from '../../shell/back/back';
import { $ } from '../../shell/page';
import { installConditions } from '../install';
import { funHenna, funHnPhoto } from './henna';
import { funKids } from './kids-trail';

openWith(installServer, installCommunity, installConditions);

// Without this the replaced `click` of links would stay in force for the tests that follow.
afterEach(() => vi.restoreAllMocks());

const field = <T extends HTMLElement>(name: string): T | null =>
  document.querySelector<T>(`#sheetInner [name="${name}"]`);

/**
 * A click on a find that is already ticked unticks it, so the stored finds are removed before all
 * are clicked. The `explorer` field is the sign that the certificate is there.
 */
async function allFound(): Promise<void> {
  localStorage.removeItem('qz-kids');
  funKids();
  for (const find of document.querySelectorAll<HTMLElement>('.kids-f button')) find.click();
  await vi.waitFor(() => expect(field('explorer')).not.toBeNull());
}

test('whoever unticks a find has no certificate any more', async () => {
  await allFound();
  await press('A minaret');
  await vi.waitFor(() => expect(field('explorer')).toBeNull());
  expect(document.querySelector('.kids-n')!.textContent).toBe('11 / 12');
});

// The last column holds the file names expected as downloads. Closing the share sheet is a choice
// and saves nothing; a failure falls back to the download.
test.each([
  ['a phone without a share sheet', undefined, ['zandrel-explorer-certificate.jpg']],
  ['a share sheet that was closed', 'AbortError', []],
  ['a share sheet that fails', 'NotAllowedError', ['zandrel-explorer-certificate.jpg']],
])('signed out, after %s the certificate is saved: %s', async (_, failure, saved) => {
  // Without a failure name `canShare` answers false, so this is not called at all.
  const share = vi.fn(() => Promise.reject(new DOMException('', failure)));
  Object.assign(navigator, { canShare: () => failure !== undefined, share });
  const names: string[] = [];
  // Notes the file name instead of downloading. It has to be a `function`, because `this` is the
  // link that was clicked.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    names.push(this.download);
  });
  await allFound();
  const button = [...document.querySelectorAll<HTMLButtonElement>('#kids button')].at(-1)!;
  button.click();
  // Both are compared together, so the wait ends only when the names match and the button can be
  // used again.
  await vi.waitFor(() => expect([names, button.disabled]).toEqual([saved, false]));
  expect(share).toHaveBeenCalledTimes(failure ? 1 : 0);
});

/**
 * The script cannot build a file list directly, so a `DataTransfer` supplies one for the input.
 * The picture is plain white and adds no dark pixels to the count.
 */
async function photoOfHand(): Promise<void> {
  const canvas = new OffscreenCanvas(60, 80);
  const g = canvas.getContext('2d')!;
  g.fillStyle = '#fff';
  g.fillRect(0, 0, 60, 80);
  const files = new DataTransfer();
  files.items.add(new File([await canvas.convertToBlob()], 'hand.png', { type: 'image/png' }));
  const input = document.querySelector<HTMLInputElement>('#sheetInner [type="file"]')!;
  input.files = files.files;
  await funHnPhoto(input);
}

/** How much henna lies on the hand, in pixels. */
function henna(): number {
  // The data holds four bytes a pixel, red, green, blue and alpha, so remainder 2 picks blue.
  // White has 255 there and is not counted.
  const { data } = $<HTMLCanvasElement>('hnC')!.getContext('2d')!.getImageData(0, 0, 900, 1200);
  return data.filter((shade, at) => at % 4 === 2 && shade < 128).length;
}

test('the artist is asked for the chosen pattern, and back leads to the hand with it', async () => {
  const town = freshTown();
  SV.token = (await town.as('guest@zandrel.example')).token;
  await svInit();
  funHenna();
  await photoOfHand();
  const vine = henna();
  await press('Bracelet');
  await vi.waitFor(() => expect(henna()).toBeGreaterThan(vine));
  const bracelet = henna();
  await press('Book a henna artist');
  await vi.waitFor(() => expect(field<HTMLTextAreaElement>('body')?.value).toContain('bracelet design'));
  const chosen = ['cat', 'sub'].map(name => field<HTMLSelectElement>(name)!.value);
  expect(chosen).toEqual(['service', 'Beauty, hair & barber']);
  qzBack();
  // An equal count shows that back restored the bracelet; opening the screen anew below starts
  // with the first pattern again.
  await vi.waitFor(() => expect(henna()).toBe(bracelet));
  funHenna();
  await photoOfHand();
  expect(henna()).toBe(vine);
});
