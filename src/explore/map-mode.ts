import './map-mode.css';
import { renderMap } from '../map/commit';
import { locateQuietly } from '../map/gps/gps';
import { hereNow } from '../map/gps/position';
import { animateVB } from '../map/moving/transitions';
import { V348 } from '../map/pins/culling';
import type { MapPoint } from '../map/types';
import { llXY, MAP_H, MAP_W } from '../map/units';
import { mk, vb } from '../map/view';
import { areaPoint } from '../places/catalogue/area-points';
import { countInHistory } from '../shell/back/history';
import { openOverlays } from '../shell/back/overlays';
import { wait } from '../shell/clock';
import { xsSnap } from '../shell/explore/explore-sheet';
import { XS } from '../shell/explore/explore-state';
import { after, around } from '../shell/hooks';
import { ki } from '../shell/icons/icons';
import { html } from '../shell/markup';
import { tap } from '../shell/operations-table';
import { $, insert, redraw } from '../shell/page';
import { anySheet } from '../shell/sheets/sheets';
import { S } from '../shell/state';
import { go } from '../shell/views/views';
import { MENU, mapMenu } from './map-menu';

/** The map on its own: at its lowest the explore sheet leaves the screen to the map, and a bar at the side leads back. */

const mapOn = (): boolean => XS.state === 'low';

/** About two kilometres, in map units. */
const AROUND = 45;
/** So long the position of the person is waited for, ms. */
const PATIENCE = 6500;

/** The person, when they are on the map. */
function whereIAm(): MapPoint | undefined {
  const gps = hereNow();
  const at = gps && llXY(gps.lat, gps.lng);
  return at && at[0] >= 0 && at[0] <= MAP_W && at[1] >= 0 && at[1] <= MAP_H ? at : undefined;
}

/** Brings the map to the person, else to the area that is explored; who moves it meanwhile has chosen already. */
async function v343Zoom(): Promise<void> {
  const before = vb.join();
  await Promise.race([locateQuietly(), wait(PATIENCE)]);
  if (!mapOn() || vb.join() !== before) return;
  const area = areaPoint(XS.area) ?? areaPoint('Shela')!;
  animateVB(mk(...(whereIAm() ?? llXY(...area)), AROUND), 700);
}

/** Gives the screen to the map. */
export function v343Map(): void {
  if (S.tab !== 'ramani') go('ramani');
  xsSnap('low');
  void v343Zoom();
}

export const v343MapClose = (): void => xsSnap('peek');

/** The bar at the side, while the map has the screen to itself. */
export function v343Lay(): void {
  const bar = $('k13lay');
  if (!mapOn()) {
    MENU.open = false;
    // Only this map says what it shows. Whoever closes a place that it showed is back on it.
    if (V348.int && XS.mode !== 'place') {
      V348.int = null;
      renderMap();
    }
  }
  $('v-ramani')!.toggleAttribute('data-menu', MENU.open);
  if (!mapOn()) return bar?.remove();
  redraw(
    bar ?? insert($('v-ramani')!, 'append', html`<div id="k13lay"></div>`),
    html`<div id="k13lay"><button class="k13b" aria-label="Back to Explore" title="Back to Explore" ${tap('v343MapClose')}>${ki('close')}</button>${mapMenu()}</div>`,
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
