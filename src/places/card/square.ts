import { emblem, type Html, html } from '../../shell/markup';

/** The icon of an industry or a category, on its colour. */
export const square = (colour = '#9e5a26', emoji = '📍'): Html =>
  html`<span class="x-square" style="background:${colour}22">${emblem(emoji)}</span>`;
