import './translate-button.css';
import { type Html, html } from '../shell/markup';
import { self, tap } from '../shell/operations-table';
import { SV } from './state';

export const translateLabel = (): Html => html`🌐 Translate`;

/**
 * Translates what a person wrote, where the town does that. It stands in the same `data-tr` element as the text, which
 * has the class "tr-src".
 */
export const trBtn = (): Html | false =>
  (SV.cfg?.yavo || SV.cfg?.translates) === true &&
  html`<button class="tr-btn" ${tap('trText', self)}>${translateLabel()}</button>`;
