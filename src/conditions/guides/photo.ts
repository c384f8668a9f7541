import { upload } from '../../media/upload';
import { type Html, html } from '../../shell/markup';
import { on, self } from '../../shell/operations-table';
import { draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { input } from '../../shell/parts/form';

/** The photo of a form: it goes out with the rest. */

const words = (picked: boolean): Html => (picked ? html`✓ Photo added` : html`📷 Photo (optional)`);

export const photoField = (): Html =>
  filePicker(
    'image',
    html`<span>${words(false)}</span>`,
    html`name="photo" ${on('change', 'guidePhoto', self)}`,
    { look: 'btn wide' },
  );

export const guidePhoto = (field: HTMLInputElement): void =>
  draw(field.previousElementSibling, words(field.files?.length === 1));

/** Sends the photo that was picked. What it belongs to goes on without it, and `lost` says so. */
export async function sentPhoto(form: HTMLFormElement): Promise<{ photo?: string; lost: boolean }> {
  const file = input(form, 'photo').files?.[0];
  const sent = file && (await upload(file).catch(() => undefined));
  return { photo: sent?.url, lost: file !== undefined && !sent };
}

/** Ends what is said after sending, when the photo stayed behind. */
export const withoutPhoto = (lost: boolean): Html | false =>
  lost && html` ${html`The photo could not be sent, so it went without it.`}`;
