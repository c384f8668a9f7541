import { qzwShrink } from '../../media/shrink';
import { jpegOf, sendPhoto } from '../../media/upload';
import { begunBy } from '../../server/account/person';
import { sentInTheEnd, type Waits } from '../../server/account/saves-itself';
import { type Html, html } from '../../shell/markup';
import { onPhone } from './thumb';

/** Sends many photos one after another. */

const SMALL = 320;

/** Sends a photo, small enough for a slow line. Without signal it waits for the next one: `waits` says so. */
export const photoUp = async (photo: File, waits: (why: Waits) => void, by = begunBy()): Promise<string> =>
  smallUp((await qzwShrink(photo)).file, waits, by);

/** The same for one that is small already. */
export async function smallUp(file: File, waits: (why: Waits) => void, by = begunBy()): Promise<string> {
  const small = await smallOf(file);
  const { url } = await sentInTheEnd(() => sendPhoto(file), waits, by);
  if (small) onPhone.set(url, small);
  return url;
}

/** Sixty whole photos on one screen would be too much for the phone. What it cannot draw may be a good photo all the same. */
export async function smallOf(file: Blob): Promise<string | undefined> {
  const picture = await createImageBitmap(file).catch(() => undefined);
  if (!picture) return undefined;
  const small = await jpegOf(picture, picture, SMALL, 0.7);
  picture.close();
  return small ? URL.createObjectURL(small) : undefined;
}

/** Of one that only the page has. */
export const notSentYet = (): Html => html`Not sent yet — it goes on by itself`;
