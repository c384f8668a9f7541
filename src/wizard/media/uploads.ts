import { qzwShrink } from '../../media/shrink';
import { jpegOf, sendPhoto } from '../../media/upload';
import { signalOr } from '../../server/link/offline-banner';
import { hasToWait } from '../../server/requests/answer';
import { type Html, html } from '../../shell/markup';
import { onPhone } from './thumb';

/** Sends many photos one after another. */

const SMALL = 320;

/**
 * Sends a photo, small enough for a slow line. Without signal it waits for the next one, which `waits` says. `shows` gets
 * its picture before it has left.
 */
export async function photoUp(
  photo: File,
  waits: () => void,
  shows?: (small: string) => void,
): Promise<string> {
  const { file } = await qzwShrink(photo);
  // What this phone cannot draw may be a good photo all the same.
  const small = await smallOf(file).catch(() => undefined);
  if (small) shows?.(small);
  for (;;)
    try {
      const { url } = await sendPhoto(file);
      if (small) onPhone.set(url, small);
      return url;
    } catch (error) {
      if (!hasToWait(error)) throw error;
      waits();
      await signalOr();
    }
}

/** Sixty whole photos on one screen would be too much for the phone. */
async function smallOf(file: File): Promise<string | undefined> {
  const picture = await createImageBitmap(file);
  const small = await jpegOf(picture, picture, SMALL, 0.7);
  picture.close();
  return small ? URL.createObjectURL(small) : undefined;
}

export const noSignal = (): Html => html`No signal — it goes on with the next one`;
