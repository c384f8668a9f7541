import './map.css';
import { onOverlayChange, overlayOpen } from '../shell/back/overlays';
import { wait } from '../shell/clock';
import { xAreaName, xsSnap } from '../shell/explore/explore-sheet';
import { XS } from '../shell/explore/explore-state';
import { after } from '../shell/hooks';
import { ki } from '../shell/icons/icons';
import { laidOut } from '../shell/laid-out';
import { html } from '../shell/markup';
import { addOperations, tap } from '../shell/operations-table';
import { $, draw, insert } from '../shell/page';
import { k29T } from '../shell/text/words';
import { loadTown } from '../town/streets/loader';
import { areaName } from './area-name';
import { followSize, renderArrivals, renderMap } from './commit';
import { beginAhead, mcDraw, mcInit } from './engine';
import { qzTownLoaded } from './ground/arrivals';
import { applyLook } from './looks/apply-look';
import { MC } from './mc';
import { installGestures } from './moving/gestures';
import { frameHome, v332Fit } from './moving/home';
import * as operations from './operations';
import { measureNames } from './overview/overview';
import { coastLoaded, installMarkers, startMarkers } from './pins/markers';
import { restOverlay } from './pins/overlay-view';
import { measureControls } from './pins/pin-names';
import { setBox, vb } from './view';

export function installMap(): void {
  addOperations(operations);
  installMarkers();
  xAreaName.give(areaName);
  after('mcInvalidate', 'draw', () => mcDraw());
  after('mcPendingRedo', 'draw', () => mcDraw());
  after('xCat', 'map pins', () => renderMap());
  onOverlayChange(onlyMap);
  for (const arrival of ['placesArrived', 'shopsArrived'] as const)
    after(arrival, 'map names', () => void drawNames());
}

/** Where the sheet was that a picker has put aside. */
let sheetWas = XS.state;

/** While a place or a way is chosen on the map, or the team works there, nothing else lies on it. */
function onlyMap(): void {
  const chosen = (['qzpick', 'actPick', 'svyBar', 'meBar'] as const).some(overlayOpen);
  const frame = $('frame')!;
  if (frame.matches('.picking') === chosen) return;
  frame.classList.toggle('picking', chosen);
  if (chosen) sheetWas = XS.state;
  xsSnap(chosen ? 'hide' : sheetWas);
}

async function drawNames(): Promise<void> {
  if (MC.ready) (await import('./labels/label-data')).mcLabelData();
  void renderArrivals();
}

/** Buttons for those who have a mouse: touch screens zoom by gestures. */
const zoomButtons = () =>
  html`<button aria-label="Zoom in" ${tap('zoomStep', 1)}>${ki(
    'plus',
  )}</button><button aria-label="Zoom out" ${tap('zoomStep', -1)}>${ki('minus')}</button>`;

/** What the map says, in the current language. */
function drawWords(): void {
  $('mapwrap')!.ariaLabel = k29T('Map of Zandrel. Arrow keys move it, plus and minus zoom.');
  draw(document.querySelector('.map-zoom'), zoomButtons());
}

/** So long the names on the map wait for its first picture, ms. */
const SOON = 250;

/** Each step is a task of its own: a slow phone answers touches in between. */
export async function startMap(): Promise<void> {
  const map = $('mapwrap')!;
  map.tabIndex = 0;
  map.setAttribute('role', 'application');
  insert(map, 'append', html`<i class="map-waits"></i><div class="map-zoom"></div>`);
  drawWords();
  after('langApply', 'map', () => {
    drawWords();
    renderMap();
  });
  mcInit();
  applyLook();
  installGestures();
  const home = v332Fit();
  if (home) {
    setBox(vb, home);
    restOverlay();
  }
  const begun = beginAhead();
  await wait(0);
  await measureNames();
  // The islands come before their names, if they come soon.
  await Promise.race([begun, wait(SOON)]);
  void begun.then(() => loadTown({ town: qzTownLoaded, coast: coastLoaded }));
  // Nothing has been drawn on the map yet: to measure now costs nothing.
  measureControls();
  // The ground is painted in one frame, what stands on it in the next.
  await laidOut();
  // Framed, it is drawn as well.
  if (!frameHome()) renderMap();
  followSize(map);
  startMarkers();
}
