import './map.css';
import { xAreaName } from '../shell/explore-sheet';
import { after } from '../shell/hooks';
import { ki } from '../shell/icons';
import { html } from '../shell/markup';
import { addOperations, tap } from '../shell/operations-table';
import { $, insert } from '../shell/page';
import { loadTown } from '../town/loader';
import { applyLook } from './apply-look';
import { areaName } from './area-name';
import { qzTownLoaded } from './arrivals';
import { followSize, renderMap } from './commit';
import { mcDraw, mcInit } from './engine';
import { installGestures } from './gestures';
import { frameHome } from './home';
import { mcLabelData } from './label-data';
import { coastLoaded, installMarkers, startMarkers } from './markers';
import { MC } from './mc';
import * as operations from './operations';

export function installMap(): void {
  addOperations(operations);
  installMarkers();
  xAreaName.give(areaName);
  after('mcInvalidate', 'draw', () => mcDraw());
  after('xCat', 'map pins', () => renderMap());
  after('placeMarked', 'map', () => renderMap());
  for (const arrival of ['placesArrived', 'shopsArrived'] as const)
    after(arrival, 'map names', () => {
      if (MC.ready) mcLabelData();
      renderMap();
    });
}

/** Buttons for those who have a mouse: touch screens zoom by gestures. */
const zoomButtons = () =>
  html`<div class="map-zoom"><button title="Zoom in" ${tap('zoomStep', 1)}>${ki(
    'plus',
  )}</button><button title="Zoom out" ${tap('zoomStep', -1)}>${ki('minus')}</button></div>`;

export function startMap(): void {
  const map = $('mapwrap')!;
  map.tabIndex = 0;
  map.setAttribute('role', 'application');
  map.setAttribute('aria-label', 'Map of Zandrel. Arrow keys move it, plus and minus zoom.');
  insert(map, 'append', zoomButtons());
  mcInit();
  followSize(map);
  applyLook();
  installGestures();
  // Framed, it is drawn as well.
  if (!frameHome()) renderMap();
  startMarkers();
  void loadTown({ town: qzTownLoaded, coast: coastLoaded });
}
