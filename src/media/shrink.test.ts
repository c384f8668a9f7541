/*
 * Checks how a chosen photo is shrunk, measured and warned about, with pictures drawn on the spot.
 * `picture` builds a JPEG, if asked with a turn written into its head, and the tables compare both
 * the reported numbers and the file itself.
 */
import { expect, test } from 'vitest';
import { qzwShrink } from './shrink';

/** A picture as cameras give it; `turned` says in its head that the phone was held upright. */
async function picture(
  width: number,
  height: number,
  colour: string,
  { checks = false, turned = false } = {},
) {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d')!;
  context.fillStyle = colour;
  context.fillRect(0, 0, width, height);
  context.fillStyle = '#fff';
  // Eight white stripes give the edges that count as sharp; a plain colour has next to none and is
  // called blurry.
  if (checks) for (let x = 0; x < width; x += width / 8) context.fillRect(x, 0, width / 16, height);
  const bytes = new Uint8Array(await (await canvas.convertToBlob({ type: 'image/jpeg' })).arrayBuffer());
  // The turn goes right behind the two bytes that open a JPEG, where readers look for it.
  const parts = turned ? [bytes.slice(0, 2), TURNED, bytes.slice(2)] : [bytes];
  return new File(parts, 'IMG_1.jpg', { type: 'image/jpeg' });
}

/** "Turn it by a quarter to the right" in the words of cameras. */
const TURNED = Uint8Array.from([
  0xff,
  0xe1,
  0,
  34,
  ...new TextEncoder().encode('Exif\0\0MM\0*'),
  0,
  0,
  0,
  8,
  0,
  1,
  1,
  0x12,
  0,
  3,
  0,
  0,
  0,
  1,
  0,
  6,
  0,
  0,
  0,
  0,
  0,
  0,
]);

const DARK = 'This photo looks dark — a brighter one sells better';
const BLURRY = 'This photo looks blurry — try holding the phone still';

// The pictures are made while this table is built, so `TURNED` has to be defined above it. Greys
// keep their value as brightness, #777 being 119 and #111 being 17. The dark strip is plain too,
// but darkness is asked first, so it is the one warning given.
test.each([
  ['a large one', await picture(4000, 3000, '#777', { checks: true }), { w: 1600, h: 1200, warn: undefined }],
  [
    'one held upright',
    await picture(2000, 1500, '#777', { turned: true }),
    { w: 1200, h: 1600, warn: BLURRY },
  ],
  ['a small one', await picture(1000, 800, '#777'), { w: 1000, h: 800, lum: 119, warn: BLURRY }],
  ['a dark strip', await picture(2000, 100, '#111'), { w: 1600, h: 80, lum: 17, warn: DARK }],
])('a photo is made ready to be sent: %s', async (_, chosen, expected) => {
  const { file, ...measured } = await qzwShrink(chosen);
  expect(measured).toMatchObject(expected);
  expect(file).toMatchObject({ name: 'photo.jpg', type: 'image/jpeg' });
  // Decodes the result again, so that the reported size is held against the real one.
  const { width, height } = await createImageBitmap(file);
  expect([width, height]).toEqual([expected.w, expected.h]);
});

test('a file that the phone cannot read goes as it is', async () => {
  const chosen = new File(['x'], 'notes.heic');
  expect(await qzwShrink(chosen)).toEqual({ file: chosen });
});
