/*
 * Checks the reel maker with real recordings made in the browser: which part is kept, how the
 * upright picture looks, and what comes back when recording or reading fails.
 */
import { expect, test, vi } from 'vitest';
import { partOf, QZReel } from './reel';

// A start of 100 in a film of 60 s is held to 59, so a second remains. Length 0 means unknown: the
// end is then simply 30 s after the start.
test.each([
  ['a short film', 20, 0, [0, 20]],
  ['the last part of a long one', 180, 150, [150, 180]],
  ['a start behind its end', 60, 100, [59, 60]],
  ['a film that does not tell its length', 0, 0, [0, 30]],
])('what a reel keeps of %s', (_, length, start, [from, to]) => {
  expect(partOf(length, start)).toEqual({ from, to });
});

/** A wide orange film of three seconds, as browsers record them: without its length. */
async function recordedFilm(): Promise<File> {
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = [320, 180];
  const context = canvas.getContext('2d')!;
  const recorder = new MediaRecorder(canvas.captureStream(20), { mimeType: 'video/webm' });
  const parts: Blob[] = [];
  recorder.ondataavailable = ({ data }) => parts.push(data);
  // Without a time slice the data comes when the recorder stops, so `onstop` has to be awaited
  // before the parts are joined.
  recorder.start();
  for (let n = 0; n < 60; n++) {
    context.fillStyle = n % 2 ? '#f80' : '#f90';
    context.fillRect(0, 0, 320, 180);
    await new Promise(done => setTimeout(done, 50));
  }
  const ended = new Promise(done => {
    recorder.onstop = done;
  });
  recorder.stop();
  await ended;
  return new File(parts, 'sail.webm', { type: 'video/webm' });
}

/**
 * Reads red at the middle column. Both oranges have red 255, so it does not matter which of the
 * two the poster caught.
 */
const lightAt = (context: OffscreenCanvasRenderingContext2D, y: number): number =>
  context.getImageData(360, y, 1, 1).data[0]!;

// A recorder is too slow for it on a very busy machine: then the film stays as it is.
test('a wide film without a length becomes an upright reel, sharp in the middle of its own shade', {
  retry: 5,
}, async () => {
  const shares: number[] = [];
  const { file, poster } = await QZReel(await recordedFilm(), share => shares.push(share));
  const film = document.createElement('video');
  film.src = URL.createObjectURL(file);
  await new Promise(done => film.addEventListener('loadeddata', done));
  expect([film.videoWidth, film.videoHeight]).toEqual([720, 1280]);
  expect(shares.length).toBeGreaterThan(2);

  const picture = await createImageBitmap(poster!);
  const context = new OffscreenCanvas(720, 1280).getContext('2d')!;
  context.drawImage(picture, 0, 0);
  expect(lightAt(context, 640)).toBeGreaterThan(245);
  // 320 × 180 becomes 720 × 405, from about y 437 to 842, so both rows lie in the shaded bands. A
  // shade of 20% turns 255 into 204; the precision of -1.3 allows about 10 either way.
  for (const y of [100, 1180]) expect(lightAt(context, y)).toBeCloseTo(204, -1.3);
});

test('a recording without pictures leaves the film as it is', async () => {
  const film = await recordedFilm();
  // Hands over one unreadable byte and never really records. The film above has to be made first,
  // since it needs the real `start`. The reel then fails to open, and the very same file comes
  // back.
  vi.spyOn(MediaRecorder.prototype, 'start').mockImplementation(function (this: MediaRecorder) {
    this.dispatchEvent(new BlobEvent('dataavailable', { data: new Blob(['x']) }));
  });
  const { file } = await QZReel(film);
  vi.restoreAllMocks();
  expect(file).toBe(film);
});

test('a file that is no film says so', async () => {
  await expect(QZReel(new File(['x'], 'x.mp4'))).rejects.toThrow('This video cannot be read on this phone');
});
