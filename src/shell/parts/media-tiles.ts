import { type Html, html } from '../markup';

/** What the tiles of a row are called, for whoever doesn't see them. */
export const photoNo = (at: number): Html => html`Photo ${at + 1}`;
export const videoNo = (at: number): Html => html`Video ${at + 1}`;

/** Takes a tile away. */
export const dropTile = (name: Html, action: Html): Html =>
  html`<button type="button" class="del" aria-label="Remove ${name}" ${action}>✕</button>`;
