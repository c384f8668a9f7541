import { whose } from '../server/account/person';
import { api } from '../server/requests/api';
import { saidIn } from '../server/requests/send-files';
import { tell } from '../server/requests/send-form';
import { mcHash } from '../shell/hash';
import { type Html, html, nothing } from '../shell/markup';
import type { Uploaded } from './types';

const sent = new WeakMap<File, Uploaded>();

/** Sends a photo, once however often its form goes out; the answer gives its media path. */
export async function upload(file: File): Promise<Uploaded> {
  const answer = sent.get(file) ?? (await sendPhoto(await smaller(file)));
  sent.set(file, answer);
  return answer;
}

/** The same for a photo that has its size already. */
export const sendPhoto = (file: Blob): Promise<Uploaded> => api('POST', 'upload', formOf(file));

function formOf(file: Blob): FormData {
  const form = new FormData();
  form.append('photo', file, 'photo.jpg');
  return form;
}

/** Photos and films that have arrived, while nobody knows whether the list was saved for which they were chosen. */
const unsaved = new Map<string, string>();

/** Sends a photo or film and saves it in its list. Chosen again because an answer was lost, it is still the same one. */
export async function addPhoto<F extends Blob>(
  file: F,
  save: (url: string) => Promise<unknown>,
  send: (file: F) => Promise<{ url: string }> = sendPhoto,
): Promise<void> {
  const photo = `${whose()} ${mcHash(JSON.stringify(await saidIn(formOf(file))))}`;
  const url = unsaved.get(photo) ?? (await send(file)).url;
  unsaved.set(photo, url);
  await save(url);
  unsaved.delete(photo);
}

const LARGE = 450_000;
export const LONG_SIDE = 1600;

/** Sends one after the other, whatever happens to the one before; says how many did not arrive, and why. */
export async function sendEach(
  files: readonly File[],
  send: (file: File, at: number) => Promise<unknown>,
): Promise<Html | undefined> {
  let failed = 0;
  let last: unknown;
  for (const [at, file] of files.entries())
    try {
      await send(file, at);
    } catch (error) {
      failed++;
      last = error;
    }
  if (!failed) return undefined;
  let why = nothing;
  tell(last, said => {
    why = said;
  });
  return html`${failed} could not be uploaded — ${why}`;
}

/** A photo as the server takes it, redrawn where it is large or of another kind; one that cannot be read goes as it is. */
export async function smaller(file: File): Promise<File> {
  if (/^image\/(jpeg|png|webp)/.test(file.type) && file.size <= LARGE) return file;
  try {
    const picture = await createImageBitmap(file);
    const jpeg = await jpegOf(picture, picture, LONG_SIDE, 0.82);
    picture.close();
    return jpeg ? new File([jpeg], jpegName(file.name), { type: 'image/jpeg' }) : file;
  } catch {
    return file;
  }
}

interface Size {
  width: number;
  height: number;
}

/** A picture as a JPEG file, its longer side no longer than that. */
export const jpegOf = (
  picture: CanvasImageSource,
  size: Size,
  longSide: number,
  quality: number,
): Promise<Blob | null> => asJpeg(drawn(picture, size, longSide), quality);

/** A picture on a canvas, its longer side no longer than that; each side has at least `least` pixels. */
export function drawn(
  picture: CanvasImageSource,
  { width, height }: Size,
  longSide: number,
  least = 1,
): HTMLCanvasElement {
  const scale = Math.min(1, longSide / Math.max(width, height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(least, Math.round(width * scale));
  canvas.height = Math.max(least, Math.round(height * scale));
  const context = canvas.getContext('2d')!;
  // JPEG knows no transparency.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas;
}

export const asJpeg = (canvas: HTMLCanvasElement, quality: number): Promise<Blob | null> =>
  new Promise(done => canvas.toBlob(done, 'image/jpeg', quality));

const jpegName = (name: string): string => `${name.replace(/\.[^.]*$/, '') || 'photo'}.jpg`;
