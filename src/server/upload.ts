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
    const scale = Math.min(1, LONG_SIDE / Math.max(picture.width, picture.height));
    const canvas = document.createElement('canvas');
    canvas.width = Math.round(picture.width * scale);
    canvas.height = Math.round(picture.height * scale);
    const context = canvas.getContext('2d')!;
    // JPEG knows no transparency.
    context.fillStyle = '#fff';
    context.fillRect(0, 0, canvas.width, canvas.height);
    context.drawImage(picture, 0, 0, canvas.width, canvas.height);
    picture.close();
    const jpeg = await new Promise<Blob | null>(done => canvas.toBlob(done, 'image/jpeg', 0.82));
    return jpeg ? new File([jpeg], jpegName(file.name), { type: 'image/jpeg' }) : file;
  } catch {
    return file;
  }
}

const jpegName = (name: string): string => `${name.replace(/\.[^.]*$/, '') || 'photo'}.jpg`;
