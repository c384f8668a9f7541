/*
 * Draws the photo slot of a form and draws it again once a photo has been sent. The markup itself
 * holds the state: the hidden input carries the photo's path and `data-title` the button's words,
 * so the slot can be rebuilt from the page alone.
 */
import './photo-slot.css';
import { img } from '../server/requests/api';
import { sendOnce } from '../server/requests/send-form';
import { type Html, html, label } from '../shell/markup';
import { on, self } from '../shell/operations-table';
import { redraw } from '../shell/page';
import { filePicker } from '../shell/parts/file-picker';
import { input } from '../shell/parts/form';
import type { Word } from '../words';
import { funPhoto } from './photo-field';

/** The photo of a form: sent as soon as it is chosen, and shown in its place. */
export const photoSlot = (title: Word, photo = ''): Html =>
  html`<div class="photo-slot" data-title="${String(title)}"><input type="hidden" name="photo" value="${photo}">${
    photo && html`<img src="${img(photo)}" alt="">`
  }${filePicker(
    'image',
    photo ? html`✓ Photo added` : html`📷 ${label(title)}`,
    on('change', 'funSlot', self),
    {
      look: 'btn wide',
    },
  )}</div>`;

export async function funSlot(field: HTMLInputElement): Promise<void> {
  const slot = field.closest<HTMLElement>('.photo-slot')!;
  const send = field.form!.querySelector<HTMLButtonElement>('.btn.gold')!;
  const title = slot.dataset.title as Word;
  await sendOnce(send, async () => {
    // Nothing chosen gives undefined, and the slot keeps the photo it had; a cancelled edit throws
    // before the redraw.
    const photo = await funPhoto(field);
    if (photo) redraw(slot, photoSlot(title, photo));
  });
}

export const photoIn = (form: HTMLFormElement): string => input(form, 'photo').value;
