import './land-row.css';
import { type Html, html, type Part } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import type { Parcel } from './types';

export const landTile = (): Html => html`<span class="x-square lp-tile">🏷</span>`;

/** A row that closes the sheet, flies to the land and opens its sheet there. */
export const landRow = ({ id, title }: Pick<Parcel, 'id' | 'title'>, line: Part, end?: Part): Html =>
  html`<button class="x-row" ${tap(call('closeSheet'), call('parcelOpen', id))}>${landTile()}<span class="x-row-t"><b>${title}</b><small>${line}</small></span>${end}</button>`;
