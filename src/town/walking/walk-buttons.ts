import { v30Item } from '../../places/catalogue/find';
import { ki } from '../../shell/icons/icons';
import { html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { $, insert } from '../../shell/page';
import { xXY } from '../streets/distance';

/** The ways into walking: on the map, and in the sheet of everything that has a place. */

const words = html`${ki('walk')}Walk me there`;

/** Beside the button that finds the person: over the explore sheet, and on a wide screen over the map. */
export function v344Fab(): void {
  const walk = html`<button class="wk-fab" ${tap('v344W')}>${words}</button>`;
  insert(document.querySelector('#xs .xs-fabs')!, 'prepend', walk);
  insert(
    $('xs')!,
    'before',
    html`<div class="xs-fabs wk-wide">${walk}<button class="x-me" aria-label="Centre on me" ${tap('centreMe')}>${ki('locate')}</button></div>`,
  );
}

/** Under what a listing is mainly there for. */
export function walkFromDetail(id: string): void {
  const item = v30Item(id);
  const main = $('itemSheet')?.querySelector('.x-stack > :first-child');
  if (item && xXY(item) && main)
    insert(main, 'after', html`<button class="btn plain wide" ${tap('k29Walk', id)}>${words}</button>`);
}
