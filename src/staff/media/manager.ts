/*
 * Opens a sheet with the photos and clips of one listing, lets the team change them there, and
 * sends the result in one request. The taps work on the module's single open record and redraw the
 * box from it; the server hears of the new lists at Save. Picked or edited media go through the
 * editor first and come back as addresses that are put into the same lists. Since that takes time,
 * the steps that wait compare the listing's id before they touch the sheet again.
 */
import '../../shell/parts/media-tiles.css';
import './manager.css';
import type { SentMedia } from '../../media/editor/send';
import type { EditorOptions } from '../../media/editor/state';
import { forgetRecord } from '../../places/catalogue/item-record';
import type { Clip } from '../../places/types';
import { xTeamOnly } from '../../server/account/team-only';
import { readItems } from '../../server/copies/catalogue-copy';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { sendOnce, tell } from '../../server/requests/send-form';
import { ki } from '../../shell/icons/icons';
import { type Html, html, join } from '../../shell/markup';
import { on, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { dropTile, photoNo, videoNo } from '../../shell/parts/media-tiles';
import { sheetHead } from '../../shell/parts/parts';
import { closeSheet } from '../../shell/sheets/sheets';
import { smallPhoto } from '../../shell/storage/light-copies';
import { toast } from '../../shell/toast';

/** The team puts the photos and films of any listing in order. */

interface Media {
  /**
   * The order counts: the photo at index 0 is the cover.
   */
  photos: string[];
  clips: Clip[];
}

/** The listing that is open: what is chosen for it, and what it had. */
let open: Media & { id: number; title: string; was: Media } = {
  id: 0,
  title: '',
  photos: [],
  clips: [],
  was: { photos: [], clips: [] },
};

export async function mediaManage(id: number): Promise<void> {
  if (!xTeamOnly()) return;
  await openPage<Partial<Media> & { title: string }>(`items/${id}`, ({ title, photos = [], clips = [] }) => {
    // The lists are copied because the taps splice them in place; was keeps them as the server
    // gave them, for comparison at Save.
    open = { id, title, photos: [...photos], clips: [...clips], was: { photos, clips } };
    return html`${sheetHead(html`🎬 ${title}`, {
      sub: html`Edit, reorder or replace — the first photo is the cover. Saved for everyone at once.`,
    })}<div id="mmBox">${tiles()}</div>`;
  });
}

/**
 * The buttons carry the photo's index, which holds because each change to the lists draws the
 * tiles anew. The first photo gets no ★, being the cover already.
 */
const photo = (path: string, at: number): Html =>
  html`<div class="m-tile"><img src="${smallPhoto(img(path))}" alt="" data-lost="remove">${dropTile(photoNo(at), tap('mmDrop', at))}${
    at > 0 &&
    html`<button class="less" aria-label="Make it the cover: ${photoNo(at)}" ${tap('mmCover', at)}>★</button>`
  }<button class="more" aria-label="Edit ${photoNo(at)}" ${tap('mmEdit', at)}>✎</button></div>`;

const clip = ({ poster }: Clip, at: number): Html =>
  html`<div class="m-tile">${poster && html`<img src="${smallPhoto(img(poster))}" alt="" data-lost="remove">`}${ki('play')}${dropTile(videoNo(at), tap('mmDropClip', at))}</div>`;

const tiles = (): Html =>
  html`<h3>Photos</h3><div class="m-tiles">${join(open.photos.map(photo))}${filePicker(
    'image',
    html`<span aria-label="Add a photo">＋</span>`,
    on('change', 'mmAdd', self),
    { look: 'm-more' },
  )}</div><h3>Clips</h3><div class="m-tiles">${join(open.clips.map(clip))}${filePicker(
    'image/*,video',
    html`<span aria-label="Add a clip">🎬</span>`,
    on('change', 'mmClip', self),
    { look: 'm-more' },
  )}</div><div class="x-stack"><button class="btn gold wide" ${tap('mmSave', self)}>Save</button>${
    open.photos.length > 0 && html`<button class="btn wide" ${tap('mmSocial')}>📲 For social</button>`
  }</div>`;

const mmDraw = (): void => draw($('mmBox'), tiles());

export function mmCover(at: number): void {
  // Cuts the photo out and puts it in front; the others keep their order. With a, b, c and at = 2
  // the list becomes c, a, b.
  open.photos.unshift(...open.photos.splice(at, 1));
  mmDraw();
}

export function mmDrop(at: number): void {
  open.photos.splice(at, 1);
  mmDraw();
}

export function mmDropClip(at: number): void {
  open.clips.splice(at, 1);
  mmDraw();
}

// ---- through the editor ----

/** Has something edited and sent, and puts it in its place, unless another listing is open by then. */
async function edited(
  source: Blob | string | undefined,
  options: EditorOptions,
  place: (sent: SentMedia) => void,
): Promise<void> {
  // A file field left without a choice gives undefined, and nothing happens.
  if (!source) return;
  const { id } = open;
  try {
    const { editAndSend } = await import('../../media/editor/send');
    const sent = await editAndSend(source, { ratio: '4:5', ...options });
    // Nothing came back from the editor, or another listing was opened during the wait; its lists
    // must not receive this photo.
    if (!sent || open.id !== id) return;
    place(sent);
    mmDraw();
  } catch (error) {
    tell(error);
  }
}

/** Takes the picked file out of its field, so that it can be picked again. */
function fileOf(field: HTMLInputElement): File | undefined {
  // The file is taken before the field is cleared, since clearing empties the field's list of
  // files as well.
  const [file] = field.files ?? [];
  field.value = '';
  return file;
}

/** A photo that moves by now is a film. */
const addClip = ({ url, poster }: SentMedia): void => void open.clips.push({ url, poster });

export const mmEdit = (at: number): Promise<void> =>
  edited(img(open.photos[at]), {}, sent => {
    // The photo that was edited stays in its place; the film joins the clips.
    if (sent.kind === 'video') addClip(sent);
    else open.photos[at] = sent.url;
  });

export const mmAdd = (field: HTMLInputElement): Promise<void> =>
  edited(fileOf(field), {}, sent => {
    if (sent.kind === 'video') addClip(sent);
    else open.photos.push(sent.url);
  });

export const mmClip = (field: HTMLInputElement): Promise<void> =>
  edited(fileOf(field), { title: 'Clip', loop: true }, sent => {
    // A still picture is not added to the clips; the toast tells how to make it move.
    if (sent.kind === 'video') addClip(sent);
    else toast(html`Turn on “Save as a 3-second loop” to make a clip from a photo`);
  });

/** The cover in the shapes of other apps; nothing of it is kept here. */
export async function mmSocial(): Promise<void> {
  try {
    // Loaded inside the try, so that a failed download is told like any other error.
    const { mediaEdit } = await import('../../media/editor/editor');
    await mediaEdit(img(open.photos[0]), { ratio: '1:1', title: 'For social', tab: 'social' });
  } catch (error) {
    tell(error);
  }
}

export async function mmSave(button: HTMLButtonElement): Promise<void> {
  // Holds on to this listing's values, as open may be replaced by another listing while the
  // request runs.
  const { id, photos, clips, was } = open;
  // was goes along so that the server can tell what was changed here from what others added
  // meanwhile: a photo missing from both was and photos is not one that was removed here.
  if (!(await sendOnce(button, () => api('PATCH', `team/items/${id}/media`, { photos, clips, was })))) return;
  toast(html`Saved`);
  forgetRecord(id);
  // The sheet is closed only if it still shows the listing that was saved.
  if (open.id === id && $('mmBox')) closeSheet();
  // The catalogue is read again for the app's own copy. If that fails, the save has still gone
  // through, so the error is dropped.
  await readItems().catch(() => {});
}
