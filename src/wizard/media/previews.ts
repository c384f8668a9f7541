import { smallOf } from './uploads';

/** Small pictures of photos that are still on this phone: many whole ones on one screen would be too much for it. */

const previews = new WeakMap<object, string>();

/** None until it is made, or when this phone cannot draw the photo. */
export const preview = (photo: object): string | undefined => previews.get(photo);

/** Makes them one after another, however long the first photo takes to leave. */
export async function showAll(photos: readonly { file?: Blob }[], draw: () => void): Promise<void> {
  for (const photo of photos) {
    const small = photo.file && !previews.has(photo) ? await smallOf(photo.file) : undefined;
    if (!small) continue;
    previews.set(photo, small);
    draw();
  }
}
