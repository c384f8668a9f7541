/*
 * Runs the editor in a real browser page against a town of its own. The first tests check the
 * geometry by numbers alone: output size, cover of the frame and first length of a film. The
 * others choose files, press the buttons of the panel and then decode what comes out, so they
 * depend on the encoders of the browser they run in.
 */
import { expect, test, vi } from 'vitest';
import clipAddress from '../../../local-server/sample/clips/hammock.mp4?url';
import { press, readPage } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { qzBack } from '../../shell/back/back';
import { installShell, startShell } from '../../shell/install';
import { signedIn } from '../account/account';
import { installServer } from '../install';
import { funPhoto } from '../photo-field';
import { img } from '../requests/api';
import { type Edit, medClamp, medOutSize, medPlace, newEdit } from './edit';
import { firstLength, mediaEdit } from './editor';

// The page has to stand before the shell and the server link are installed, and both before the
// shell starts.
readPage();
installShell();
installServer();
startShell();

const WIDE = { w: 4000, h: 3000 };
const edit = (changes: Partial<Edit>): Edit => ({ ...newEdit(), ...changes });

// A fresh edit is a card of 4:5, so a long side of 1600 gives a width of 1280. Turned by 90°, the
// photo of 4000 × 3000 counts as 3000 × 4000, and a long side of 1000 leaves 750.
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
  // Brings the drag back to what the turned and zoomed photo allows; the corners below are only
  // covered after that.
  medClamp(one, WIDE);
  const [width, height] = medOutSize(one, WIDE, 1000);
  const { scale, angle, x, y } = medPlace(one, WIDE, width, height);
  // The four corners of the frame, in halves of its width and height from the middle.
  for (const [u, v] of [
    [-1, -1],
    [-1, 1],
    [1, -1],
    [1, 1],
  ] as const) {
    // The corner as seen from the middle of the photo, which lies at `x`, `y` from the middle of
    // the frame.
    const [dx, dy] = [(u * width) / 2 - x, (v * height) / 2 - y];
    // Turned back by the photo's angle, so that the distance can be held against its unturned
    // sides.
    const along = Math.abs(dx * Math.cos(angle) + dy * Math.sin(angle));
    const across = Math.abs(dy * Math.cos(angle) - dx * Math.sin(angle));
    // Half the drawn width is as far as the photo reaches; the one pixel more allows for rounding.
    expect(along).toBeLessThanOrEqual((WIDE.w * scale) / 2 + 1);
    expect(across).toBeLessThanOrEqual((WIDE.h * scale) / 2 + 1);
  }
});

// A short film is raised to 3 s, 4.9 s comes down to 4, and a long one is cut at 6. A length of 0
// also gives 6.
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
  // A `FileList` cannot be constructed directly; a `DataTransfer` gives a real one that the input
  // accepts.
  const files = new DataTransfer();
  files.items.add(await photo());
  return Object.assign(document.createElement('input'), { type: 'file', files: files.files });
}

const opened = () => vi.waitFor(() => expect(document.querySelector('#med canvas')).not.toBeNull());

test('an edit whose upload fails is sent again as it was, and back gives it up', async () => {
  const town = freshTown();
  signedIn(await town.as('guest@zandrel.example'));
  const sent = funPhoto(await chosen());
  await opened();
  const stage = document.querySelector<HTMLElement>('#med canvas')!;
  const finger = (type: string, clientX: number) =>
    stage.dispatchEvent(new PointerEvent(type, { pointerId: 1, clientX, clientY: 200 }));
  // The pointer is made up, and a browser refuses to capture one that is not active, so the call
  // is replaced before the first event.
  stage.setPointerCapture = () => {};
  finger('pointerdown', 100);
  // Drags far beyond the edge. The photo of 400 × 300 covers 1280 × 1600 at a width of about 2133,
  // so it can move some 427 pixels to the right, which brings its red half over the middle of the
  // frame.
  finger('pointermove', 900);
  finger('pointerup', 900);
  // Set after the editor has opened and lifted before the second press, so only the first upload
  // is refused.
  await town.fail({ path: 'upload', status: 507, error: 'The shelf is full' });
  const encoded = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob');
  await press('Use');
  await vi.waitFor(() => expect(document.querySelector('#toast')).toHaveTextContent('The shelf is full'));
  await town.mend();
  await press('Use');
  const picture = await createImageBitmap(await (await fetch(img(await sent))).blob());
  expect([picture.width, picture.height, picture.width * picture.height > 0 && made?.w]).toEqual([
    1280, 1600, 1280,
  ]);
  const g = new OffscreenCanvas(1280, 1600).getContext('2d')!;
  g.drawImage(picture, 0, 0);
  // Red in the middle shows that the drag outlived the failed upload; undragged, the border
  // between the colours would lie there.
  expect(g.getImageData(600, 800, 1, 1).data[0]).toBeGreaterThan(240);

  const given = funPhoto(await chosen());
  await opened();
  // One step back closes the editor, and whoever waits for the picture gets a rejection instead of
  // waiting on.
  expect(qzBack()).toBe(1);
  await expect(given).rejects.toThrow('Cancelled');
  expect(document.querySelector('#med')).toBeNull();
});

async function playable(film: Blob): Promise<{ size: number[]; secs: number }> {
  const player = document.createElement('video');
  player.src = URL.createObjectURL(film);
  // Size and duration are known once the first picture is decoded. A film that cannot be played
  // never gets here, and the test runs into its time limit.
  await new Promise(done => player.addEventListener('loadeddata', done));
  return { size: [player.videoWidth, player.videoHeight], secs: player.duration };
}

test('a photo becomes a film of three seconds', async () => {
  const made = mediaEdit(await photo(), { ratio: '1:1', loop: true });
  await press('Rise up');
  await press('Make clip');
  const { blob, poster, light } = (await made)!;
  const { size, secs } = await playable(blob);
  // A drawn film has no lighter copy, whatever its length.
  expect([size, poster!.type, light]).toEqual([[960, 960], 'image/jpeg', undefined]);
  // One digit means less than 0.05 s off.
  expect(secs).toBeCloseTo(3, 1);
}, 60_000);

test('of a film the chosen part stays, with a lighter copy', async () => {
  const made = mediaEdit(await (await fetch(clipAddress)).blob());
  await press('Trim');
  await press('6 s');
  // Six seconds are above the limit of four in the film writer, so a lighter copy is due.
  await press('Make clip');
  const { blob, light, secs } = (await made)!;
  expect(await playable(blob)).toMatchObject({ size: [768, 960], secs: expect.closeTo(secs!, 1) });
  expect(light!.size).toBeLessThan(blob.size);
}, 90_000);

// The name and type claim a JPEG, but the content is one letter: it is decoding that must find
// out.
test('what is no picture says so', async () => {
  await expect(mediaEdit(new File(['x'], 'x.jpg', { type: 'image/jpeg' }))).rejects.toThrow(
    'That picture could not be opened',
  );
});
