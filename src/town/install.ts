import './walk-layer.css';
import { renderMap } from '../map/commit';
import { drawGps } from '../map/gps-dot';
import { labelsDue } from '../map/labels';
import { putUnder } from '../map/overlay';
import { mcInvalidate } from '../map/tile-cache';
import { guiding, xsSnap } from '../shell/explore-sheet';
import { XS } from '../shell/explore-state';
import { countInHistory } from '../shell/history';
import { after, around } from '../shell/hooks';
import { addOperations, call, run } from '../shell/operations-table';
import { $ } from '../shell/page';
import { walkFromPoint } from './distance';
import { startJetties } from './jetties';
import { looksLoad } from './look-table';
import * as operations from './operations';
import { QZV } from './selection';
import { startTides } from './tides';
import { trailLayers, walkPins } from './walk-layer';
import { k29WalkLine, outlines } from './walk-line';
import { walkPin } from './walk-pin';
import { walkStart } from './walk-start';
import { WALK } from './walk-state';

const panelOpen = (): boolean => $('k15w')?.classList.contains('on') ?? false;

/** What stands on the map has changed. */
function redraw(): void {
  labelsDue();
  renderMap();
}

export function installTown(): void {
  addOperations(operations);
  walkFromPoint.give(walkStart);
  guiding.give(() => WALK.on);

  after('mapLayers', 'trail', layers =>
    trailLayers().reduce((all, layer) => putUnder(all, 'position', layer), layers),
  );
  after('mapLayers', 'walk', layers => putUnder(layers, 'position', walkPins()));
  after('mcOver', 'selection', (_drawn, g, x, y, k) => outlines(g, x, y, k));
  after('mcOver', 'walk', (_drawn, g, x, y, k) => k29WalkLine(g, x, y, k));
  after('applyVB', 'position', () => drawGps());
  after('renderMap', 'position', () => drawGps());
  for (const change of ['walkChanged', 'selectionChanged', 'placeMarked', 'placesArrived'] as const)
    after(change, 'map', redraw);
  after('looksChanged', 'map', () => {
    mcInvalidate();
    redraw();
  });

  after('svInit', 'map data', () => void looksLoad());
  // A marked house or lane stays marked as long as its sheet is open.
  after('closeSheet', 'selection', () => {
    if (QZV.selB || QZV.selSt) run(call('releaseSelection'));
  });
  // While somebody is led, the explore sheet keeps out of the way.
  after('drawWalkBar', 'explore sheet', () => {
    if (WALK.on) xsSnap('hide');
    else if (XS.state === 'hide') xsSnap('peek');
  });

  around('qzBack', 'walking panel', next => {
    if (!panelOpen()) return next();
    run(call('v344WClose'));
    return 1;
  });
  countInHistory(() => Number(panelOpen()));
  after('xExplore', 'map layers', () => {
    if (panelOpen()) run(call('v344WClose'));
    if (!walkPin.at) return;
    walkPin.at = null;
    redraw();
  });
}

export function startTown(): void {
  startTides();
  startJetties();
  void looksLoad();
}
