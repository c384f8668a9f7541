import sharp, { type Sharp } from 'sharp';
import { MED_RATIOS } from '../../src/media/editor/edit';

/** Tells which of some known pictures a photo shows: this server has no eyes, but a good memory. */

/** A picture as 8 × 8 colours. */
type Print = Uint8Array;

const SIDE = 8;
/** What is cut out of a picture for its prints: as much as this is enough, px. */
const ENOUGH = 200;
const SHAPES = Object.values(MED_RATIOS).map(([, ratio]) => ratio);

const colours = (picture: Sharp): Promise<Print> =>
  picture.resize(SIDE, SIDE, { fit: 'fill' }).raw().toBuffer();

const upright = (photo: Uint8Array): Sharp => sharp(photo).rotate().removeAlpha().toColourspace('srgb');

/** The prints of a picture: whole, and as the editor crops it. */
async function printsOf(photo: Uint8Array): Promise<Print[]> {
  const { data, info } = await upright(photo)
    .resize(ENOUGH, ENOUGH, { fit: 'inside' })
    .raw()
    .toBuffer({ resolveWithObject: true });
  return Promise.all(
    SHAPES.map(ratio => {
      const whole = ratio || info.width / info.height;
      const width = Math.min(info.width, Math.round(info.height * whole));
      const height = Math.min(info.height, Math.round(info.width / whole));
      const [left, top] = [(info.width - width) >> 1, (info.height - height) >> 1];
      return colours(sharp(data, { raw: info }).extract({ left, top, width, height }));
    }),
  );
}

/** As bright as the editor may have made it. */
const LIGHT = [0.7, 0.76, 0.82, 0.88, 0.94, 1, 1.07, 1.14, 1.2, 1.3, 1.4];

/** How far apart two prints are: the root mean square of their differences, 0 to 255. */
function apart(known: Print, seen: Print): number {
  const sums = LIGHT.map(light =>
    known.reduce((sum, value, at) => sum + (Math.min(255, value * light) - seen[at]!) ** 2, 0),
  );
  return Math.sqrt(Math.min(...sums) / known.length);
}

/** The same picture, edited and saved anew, is nearer than this; others are further away. */
const SAME = 9;

/** By name, for as long as the server runs: a file never changes. */
const known = new Map<string, Promise<Print[]>>();

/** The name of the picture that a photo shows; none when it is none of these. */
export async function pictureIn(
  photo: Uint8Array,
  names: readonly string[],
  read: (name: string) => Uint8Array | undefined,
): Promise<string | undefined> {
  const seen = await colours(upright(photo)).catch(() => undefined);
  if (!seen) return undefined;
  let [best, nearest] = ['', SAME];
  for (const name of names) {
    const file = known.has(name) ? undefined : read(name);
    if (file)
      known.set(
        name,
        printsOf(file).catch(() => []),
      );
    for (const print of (await known.get(name)) ?? []) {
      const away = apart(print, seen);
      if (away < nearest) [best, nearest] = [name, away];
    }
  }
  return best || undefined;
}
