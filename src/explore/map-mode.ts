import './map-mode.css';
import { countInHistory } from '../shell/back/history';
import { openOverlays } from '../shell/back/overlays';
import { xsSnap } from '../shell/explore/explore-sheet';
import { XS } from '../shell/explore/explore-state';
import { after, around } from '../shell/hooks';
import { ki } from '../shell/icons/icons';
import { html } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { $, insert } from '../shell/page';
import { anySheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { go } from '../shell/views/views';

/** The map on its own: at its lowest the explore sheet leaves the screen to the map, and a bar at the side leads back. */

const mapOn = (): boolean => XS.state === 'low';

export function v343Map(): void {
  if (S.tab !== 'ramani') go('ramani');
  xsSnap('low');
}

export const v343MapClose = (): void => xsSnap('peek');

/** The bar at the side, while the map has the screen to itself. */
function v343Lay(): void {
  const bar = $('k13lay');
  if (!mapOn()) bar?.remove();
  else if (!bar)
    insert(
      $('v-ramani')!,
      'append',
      html`<div id="k13lay"><button aria-label="Back to Explore" title="Back to Explore" ${tap('v343MapClose')}>${ki('close')}</button></div>`,
    );
}

export function startMapMode(): void {
  after('xsSnap', 'low map mode', () => v343Lay());
  after('drawNav', 'low map mode', () => {
    if (mapOn() && S.tab !== 'ramani') v343MapClose();
  });
  around('qzBack', 'view-map mode', next => {
    if (!mapOn() || anySheet() || openOverlays().length) return next();
    v343MapClose();
    return 1;
  });
  countInHistory(() => Number(mapOn()));
  v343Lay();
}
