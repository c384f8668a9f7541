import './media-row.css';
import { img } from '../../server/requests/api';
import { ki } from '../../shell/icons/icons';
import { IGI } from '../../shell/icons/igi';
import { type Html, html, join } from '../../shell/markup';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, redraw } from '../../shell/page';
import { filePicker } from '../../shell/parts/file-picker';
import { dropTile, photoNo } from '../../shell/parts/media-tiles';
import { CM, K30 } from '../state';
import type { PostMedia } from '../types';
import { cmAdd, percent, uploadAll } from './uploads';

/** The pictures and films of a post that is being written or changed, as a row of small tiles. */

/** The row of each sheet, by its id: what it shows, and the operations that draw it and take one out. */
const ROWS = {
  cmMedia: { list: () => K30.media, redraw: 'k30Pre', remove: 'k30Rm' },
  ceMedia: { list: () => CM.edit?.media ?? [], redraw: 'cmEditPre', remove: 'cmEditRm' },
} as const;
type Row = keyof typeof ROWS;
type Remove = (typeof ROWS)[Row]['remove'];

/** The tiles; `remove` is called with the place of the one that is to go. */
const cmPreHTML = (list: PostMedia[], remove: Remove): Html =>
  join(list.map((one, at) => tile(one, dropTile(photoNo(at), tap(remove, at)))));

const tile = (one: PostMedia, removing: Html): Html =>
  html`<div class="cm-t ${!one.url && 'coming'}">${picture(one)}${removing}${
    !one.url && html`<i class="cm-bar" data-of="${one.local}" style="width:${percent(one)}"></i>`
  }</div>`;

/** A film shows its first moments, as far as the phone has them. */
function picture({ kind, local, url, poster }: PostMedia): Html {
  const address = local ?? img(url);
  if (kind === 'photo') return html`<img ${address && html`src="${address}"`} alt="">`;
  return html`<video ${address && html`src="${address}#t=0.5"`} ${
    poster && html`poster="${img(poster)}"`
  } muted playsinline preload="metadata"></video><i class="cm-tp">${ki('play')}</i>`;
}

export function cmRow(id: Row): Html {
  const { list, remove } = ROWS[id];
  return html`<div class="cm-pre" id="${id}">${cmPreHTML(list(), remove)}${state(id, list())}</div>`;
}

function state(id: Row, list: PostMedia[]): Html | false {
  const coming = list.filter(({ url }) => !url);
  if (!coming.length) return false;
  if (coming.some(({ prog }) => prog !== undefined)) return html`<p role="status">Uploading…</p>`;
  return html`<p role="status">Upload interrupted, nothing is lost. <button type="button" class="link" ${tap('cmAgain', id)}>Try again</button></p>`;
}

export const drawRow = (id: Row): void => redraw($(id), cmRow(id));

/** The two buttons that fill the row. */
export const cmPickers = (id: Row): Html => {
  const picked = (kind: PostMedia['kind']): Html => on('change', 'cmPick', id, kind, self);
  return html`${filePicker('image', html`${ki('camera')}<span>Photos</span>`, picked('photo'), {
    many: true,
  })}${filePicker('video', html`${IGI.reels()}<span>Video</span>`, picked('video'))}`;
};

const redrawing = (id: Row) => (): void => void run(call(ROWS[id].redraw));

export function cmPick(id: Row, kind: PostMedia['kind'], field: HTMLInputElement): void {
  void cmAdd([...(field.files ?? [])], kind, ROWS[id].list(), redrawing(id));
  // The same file can be picked again.
  field.value = '';
}

/** Goes on with what has not been uploaded yet. */
export const cmAgain = (id: Row): Promise<void> => uploadAll(ROWS[id].list(), redrawing(id));
