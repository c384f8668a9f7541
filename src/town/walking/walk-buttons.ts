import { ki } from '../../shell/icons/icons';
import { html } from '../../shell/markup';
import { call, run, tap } from '../../shell/operations-table';
import { $, draw, insert } from '../../shell/page';
import { panelOpen } from './panel-state';

/** The ways into walking: on the map, and in the sheet of everything that has a place. */

const words = () => html`${ki('walk')}Walk me there`;

/** Beside the button that finds the person: over the explore sheet, and on a wide screen over the map. */
export function v344Fab(): void {
  const walk = html`<button class="wk-fab" ${tap('v344W')}>${words()}</button>`;
  insert(document.querySelector('#xs .xs-fabs')!, 'prepend', walk);
  insert(
    $('xs')!,
    'before',
    html`<div class="xs-fabs wk-wide">${walk}<button class="x-me" aria-label="Centre on me" ${tap('centreMe')}>${ki('locate')}</button></div>`,
  );
}

/** What walking shows over the map, in another language. */
export function walkWordsAnew(): void {
  for (const button of document.querySelectorAll('.wk-fab')) draw(button, words());
  if ($('walkBar')) void import('./walk-bar').then(({ barAnew }) => barAnew());
  if (panelOpen()) run(call('whereToAgain'));
}
