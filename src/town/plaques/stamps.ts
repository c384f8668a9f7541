/*
 * Builds the passport's part about the hunt from the stored progress and the fixed tables. It only
 * reads, so it has to be built again to show a new stamp or find.
 */
import './plaques.css';
import { emblem, type Html, html, label } from '../../shell/markup';
import { FINDS, hunt, PLAQUES } from './table';

/**
 * The label says the same in figures: 3 of 10 stamps read "3 / 10".
 */
export const bar = (done: number, all: number): Html =>
  html`<progress class="pq-bar" max="${all}" value="${done}" aria-label="${done} / ${all}"></progress>`;

/** What the passport holds besides the stamps of places. */
export function plaqueStamps(): Html {
  // The bar counts `stamps` as it is, relying on `scanCode` to store each plaque only once.
  const { stamps, finds } = hunt();
  return html`<p class="mut">Every plaque you scan is a stamp.</p>${bar(
    stamps.length,
    PLAQUES.length,
  )}<div class="pq-all">${PLAQUES.map(({ id }) =>
    stamps.includes(id) ? html`<span class="xc on">✓ ${id}</span>` : html`<span class="xc">▣ ${id}</span>`,
  )}</div><h3>Hidden things found</h3><div class="x-card">${FINDS.map(
    ({ id, emoji, text, by }) =>
      html`<p class="x-row"><span class="x-row-i">${emblem(emoji)}</span><span class="x-row-t">${label(text)}${
        by && html`<small>placed by ${label(by)}</small>`
      }</span>${finds.includes(id) ? '✓' : '—'}</p>`,
  )}</div>`;
}
