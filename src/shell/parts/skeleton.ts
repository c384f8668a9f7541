import { type Html, html } from '../markup';

const line = (width: number) => html`<i class="v38-line" style="width:${width}%"></i>`;

/** What a sheet shows while its content is on the way. Open it as it is: a sheet knows it by being this one. */
export const V38_SK = html`<div class="v38-sk" role="status" aria-busy="true"><i class="v38-pic"></i>${line(70)}${line(45)}<div
  class="v38-tiles"><i></i><i></i><i></i><i></i></div>${line(70)}${line(45)}</div>`;

/** A line that is on its way. */
export const loadingLine = (): Html => html`<p class="k22sk" role="status">Loading…</p>`;

/** A few lines that are on their way into an open sheet. */
export const greyLines = (): Html =>
  html`<div class="v38-sk" role="status" aria-busy="true">${[70, 45, 70].map(line)}</div>`;
