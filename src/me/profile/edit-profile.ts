/*
 * Opens a sheet in which a person changes their name, photo, email and a line about themselves,
 * and saves it all in one request. The form holds the state until then: the address of the photo
 * lies in the hidden `avatar` field, and choosing or removing a photo only redraws that part. On
 * saving, the fields are compared with `SV.user` to find what to send, and the answer is merged
 * back into it before the page is drawn again.
 */
import './edit-profile.css';
import { editAndSend } from '../../media/editor/send';
import { api, img } from '../../server/requests/api';
import { sendForm, sendOnce } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import type { User } from '../../server/types';
import { type Html, html } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { redraw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { field, input, typed } from '../../shell/parts/form';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheetOf, openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { rerender } from '../../shell/views/views';

/** Changing what others see of an account: name, photo and a line about the person. */

/** The photo as it will be; `avatar` is sent only when it has changed. */
const photo = (avatar: string, name: string): Html =>
  html`<div class="pf-a" id="pfAv"><input type="hidden" name="avatar" value="${avatar}"><span class="me-face" id="pfAvV">${
    avatar
      ? html`<img src="${img(avatar)}" alt="">`
      : html`<span>${name.trim().charAt(0).toUpperCase()}</span>`
  }</span>${filePicker('image', avatar ? html`📷 Change photo` : html`📷 Add photo`, on('change', 'xPfPhoto', self))}${
    avatar && html`<button type="button" class="btn" ${tap('pfNoPhoto', self)}>Remove</button>`
  }</div>`;

const EXAMPLE: string = 'name@example.com';

export function xProfileEdit(): void {
  const { user } = SV;
  // Without an account there is nothing to edit, so the account sheet opens instead, and the code
  // below can count on `user`.
  if (!user) return void run(call('openAccount', 'in'));
  const { name, avatar, bio, email, phone } = user;
  openSheet(
    html`${sheetHead(html`✏️ Edit profile`)}<form novalidate ${on('submit', 'xProfileGo', self)}>${photo(avatar, name)}${field(
      'name',
      'name',
      'Your name',
      { value: name, enter: 'next' },
    )}<label class="field">About you<textarea name="bio" rows="3" maxlength="400" placeholder="A line about you — guests and vendors see it">${bio}</textarea></label>${field(
      'text',
      'email',
      'Email (optional)',
      {
        value: email,
        more: html`type="email" inputmode="email" autocapitalize="none" maxlength="160" placeholder="${EXAMPLE}"`,
      },
    )}<p class="mut">${phone ? html`Phone: +${phone}` : html`No phone number yet`} · <button type="button" class="link" ${tap('carePhone')}>Change</button></p><button class="btn gold wide">Save</button></form>`,
  );
}

const formOf = (part: Element): HTMLFormElement => part.closest('form')!;

function showPhoto(form: HTMLFormElement, avatar: string): void {
  // The name is read from the form and not from the account, so the letter shown without a photo
  // follows what has been typed but not saved: with "amina" in the field it is A.
  redraw(form.querySelector<HTMLElement>('#pfAv'), photo(avatar, typed(form, 'name')));
}

export const pfNoPhoto = (button: HTMLElement): void => showPhoto(formOf(button), '');

/** Has the person cut the photo that they chose, and sends it; it is theirs once they save. */
export async function xPfPhoto(picked: HTMLInputElement): Promise<void> {
  const [file] = picked.files ?? [];
  const form = formOf(picked);
  // The file is already held above. Emptying the field lets the same picture be chosen again, as a
  // browser reports no change when the choice stays the same.
  picked.value = '';
  if (!file) return;
  await sendOnce(form.querySelector<HTMLButtonElement>('.btn.gold')!, async () => {
    const sent = await editAndSend(file, { ratio: '1:1' });
    // Without a result the photo that stood there before remains.
    if (sent) showPhoto(form, sent.url);
  });
}

/** Sends only what was changed. */
export function xProfileGo(form: HTMLFormElement): Promise<void> {
  const { user } = SV;
  const fields = ['name', 'bio', 'email', 'avatar'] as const;
  // An empty list drops a field and a list with one pair keeps it, as `flatMap` flattens one
  // level. With "Ali" stored and "Ali " typed, the trimmed value is equal and the name is not
  // sent.
  const changed = fields.flatMap(name => {
    const value = input(form, name).value.trim();
    // Who empties the address keeps the one by which they sign in.
    return value === user?.[name] || (name === 'email' && !value) ? [] : [[name, value]];
  });
  return sendForm(
    form,
    () => (typed(form, 'name') ? 'email' : 'name'),
    async () => {
      const saved = await api<{ user: Partial<User> }>('PATCH', 'me', Object.fromEntries(changed));
      // The person may have signed out, or somebody else signed in, while the request was on its
      // way. Without comparing the ids, one person's details would be written into another's
      // account.
      if (SV.user && user?.id === SV.user.id) Object.assign(SV.user, saved.user);
      closeSheetOf(form);
      toast(html`✅ Profile saved`);
      rerender();
    },
  );
}
