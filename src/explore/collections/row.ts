import './collections.css';
import { offline } from '../../server/link/offline-banner';
import { SV } from '../../server/state';
import { type Html, html, nothing } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import type { Collection } from '../types';
import { isShown, K27, k27Cols, k27Pic } from './load';

/** The row "Collections" of the explore sheet. */

const collage = ({ items }: Collection): Html => {
  const photos = items.map(k27Pic).filter(Boolean).slice(0, 3);
  return html`<span class="col-p n${photos.length}">${photos.map(
    photo => html`<img src="${photo}" alt="" loading="lazy" decoding="async" data-lost="remove">`,
  )}</span>`;
};

const card = (one: Collection): Html =>
  html`<button class="col-c" ${tap('k27ColOpen', one.id)}>${collage(one)}<b>${one.title}</b><small>${one.items.length} places and things</small></button>`;

function k27ColHTML(): Html {
  const shown = K27.col.filter(isShown);
  return shown.length
    ? html`<h3>Collections</h3><div class="v39-row hscroll">${shown.map(card)}</div>`
    : nothing;
}

let drawn: string | undefined;

function paint(): void {
  const section = $('v45-col');
  const row = k27ColHTML();
  if (!section || drawn === row.text) return;
  drawn = row.text;
  section.hidden = !drawn;
  draw(section, row);
}

/** Until it is known what stands there the row keeps its place, so that nothing below it moves. */
export function drawCollections(): void {
  // What is known speaks the language of today while it is read anew.
  if (K27.col.length) paint();
  void k27Cols().then(() => {
    if (SV.on || offline()) paint();
  });
}
