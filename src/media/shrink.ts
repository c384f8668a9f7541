import type { Word } from '../words';
import { asJpeg, drawn, LONG_SIDE } from './upload';

/** Makes a chosen photo ready to be sent, and looks whether it is good enough to be shown to guests. */

interface Shrunk {
  /** A JPEG picture; the chosen file itself when it cannot be read as one. */
  file: File;
  warn?: Word;
  /** Its size in pixels and its brightness, 0 to 255. */
  w?: number;
  h?: number;
  lum?: number;
}

const QUALITY = 0.84;
/** Brightness and sharpness are measured on a copy of this size, px. */
const [COPY, LEAST] = [128, 8];

const [DARK, BLURRY] = [55, 35];

/** A chosen photo made smaller, with a warning when it is dark or blurry. */
export async function qzwShrink(file: File): Promise<Shrunk> {
  const picture = await createImageBitmap(file, { imageOrientation: 'from-image' }).catch(() => undefined);
  if (!picture) return { file };
  const canvas = drawn(picture, picture, LONG_SIDE);
  picture.close();
  const { lum, sharp } = measured(canvas);
  const jpeg = await asJpeg(canvas, QUALITY);
  return {
    file: jpeg ? new File([jpeg], 'photo.jpg', { type: 'image/jpeg' }) : file,
    warn: warning(lum, sharp),
    w: canvas.width,
    h: canvas.height,
    lum: Math.round(lum),
  };
}

function warning(lum: number, sharp: number): Word | undefined {
  if (lum < DARK) return 'This photo looks dark — a brighter one sells better';
  return sharp < BLURRY ? 'This photo looks blurry — try holding the phone still' : undefined;
}

/** The mean brightness, and how much neighbouring pixels differ. */
function measured(photo: HTMLCanvasElement): { lum: number; sharp: number } {
  const copy = drawn(photo, photo, COPY, LEAST);
  const { width, height } = copy;
  const { data } = copy.getContext('2d')!.getImageData(0, 0, width, height);
  const light = Float32Array.from(
    { length: width * height },
    (_, at) => 0.299 * data[4 * at]! + 0.587 * data[4 * at + 1]! + 0.114 * data[4 * at + 2]!,
  );
  let squares = 0;
  for (let y = 1; y < height - 1; y++)
    for (let x = 1; x < width - 1; x++) {
      const at = y * width + x;
      const edge = 4 * light[at]! - light[at - 1]! - light[at + 1]! - light[at - width]! - light[at + width]!;
      squares += edge * edge;
    }
  return {
    lum: light.reduce((sum, one) => sum + one, 0) / light.length,
    sharp: squares / ((width - 2) * (height - 2)),
  };
}
