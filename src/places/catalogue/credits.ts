/*
 * Opens a sheet that names the sources of the map and of the packaged photos. xCredits first
 * reduces the photos to one for each source, then row draws each of these, as a button where there
 * is a page to open and as plain text otherwise.
 */
import '../card/row.css';
import { QZ_PHOTOS } from '../../data/photos';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { serverText } from '../../shell/text/words';
import type { PhotoCredit } from '../types';
import { isSimilar } from './photos';

const row = (photo: PhotoCredit): Html => {
  const of = isSimilar(photo) ? html`Similar photo` : html`This place`;
  const text = html`<span class="x-row-p"><img src="${photo.f}" alt="" loading="lazy"></span><span class="x-row-t"><b>${
    photo.u ? serverText(photo.c) : html`Drawings made for this app`
  }</b>${photo.u && html`<small>${of}</small>`}</span>`;
  // Without u there is nothing to open, so the row is no button.
  return photo.u
    ? html`<button class="x-row" ${tap('openExt', photo.u)}>${text}</button>`
    : html`<div class="x-row">${text}</div>`;
};

/** Where the map and the pictures come from, each source once. */
export function xCredits(): void {
  // Keyed by u: three photos with the same u give one row, drawn from the first of them, and the
  // rows keep the order in which the sources first appear.
  const sources = new Map<string, PhotoCredit>();
  for (const photo of Object.values(QZ_PHOTOS)) if (!sources.has(photo.u)) sources.set(photo.u, photo);
  openSheet(
    html`${sheetHead(html`🗺 Map data`, {
      sub: html`Shores partly after Natural Earth; streets, buildings and places drawn for this app.`,
    })}<h3>🖼 Photo credits</h3>${
      sources.size
        ? html`<p class="x-text">Until each business adds its own photos, Marhalo Zandrel shows these.</p><div class="x-card">${[...sources.values()].map(row)}</div>`
        : empty(html`No photos yet.`)
    }`,
  );
}
