import './compare-table.css';
import type { Word } from '../../words';
import { type Html, html, label, type Part } from '../markup';

/** What is told of each thing: a name, and a cell for every column. */
export type CompareRow = readonly [name: Word, cells: readonly Part[]];

const cells = (row: readonly Part[]): Html => html`<tr>${row.map(cell => html`<td>${cell}</td>`)}</tr>`;

/** The picture and the name over a column. */
export const compared = (picture: Part, name: string): Html =>
  html`<span class="cmp-p">${picture}</span>${name}`;

/** Things side by side, a column for each, with their buttons at the foot. */
export const compareTable = (
  heads: readonly Html[],
  rows: readonly CompareRow[],
  buttons: readonly Html[],
): Html =>
  html`<table class="cmp"><tbody>${cells(heads)}</tbody>${rows.map(
    ([name, row]) =>
      html`<tbody><tr><th scope="rowgroup" colspan="${heads.length}">${label(name)}</th></tr>${cells(row)}</tbody>`,
  )}<tbody>${cells(buttons)}</tbody></table>`;
