import './switch-row.css';
import { type Html, html, type Part } from '../markup';
import { type Action, tap } from '../operations-table';

/** Something that is on or off; a tap changes it. */
export const switchRow = (name: Part, on: boolean, action: Action, line?: Part): Html =>
  html`<button class="x-row" role="switch" aria-checked="${String(on)}" ${tap(action)}><span class="x-row-t"><b>${name}</b>${line && html`<small>${line}</small>`}</span><i class="x-switch" aria-hidden="true"></i></button>`;
