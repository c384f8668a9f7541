import { qzwShrink } from '../../media/shrink';
import { jpegOf, sendPhoto } from '../../media/upload';
import { signalOr } from '../../server/link/offline-banner';
import { hasToWait } from '../../server/requests/answer';
import { type Html, html } from '../../shell/markup';
import { onPhone } from './thumb';

/** Sends many photos one after another. */

const SMALL = 320;

/** Sends a photo, small enough for a slow line. Without signal it waits for the next one, which `waits` says. */
export async function photoUp(photo: File, waits: () => void): Promise<string> {
  const { file } = await qzwShrink(photo);
  for (;;)
    try {
      const { url } = await sendPhoto(file);
      // What this phone cannot draw may be a good photo all the same.
      await keepSmall(url, file).catch(() => {});
      return url;
    } catch (error) {
      if (!hasToWait(error)) throw error;
      waits();
      await signalOr();
    }
}

/** Sixty whole photos on one screen would be too much for the phone. */
async function keepSmall(url: string, file: File): Promise<void> {
  const picture = await createImageBitmap(file);
  const small = await jpegOf(picture, picture, SMALL, 0.7);
  picture.close();
  if (small) onPhone.set(url, URL.createObjectURL(small));
}

export const noSignal = (): Html => html`No signal — it goes on with the next one`;
