import './switch-row.css';
import { type Html, html, type Part } from '../../shell/markup';
import { type Action, tap } from '../../shell/operations-table';

/** Something that is on or off; a tap changes it. */
export const switchRow = (name: Part, on: boolean, action: Action): Html =>
  html`<button class="x-row" role="switch" aria-checked="${String(on)}" ${tap(action)}><span class="x-row-t"><b>${name}</b></span><i class="x-switch" aria-hidden="true"></i></button>`;
