/*
 * Checks the media editor from its arithmetic to whole edits in a real page. The first tests call
 * the size, placing and length functions directly. The later ones open the editor with a photo or
 * film made on a canvas, press its buttons and inspect the file that comes out. The page, shell,
 * server and media parts are installed once, before the tests run.
 */
import {
  AudioBufferSource,
  BlobSource,
  BufferTarget,
  CanvasSource,
  Input,
  MP4,
  Mp4OutputFormat,
  Output,
  Quality,
} from 'mediabunny';
import { expect, test, vi } from 'vitest';
import { press, readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { signedIn } from '../../server/account/account';
import { installServer } from '../../server/install';
import { img } from '../../server/requests/api';
import { qzBack } from '../../shell/back/back';
import { installShell, startShell } from '../../shell/install';
import { installMedia } from '../install';
import { funPhoto } from '../photo-field';
import { type Edit, medClamp, medOutSize, medPlace, newEdit } from './edit';
import { firstLength, mediaEdit } from './editor';

readPage();
installShell();
installServer();
installMedia();
startShell();

const WIDE = { w: 4000, h: 3000 };
const edit = (changes: Partial<Edit>): Edit => ({ ...newEdit(), ...changes });

// The expected sizes follow from the ratio: a card is 0.8 × 1600 = 1280 wide, and the 4000 by 3000
// photo on its side has the ratio 0.75, so 1000 high gives 750 wide.
test.each<[string, Partial<Edit>, number, [number, number]]>([
  ['a card', {}, 1600, [1280, 1600]],
  ['a square', { ratio: '1:1' }, 800, [800, 800]],
  ['a photo as taken, turned', { ratio: 'orig', rot: 90 }, 1000, [750, 1000]],
])('the size of %s', (_, changes, long, size) => {
  expect(medOutSize(edit(changes), WIDE, long)).toEqual(size);
});

test.each<[Partial<Edit>]>([
  [{ ratio: 'orig' }],
  [{ ratio: '16:9', str: 15, px: 1 }],
  [{ ratio: '9:16', str: -15, rot: 90, py: -1, zoom: 2 }],
  [{ ratio: 'orig', str: 7.5, px: -1, py: 1, zoom: 1.2 }],
])('edited by %j a photo covers its whole frame, as far as it is dragged', changes => {
  const one = edit(changes);
  // Brings px and py back to what the frame allows; a value of 1 asks for a shift by a whole
  // frame.
  medClamp(one, WIDE);
  const [width, height] = medOutSize(one, WIDE, 1000);
  const { scale, angle, x, y } = medPlace(one, WIDE, width, height);
  for (const [u, v] of [
    [-1, -1],
    [-1, 1],
    [1, -1],
    [1, 1],
  ] as const) {
    // Each corner of the frame is measured from the picture's centre and turned into the picture's
    // own axes. It is covered when it lies within half the scaled width and height; the extra
    // pixel allows for the rounded output size.
    const [dx, dy] = [(u * width) / 2 - x, (v * height) / 2 - y];
    const along = Math.abs(dx * Math.cos(angle) + dy * Math.sin(angle));
    const across = Math.abs(dy * Math.cos(angle) - dx * Math.sin(angle));
    expect(along).toBeLessThanOrEqual((WIDE.w * scale) / 2 + 1);
    expect(across).toBeLessThanOrEqual((WIDE.h * scale) / 2 + 1);
  }
});

// The kept length can exceed the film, as 3 does for 2.4 seconds; clipOf cuts it at the duration.
// A length of 0 is treated like a long film.
test.each([
  [2.4, 3],
  [4.9, 4],
  [20, 6],
  [0, 6],
])('of a film of %f s the first %i s are kept at first', (length, kept) => {
  expect(firstLength(length)).toBe(kept);
});

/** A photo, red on the left and blue on the right. */
async function photo(): Promise<File> {
  const canvas = new OffscreenCanvas(400, 300);
  const g = canvas.getContext('2d')!;
  g.fillStyle = 'red';
  g.fillRect(0, 0, 200, 300);
  g.fillStyle = 'blue';
  g.fillRect(200, 0, 200, 300);
  return new File([await canvas.convertToBlob({ type: 'image/jpeg' })], 'a.jpg', { type: 'image/jpeg' });
}

async function chosen(): Promise<HTMLInputElement> {
  // A FileList cannot be constructed, so a DataTransfer supplies the one for the input.
  const files = new DataTransfer();
  files.items.add(await photo());
  return Object.assign(document.createElement('input'), { type: 'file', files: files.files });
}

const opened = () => vi.waitFor(() => expect(document.querySelector('#med canvas')).not.toBeNull());

test('an edit whose upload fails is sent again as it was, and back gives it up', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  // Not awaited yet: the promise settles only after the second Use, and its value is read further
  // down.
  const sent = funPhoto(await chosen());
  await opened();
  const stage = document.querySelector<HTMLElement>('#med canvas')!;
  const finger = (type: string, clientX: number) =>
    stage.dispatchEvent(new PointerEvent(type, { pointerId: 1, clientX, clientY: 200 }));
  // The made-up pointer events have no active pointer behind them, and the browser's own
  // setPointerCapture would throw for their id.
  stage.setPointerCapture = () => {};
  finger('pointerdown', 100);
  finger('pointermove', 900);
  finger('pointerup', 900);
  await town.fail({ path: 'upload', status: 413, error: 'The shelf is full' });
  // Counts encodings from before the first Use. The count of 1 at the end shows that the second
  // Use sent the picture already made.
  const encoded = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob');
  await press('Use');
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('The shelf is full'));
  // The failure must be lifted before the second press, or the upload would be refused again.
  await town.mend();
  await press('Use');
  const picture = await createImageBitmap(await (await fetch(img(await sent))).blob());
  // The 400 by 300 photo is not enlarged, so its 4:5 cut is 240 by 300 and not 1280 by 1600.
  expect([picture.width, picture.height, encoded.mock.calls.length]).toEqual([240, 300, 1]);
  const g = new OffscreenCanvas(240, 300).getContext('2d')!;
  g.drawImage(picture, 0, 0);
  // Pure red would be 255; the lower limit leaves room for JPEG losses.
  expect(g.getImageData(112, 150, 1, 1).data[0]).toBeGreaterThan(240);

  const given = funPhoto(await chosen());
  await opened();
  // One step back closes the editor, and the waiting promise is rejected instead of being left
  // open.
  expect(qzBack()).toBe(1);
  await expect(given).rejects.toThrow('Cancelled');
  expect(document.querySelector('#med')).toBeNull();
});

async function playable(film: Blob): Promise<{ size: number[]; secs: number }> {
  const player = document.createElement('video');
  player.src = URL.createObjectURL(film);
  // The size and duration are known only once the film has loaded its first data.
  await new Promise(done => player.addEventListener('loadeddata', done));
  return { size: [player.videoWidth, player.videoHeight], secs: player.duration };
}

test('a photo becomes a film of three seconds', async () => {
  const made = mediaEdit(await photo(), { ratio: '1:1', loop: true });
  await press('Rise up');
  await press('Make clip');
  const { blob, poster, light } = (await made)!;
  const { size, secs } = await playable(blob);
  // The longer side of a film is 960, so the square ratio gives 960 by 960. This loop of three
  // seconds has no light copy.
  expect([size, poster!.type, light]).toEqual([[960, 960], 'image/jpeg', undefined]);
  expect(secs).toBeCloseTo(3, 1);
});

/** Five seconds that change their colour and hum. */
async function film(): Promise<Blob> {
  const canvas = Object.assign(document.createElement('canvas'), { width: 320, height: 180 });
  const g = canvas.getContext('2d')!;
  const target = new BufferTarget();
  const output = new Output({ format: new Mp4OutputFormat(), target });
  const quality = new Quality({ bitrate: 300_000 });
  const picture = new CanvasSource(canvas, { codec: 'avc', quality });
  const sound = new AudioBufferSource({ codec: 'opus', quality });
  output.addVideoTrack(picture);
  output.addAudioTrack(sound);
  await output.start();
  await sound.add(new AudioBuffer({ length: 5 * 48_000, sampleRate: 48_000 }));
  // Fifty pictures of 0.1 seconds make five seconds, as long as the 5 × 48,000 samples of sound.
  for (let n = 0; n < 50; n++) {
    g.fillStyle = n % 2 ? '#f80' : '#08f';
    g.fillRect(0, 0, 320, 180);
    await picture.add(n / 10, 0.1);
  }
  await output.finalize();
  return new Blob([target.buffer!], { type: 'video/mp4' });
}

test('a film keeps its length and its sound, and has a lighter copy', async () => {
  const made = mediaEdit(await film());
  await press('Trim');
  document.querySelector<HTMLInputElement>('#medP .check input')!.click();
  await press('Make clip');
  const { blob, light } = (await made)!;
  // The wide film is cut to the default 4:5, so 960 high gives 768 wide. Five seconds are above
  // the limit of 4, hence the light copy checked next.
  expect(await playable(blob)).toEqual({ size: [768, 960], secs: expect.closeTo(5, 1) });
  expect(light!.size).toBeLessThan(blob.size);
  const input = new Input({ source: new BlobSource(blob), formats: [MP4] });
  // newEdit starts with mute on, and clipOf discards the sound while it holds, so a track here
  // shows that mute was off when the clip was made.
  expect(await input.getPrimaryAudioTrack()).not.toBeNull();
});

test('what is no picture says so', async () => {
  // The type says JPEG but the content is a single letter, so the name and type alone do not get a
  // file into the editor.
  await expect(mediaEdit(new File(['x'], 'x.jpg', { type: 'image/jpeg' }))).rejects.toThrow(
    'That picture could not be opened',
  );
});
