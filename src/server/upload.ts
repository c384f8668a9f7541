import { hookPoint } from '../shell/hooks';
import { api } from './requests/api';
import type { Uploaded } from './types';

/** Sends a photo; the answer gives its media path. */
export const upload = hookPoint('upload', async (file: File): Promise<Uploaded> => {
  const form = new FormData();
  form.append('photo', await smaller(file));
  return api('POST', 'upload', form);
});

const LARGE = 450_000;
const LONG_SIDE = 1600;

/** A large photo redrawn at a size that a phone shows; one that cannot be read goes as it is. */
async function smaller(file: File): Promise<File> {
  if (!/^image\/(jpeg|png|webp)/.test(file.type) || file.size <= LARGE) return file;
  try {
    const picture = await createImageBitmap(file);
    const jpeg = await jpegOf(picture, picture, LONG_SIDE, 0.82);
    picture.close();
    return jpeg ? new File([jpeg], jpegName(file.name), { type: 'image/jpeg' }) : file;
  } catch {
    return file;
  }
}

/** A picture as a JPEG file, its longer side no longer than that. */
export async function jpegOf(
  picture: CanvasImageSource,
  { width, height }: { width: number; height: number },
  longSide: number,
  quality: number,
): Promise<Blob | null> {
  const scale = Math.min(1, longSide / Math.max(width, height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  const context = canvas.getContext('2d')!;
  // JPEG knows no transparency.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return new Promise(done => canvas.toBlob(done, 'image/jpeg', quality));
}

const jpegName = (name: string): string => `${name.replace(/\.[^.]*$/, '') || 'photo'}.jpg`;
