import './translate-button.css';
import { SV } from '../../server/state';
import { type Html, html } from '../markup';
import { self, tap } from '../operations-table';

export const translateLabel = (): Html => html`🌐 Translate`;

/**
 * Translates what a person wrote, where the town's assistant does that. It stands in the same `data-tr` element as the
 * text, which has the class "tr-src".
 */
export const trBtn = (): Html | false =>
  SV.cfg?.yavo === true && html`<button class="tr-btn" ${tap('trText', self)}>${translateLabel()}</button>`;
