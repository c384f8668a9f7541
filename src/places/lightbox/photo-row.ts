import './photo-row.css';
import { img } from '../../server/requests/api';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { QZVid, smallPhoto, v331IsVid } from '../../shell/storage/light-copies';
import { captionOn, v331Caps, v331Key } from './captions';
import type { LightPicture } from './state';

/** Photos and films beside each other; each opens large, with the others of its row. */

/** For each picture of a row a button to lie over it, in a box of its own that is positioned. */
export function openers(all: readonly LightPicture[]): Html[] {
  void v331Caps(all.map(({ u }) => u));
  return all.map(({ u, cap }, at) => {
    const film = v331IsVid(u);
    return html`<button class="lb-open" aria-label="${label(film ? 'Play the film' : 'Look at the photo')}" ${tap(
      'qzLight',
      all,
      at,
    )}>${film && ki('play')}<small data-cap="${v331Key(u)}">${cap || captionOn(u)}</small></button>`;
  });
}

const still = ({ u, poster }: LightPicture): Html =>
  v331IsVid(u)
    ? html`<video src="${QZVid(img(u))}" ${poster && html`poster="${img(poster)}"`} muted playsinline tabindex="-1" preload="${
        poster ? 'none' : 'metadata'
      }"></video>`
    : html`<img src="${smallPhoto(img(u))}" alt="" loading="lazy" data-lost="parent">`;

/** The first of several photos, large at the head of a sheet; `photoRow` shows the others. */
export const firstPhoto = (photos: readonly string[]): Html =>
  html`<figure class="lb-first"><img src="${img(photos[0])}" alt="" decoding="async" data-lost="parent">${openers(photos.map(u => ({ u })))[0]}</figure>`;

/** A row of small pictures that reaches the edges of its sheet, from one of them on; none without any. */
export function photoRow(pictures: readonly (string | LightPicture)[] = [], from = 0): Html | false {
  const all = pictures.map(one => (typeof one === 'string' ? { u: one } : one));
  const over = openers(all);
  return (
    all.length > from &&
    html`<div class="x-strip tall hscroll">${all.map((one, at) => at >= from && html`<figure>${still(one)}${over[at]}</figure>`)}</div>`
  );
}
