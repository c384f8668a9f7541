/*
 * Shows a sheet that credits the map and the photos. `xCredits` reduces all photos to one for each
 * source link, and `row` draws each of them, as a button that opens the link where there is one.
 */
import { type Html, html } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { sheetHead } from '../shell/parts';
import { openSheet } from '../shell/sheets';
import { allPhotos, isSimilar } from './photos';
import type { PhotoCredit } from './types';

const row = (photo: PhotoCredit): Html => {
  const text = html`<span class="x-row-p"><img src="${photo.f}" alt="" loading="lazy"></span><span class="x-row-t"><b>${
    photo.u ? photo.c : 'Drawings made for this app'
  }</b>${photo.u && html`<small>${isSimilar(photo) ? 'Similar photo' : 'This place'}</small>`}</span>`;
  return photo.u
    ? html`<button class="x-row" ${tap('openExt', photo.u)}>${text}</button>`
    : html`<div class="x-row">${text}</div>`;
};

/** Where the map and the pictures come from, each source once. */
export function xCredits(): void {
  // The first photo of a source stands for all of them, with its picture and its "Similar photo"
  // or "This place". Photos that share an empty link fall together into the one row for drawings.
  const sources = new Map<string, PhotoCredit>();
  for (const photo of Object.values(allPhotos())) if (!sources.has(photo.u)) sources.set(photo.u, photo);
  openSheet(
    html`${sheetHead('🗺 Map data')}<p>Shores partly after Natural Earth; streets, buildings and places drawn for this app.</p><h3>🖼 Photo credits</h3>${
      sources.size
        ? html`<div class="x-card">${[...sources.values()].map(row)}</div>`
        : html`<p class="mut">No photos yet.</p>`
    }`,
  );
}
