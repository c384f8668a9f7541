import { v30Item } from '../places/find';
import { ki } from '../shell/icons';
import { html } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { $, insert } from '../shell/page';
import { xXY } from './distance';

/** The ways into walking: on the map, and in the sheet of everything that has a place. */

const words = html`${ki('walk')}Walk me there`;

/** Beside the button that finds the person. */
export function v344Fab(): void {
  const row = document.querySelector('#xs .xs-fabs');
  if (row && !row.querySelector('.wk-fab'))
    insert(row, 'prepend', html`<button class="wk-fab" ${tap('v344W')}>${words}</button>`);
}

/** Under what a listing is mainly there for. */
export function walkFromDetail(id: string): void {
  const item = v30Item(id);
  const main = $('itemSheet')?.querySelector('.x-stack > :first-child');
  if (item && xXY(item) && main)
    insert(main, 'after', html`<button class="btn plain wide" ${tap('k29Walk', id)}>${words}</button>`);
}
