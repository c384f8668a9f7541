import './size-chart.css';
import type { SizeGuide } from '../../places/types';
import { type Html, html } from '../../shell/markup';
import { sheetHead } from '../../shell/parts/parts';

/** The sizes of a shop as its buyers read them. */
export const sizeChart = ({ name, cols, rows, note }: SizeGuide): Html =>
  html`${sheetHead(html`Size guide`, { sub: name })}<div class="size-t"><table><thead><tr>${cols.map(
    heading => html`<th scope="col">${heading}</th>`,
  )}</tr></thead><tbody>${rows.map(row => html`<tr>${row.map(cell => html`<td>${cell}</td>`)}</tr>`)}</tbody></table></div>${
    note && html`<p class="mut">${note}</p>`
  }`;
