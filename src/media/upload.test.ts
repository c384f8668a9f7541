/*
 * Sends photos and films to a server installed in the page and checks what comes of it: the
 * answer, the stored file fetched back, or the message of the rejection. Each test begins with
 * `member()`, which signs a guest in to a fresh town. Where a test needs a fault, it plans it with
 * `town.fail` before the upload that is to meet it. Films are real clips, clips that were cut or
 * padded, or a few bytes that only claim a size.
 */
import { BlobSource, BufferTarget, Conversion, Input, MP4, Mp4OutputFormat, Output } from 'mediabunny';
import { expect, test, vi } from 'vitest';
import phoneClip from '../../local-server/sample/clips/hammock.mp4?url';
import clipAddress from '../../local-server/sample/clips/sunset-sail.webm?url';
import { freshTown } from '../../test/town';
import { signedIn } from '../server/account/account';
import { installServer } from '../server/install';
import { api, img } from '../server/requests/api';
import { mediaEdit } from './editor/editor';
import { filmForm } from './film-form';
import { installMedia } from './install';
import type { UploadedVideo } from './types';
import { asJpeg, sendPhoto, upload } from './upload';
import { cmUploadVideo } from './upload-video';

installServer();
installMedia();

/**
 * The town is handed back so that a test can plan faults in it or ask which requests it received.
 */
async function member() {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  return town;
}

const film = async (): Promise<File> => new File([await (await fetch(phoneClip)).blob()], 'hammock.mp4');

/** A film that nobody can read; it may look larger than it is. */
const broken = (size = 5): File =>
  Object.defineProperty(new File([new Uint8Array([0x1a, 0x45, 0xdf, 0xa3, 0])], 'film.webm'), 'size', {
    value: size,
  });

test('a photo whose answer was lost goes up once, also when another one came in between', async () => {
  const town = await member();
  // Canvases 40 and 50 pixels wide give JPEGs with different bytes, so the two photos cannot pass
  // for one another.
  const [dhow, gull] = await Promise.all(
    [40, 50].map(width => asJpeg(Object.assign(document.createElement('canvas'), { width }), 0.8)),
  );
  // With `times: 1` only the first send meets the fault; the two that follow get their answers.
  await town.fail({ path: 'upload', drop: 'after', times: 1 });
  await expect(sendPhoto(dhow!)).rejects.toThrow('it counts only once');
  // The gull goes first, so the second send of the dhow does not directly follow the one whose
  // answer was lost.
  for (const photo of [gull!, dhow!]) await sendPhoto(photo);
  const came = (await town.received()).filter(({ path }) => path === 'upload');
  expect(came.map(({ again }) => again)).toEqual([false, true]);
});

test('a photo of a kind that the server does not take goes up as a JPEG', async () => {
  await member();
  const gif = atob('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7');
  // `atob` gives one character for each byte, so the character codes are the bytes of the file.
  const bytes = Uint8Array.from(gif, char => char.charCodeAt(0));
  // `smaller` keeps only JPEG, PNG and WebP as they are. This file is far below its size limit, so
  // the type alone makes it redraw the picture.
  const { url } = await upload(new File([bytes], 'dhow.gif', { type: 'image/gif' }));
  expect((await fetch(img(url))).headers.get('Content-Type')).toBe('image/jpeg');
});

test('a film goes up with its first picture and its size, and tells how far it is', async () => {
  await member();
  const clip = await (await fetch(clipAddress)).blob();
  const shares: number[] = [];
  const sent = await cmUploadVideo(new File([clip], 'sail.webm'), share => shares.push(share));
  expect(sent).toMatchObject({ kind: 'video', w: 540, h: 960 });
  expect(shares.at(-1)).toBe(1);
  // A film that goes up as it is reports only the upper half of the range; the heavy film further
  // down starts below 0.5.
  expect(shares.every(share => share >= 0.5)).toBe(true);
  expect((await fetch(img(sent.poster))).headers.get('Content-Type')).toBe('image/jpeg');
  // Five bytes pass the size check, and `cmPoster` answers a film it cannot open with length 0,
  // which passes the length check too. The message therefore comes from neither limit.
  await expect(cmUploadVideo(broken())).rejects.toThrow('cannot be read');
});

const PLACE = '-02.2700+040.9000/';

/** A film as phones save it: with the place where it was made. */
async function placed(): Promise<Blob> {
  const target = new BufferTarget();
  // The place is written under two tags, so a film counts as clean only when both are gone.
  const conversion = await Conversion.init({
    input: new Input({ source: new BlobSource(await film()), formats: [MP4] }),
    output: new Output({ format: new Mp4OutputFormat(), target }),
    tags: { raw: { '©xyz': PLACE, 'com.apple.quicktime.location.ISO6709': PLACE } },
  });
  await conversion.execute();
  return new Blob([target.buffer!], { type: 'video/mp4' });
}

test('a film leaves the place where it was made on the phone, and a page that sends it along publishes none', async () => {
  await member();
  const own = await placed();
  // Shows that the place can be found in the bytes at all; without this the two checks for its
  // absence would prove nothing.
  expect(await own.text()).toContain(PLACE);
  const sent = await filmForm(own);
  expect(await (sent.get('video') as File).text()).not.toContain(PLACE);
  // Puts the untouched film back into the finished form, as a page would that does not remove the
  // place. What is fetched afterwards shows what the server made of it.
  sent.set('video', own);
  const { url } = await api<UploadedVideo>('POST', 'upload/video', sent);
  expect(await (await fetch(img(url))).text()).not.toContain(PLACE);
});

test('a film that broke off in a download is not sent, and a photo that few phones open says what to do', async () => {
  await member();
  const clip = await (await fetch(phoneClip)).blob();
  // The first half of the bytes: the film starts as it should and ends in the middle.
  const cut = new File([clip.slice(0, clip.size / 2)], 'hammock.mp4', { type: 'video/mp4' });
  await expect(cmUploadVideo(cut)).rejects.toThrow('This video breaks off half-way');
  // The whole clip under the same name is accepted, so the refusal above hangs on the missing
  // bytes and not on the name.
  expect(await cmUploadVideo(new File([clip], 'hammock.mp4'))).toMatchObject({ kind: 'video' });
  // Sixteen bytes with no picture in them: `createImageBitmap` fails, `smaller` hands the file
  // back as it is, and `upload` has to explain the refusal by other means than a redrawn photo.
  const heic = new File(['\0\0\0\x18ftypheic\0\0\0\0'], 'IMG_1.heic', { type: 'image/heic' });
  for (const send of [upload, mediaEdit]) await expect(send(heic)).rejects.toThrow('choose a screenshot');
});

test('a heavy film is made lighter on the phone before it goes up', async () => {
  await member();
  const clip = await (await fetch(clipAddress)).blob();
  const shares: number[] = [];
  // The added zeros alone weigh 6,000,000 bytes, so a stored film below that cannot be the file
  // that was handed in.
  const heavy = new File([clip, new Uint8Array(6_000_000)], 'sail.webm');
  const sent = await cmUploadVideo(heavy, share => shares.push(share));
  // The same clip sent whole measures 540 by 960. Here it has the same shape in another size,
  // which shows that it was made anew.
  expect(sent).toMatchObject({ w: 720, h: 1280 });
  expect(shares[0]).toBeLessThan(0.5);
  const film = await (await fetch(img(sent.url))).blob();
  expect(film.size).toBeLessThan(6_000_000);
});

const MB = 1024 * 1024;

// The first row is one byte too large, the second a tenth of a second too long. The third stands
// exactly on both limits, which are still allowed, so it gets as far as the check of `stop`.
test.each([
  [60 * MB + 1, 10, 'Videos up to 60 MB please (about a minute)'],
  [5, 75.1, 'Keep videos under a minute'],
  [60 * MB, 75, 'given up'],
])('a film of %i bytes and %f seconds: %s', async (bytes, seconds, reason) => {
  await member();
  // The bytes cannot be played, but `cmPoster` still reads `duration` after the failure, so the
  // length given here is the one that is judged.
  vi.spyOn(HTMLMediaElement.prototype, 'duration', 'get').mockReturnValue(seconds);
  // Given up before it starts: the signal is looked at after both limits, so its reason shows only
  // when size and length have passed.
  const stop = AbortSignal.abort(new Error('given up'));
  await expect(cmUploadVideo(broken(bytes), undefined, stop)).rejects.toThrow(reason);
  vi.restoreAllMocks();
});

test.each([
  [{ drop: 'before' }, 'No signal — try again on Wi-Fi'],
  [{ status: 507, error: 'The shelf is full' }, 'The shelf is full'],
  [{ status: 507, error: '' }, 'Upload failed (507)'],
])('an upload that meets %o says: %s', async (fault, reason) => {
  const town = await member();
  await town.fail({ path: 'upload/video', ...fault });
  await expect(cmUploadVideo(await film())).rejects.toThrow(reason);
});

test('an upload on which nothing moves any more ends after two minutes', async () => {
  const town = await member();
  await town.fail({ path: 'upload/video', held: true });
  // Taken before the spy is set; otherwise the replacement would call itself without end.
  const later = window.setTimeout.bind(window);
  // Only the wait of 120,000 ms shrinks, to 300 ms; every other delay keeps its length.
  vi.spyOn(window, 'setTimeout').mockImplementation(((work: () => void, ms = 0) =>
    later(work, ms === 120_000 ? 300 : ms)) as typeof setTimeout);
  await expect(cmUploadVideo(await film())).rejects.toThrow('No signal');
  vi.restoreAllMocks();
  await town.mend();
});
