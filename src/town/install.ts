import './walk-layer.css';
import { renderMap } from '../map/commit';
import { locateAtStart } from '../map/gps';
import { drawGps } from '../map/gps-dot';
import { labelsDue } from '../map/labels';
import { putUnder } from '../map/overlay';
import { mcInvalidate } from '../map/tile-cache';
import { now } from '../shell/clock';
import { guiding, xsSnap } from '../shell/explore-sheet';
import { XS } from '../shell/explore-state';
import { countInHistory } from '../shell/history';
import { after, around } from '../shell/hooks';
import { type Action, addOperations, call, run } from '../shell/operations-table';
import { openOverlays } from '../shell/overlays';
import { isOpen } from '../shell/sheets';
import { S } from '../shell/state';
import { walkFromPoint } from './distance';
import { startJetties } from './jetties';
import { looksLoad } from './look-table';
import * as operations from './operations';
import { panelOpen, walkPin } from './panel-state';
import { QZV } from './selection';
import { startTides } from './tides';
import { v344Fab, walkFromDetail } from './walk-buttons';
import { trailLayers, walkPins } from './walk-layer';
import { k29WalkLine, outlines } from './walk-line';
import { walkStart } from './walk-start';
import { WALK } from './walk-state';

/** What stands on the map has changed. */
function redraw(): void {
  labelsDue();
  renderMap();
}

/** Somebody is led, or about to say where they stand. */
const leading = (): boolean => WALK.on || WALK.picking;

/** What walking shows over the map, and how back closes it. */
function topmost(): Action | undefined {
  if (S.tab !== 'ramani' || openOverlays().length || isOpen('sheet')) return undefined;
  if (panelOpen()) return call('v344WClose');
  return leading() ? call('endWalk') : undefined;
}

export function installTown(): void {
  addOperations(operations);
  walkFromPoint.give(walkStart);
  guiding.give(leading);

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
    if (leading()) xsSnap('hide');
    else if (XS.state === 'hide') xsSnap('peek');
  });

  around('qzBack', 'walking panel', next => {
    const close = topmost();
    if (!close) return next();
    run(close);
    return 1;
  });
  countInHistory(() => Number(panelOpen()) + Number(leading()));
  around('mapTap', 'walking start', (next, tap) => {
    if (!WALK.picking) return next(tap);
    run(call('walkPinAt', tap.at));
    return true;
  });
  after('mapPressed', 'walk', () => {
    WALK.looked = now();
    if (panelOpen()) run(call('v344WClose'));
  });
  after('openDetail', 'walk', (_, id) => walkFromDetail(id));
  after('xExplore', 'map layers', () => {
    if (panelOpen()) run(call('v344WClose'));
    if (!walkPin.at) return;
    walkPin.at = null;
    redraw();
  });
}

export function startTown(): void {
  v344Fab();
  void locateAtStart();
  startTides();
  startJetties();
  void looksLoad();
}
