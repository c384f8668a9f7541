import { type Html, html } from '../../shell/markup';
import { k25Find, packageRows } from './find';

/** What somebody sees who has opened the search: nothing here reads words, which take long on a bad line. */

const SHOWN = 4;

export const headed = (title: Html, rows: readonly Html[]): Html[] =>
  rows.length ? [html`<h3 class="sr-h">${title}</h3>`, ...rows] : [];

/** Before anything is typed the search shows those that are asked for most. */
export const inStart = (rows: Html[]): Html[] => [
  ...headed(html`Most used`, packageRows(k25Find('').slice(0, SHOWN))),
  ...rows,
];
