import { qzwShrink } from '../../media/shrink';
import { jpegOf, sendPhoto } from '../../media/upload';
import { writer } from '../../server/account/person';
import { signalOr } from '../../server/link/offline-banner';
import { hasToWait } from '../../server/requests/answer';
import { type Html, html } from '../../shell/markup';
import { onPhone } from './thumb';

/** Sends many photos one after another. */

const SMALL = 320;

/** Sends a photo, small enough for a slow line. Without signal it waits for the next one, which `waits` says. */
export const photoUp = async (photo: File, waits: () => void): Promise<string> =>
  smallUp((await qzwShrink(photo)).file, waits);

/** The same for one that is small already. The next one on this phone sends nothing of theirs. */
export async function smallUp(file: File, waits: () => void, who = writer()): Promise<string> {
  const small = await smallOf(file);
  for (;;)
    try {
      while (who && writer() !== who) await signalOr();
      const { url } = await sendPhoto(file);
      if (small) onPhone.set(url, small);
      return url;
    } catch (error) {
      if (!hasToWait(error)) throw error;
      waits();
      await signalOr();
    }
}

/** Sixty whole photos on one screen would be too much for the phone. What it cannot draw may be a good photo all the same. */
export async function smallOf(file: Blob): Promise<string | undefined> {
  const picture = await createImageBitmap(file).catch(() => undefined);
  if (!picture) return undefined;
  const small = await jpegOf(picture, picture, SMALL, 0.7);
  picture.close();
  return small ? URL.createObjectURL(small) : undefined;
}

export const noSignal = (): Html => html`No signal — it goes on with the next one`;
