/*
 * Turns what happens to a control in the work profile into a change and hands it to wkSave. A
 * Place says where the answer belongs, and the open profile comes from WK(). Whatever waits for an
 * upload takes WK() first and saves to that one, then redraws only if it is still open. Typed
 * fields and chips are not redrawn, while roles, photos and the video are, because other parts of
 * the panel depend on them.
 */
import { filmForm } from '../../media/film-form';
import { QZReel } from '../../media/reel/reel';
import type { UploadedVideo } from '../../media/types';
import { sendEach, upload } from '../../media/upload';
import { cmXhr } from '../../media/upload-form';
import { MOST_ROLES, PROFILE_PHOTOS } from '../../places/limits';
import { sendPaper } from '../../server/papers/paper-form';
import { api } from '../../server/requests/api';
import { sendOnce, tell } from '../../server/requests/send-form';
import { type Html, html } from '../../shell/markup';
import { $, draw } from '../../shell/page';
import { qzwStatus } from '../../shell/panel/panel';
import { typed, valueIn } from '../../shell/parts/form';
import { toast } from '../../shell/toast';
import { WK, wkDraw, wkSave, wkSaved, wkTook } from './own-profile';
import type { Place, WorkChanges, WorkProfile, WorkReference } from './profile-types';

/** Takes what is typed, ticked and chosen in the work profile. */

function put([field, key, question]: Place, value: unknown): void {
  const { p } = WK();
  // A place of three parts sends that one answer alone: `skills, cook, dishes` gives `{ skills: {
  // cook: { dishes: value } } }`. A place of two parts copies its neighbours along, so that a new
  // day rate keeps the hourly one.
  if (question) wkSave({ skills: { [key!]: { [question]: value } } } as WorkChanges);
  else wkSave({ [field]: key ? { ...(p[field] as object), [key]: value } : value } as WorkChanges);
}

/**
 * Nine digits with anything between them: `0700 000 77` is enough, `0700 0000` is not.
 */
const WHOLE_NUMBER = /(\d\D*){9}/;

/** A field or a tick box. Half a phone number waits for its other half. */
export function wkField(place: Place, field: HTMLInputElement): void {
  // Half a number is kept in the profile here without being saved, so that a redraw still shows
  // it. A tick box is read by `checked`, since its value does not tell whether it is ticked.
  if (place[0] === 'phone' && !WHOLE_NUMBER.test(field.value)) WK().p.phone = field.value;
  else if (field.type === 'checkbox') put(place, field.checked);
  else put(place, field.inputMode === 'numeric' ? valueIn(field) : field.value);
}

const press = (chip: Element, on: boolean): void => chip.setAttribute('aria-pressed', String(on));

/** Any of several. */
export function wkTick(place: Place, chip: HTMLElement): void {
  // Turned over before the pressed chips are collected, so the list already counts this tap. The
  // whole list is saved each time, in the order of the page.
  press(chip, chip.ariaPressed !== 'true');
  const all = [...chip.parentElement!.querySelectorAll<HTMLElement>('[aria-pressed="true"]')];
  put(
    place,
    all.map(({ dataset }) => dataset.v),
  );
}

/** One of several. */
export function wkOne(place: Place, chip: HTMLElement): void {
  // Tapping the chosen chip again leaves it chosen.
  for (const other of chip.parentElement!.querySelectorAll('[aria-pressed]')) press(other, other === chip);
  put(place, chip.dataset.v);
}

export function wkRole(role: string): void {
  const { roles } = WK().p;
  // At the limit a further role is ignored, but one that is chosen can still be taken away.
  if (!roles.includes(role) && roles.length >= MOST_ROLES) return;
  wkSave({ roles: roles.includes(role) ? roles.filter(one => one !== role) : [...roles, role] });
  wkDraw();
}

export function wkRef(row: number, key: keyof WorkReference, value: string): void {
  // Rows before this one are filled with blanks: typing in row 2 of an empty list gives three
  // references, the first two empty. Without them the list would have holes.
  const refs = Array.from(
    { length: Math.max(row + 1, WK().p.refs.length) },
    (_, at) => WK().p.refs[at] ?? { name: '', phone: '', relation: '' },
  );
  wkSave({ refs: refs.map((ref, at) => (at === row ? { ...ref, [key]: value } : ref)) });
}

// ---- photos and the video: each belongs to the profile for which it was chosen ----

/** What a picker holds; the same file can be chosen again. */
function chosen(picker: HTMLInputElement): File[] {
  // Copied first, because emptying the picker clears its files too.
  const files = [...(picker.files ?? [])];
  picker.value = '';
  return files;
}

export async function wkPhoto(picker: HTMLInputElement): Promise<void> {
  const at = WK();
  const [file] = chosen(picker);
  if (!file) return;
  qzwStatus('Uploading the photo…');
  try {
    wkSave({ photo: (await upload(file)).url }, at);
    if (WK() === at) wkDraw();
  } catch (error) {
    qzwStatus();
    tell(error);
  }
}

export async function wkPhotos(picker: HTMLInputElement): Promise<void> {
  const at = WK();
  const all = chosen(picker);
  // Only as many as there is room for. What is left over is told after the uploads, unless one of
  // those failed.
  const files = all.slice(0, PROFILE_PHOTOS - at.p.photos.length);
  const notAll = await sendEach(files, async (file, i) => {
    if (WK() === at) qzwStatus(html`Photo ${i + 1} of ${files.length}: uploading…`);
    const { url } = await upload(file);
    // The list is read after the upload, so a photo added or removed in the meantime is respected.
    wkSave({ photos: [...at.p.photos, url] }, at);
    if (WK() === at) wkDraw();
  });
  if (notAll) toast(notAll, 5000);
  else if (files.length < all.length) toast(html`${PROFILE_PHOTOS} photos at most — remove one first`);
}

export function wkPhDel(photo: string): void {
  wkSave({ photos: WK().p.photos.filter(one => one !== photo) });
  wkDraw();
}

export async function wkVideo(picker: HTMLInputElement): Promise<void> {
  const at = WK();
  const [film] = chosen(picker);
  if (!film) return;
  const says = (text: Html): void => draw($('wkVs'), text);
  says(html`Making a short reel…`);
  try {
    const { file } = await QZReel(film, share =>
      says(html`Making a short reel… ${Math.round(100 * share)}%`),
    );
    says(html`Uploading…`);
    wkSave({ video: (await cmXhr<UploadedVideo>('upload/video', await filmForm(file))).url }, at);
    if (WK() === at) wkDraw();
  } catch (error) {
    says(html`${(error as Error).message}`);
  }
}

export function wkNoVideo(): void {
  // An empty text means no video, and the photo step then draws no player.
  wkSave({ video: '' });
  wkDraw();
}

// ---- papers ----

export async function wkDoc(form: HTMLFormElement): Promise<void> {
  const at = WK();
  // Answers still on their way are saved first, since the reply to a paper is a whole profile that
  // wkTook takes in. When no profile comes back, the form stays as it is filled.
  await wkSaved(at);
  const profile = await sendPaper<WorkProfile>(form, 'me/work/docs', typed(form, 'kind'));
  if (!profile) return;
  // The next paper begins with an empty form.
  form.remove();
  wkTook(at, profile);
}

export async function wkDocDel(id: number, button: HTMLButtonElement): Promise<void> {
  const at = WK();
  await sendOnce(button, async () => wkTook(at, await api<WorkProfile>('DELETE', `me/work/docs/${id}`)));
}
