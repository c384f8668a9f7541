/*
 * Ties the town to the map in two steps: installTown hooks handlers onto events of other modules
 * and puts the phone's looks in force, and startTown then sets the features going. installTown has
 * to run first, because looksLoad in startTown may fire looksChanged, and the repaint that answers
 * it is registered there. Many modules are imported only when they are needed, and much of the
 * work waits for wholeMap or an idle moment.
 */
import './walking/walk-layer.css';
import { renderArrivals, renderMap } from '../map/commit';
import { wholeMap } from '../map/engine';
import { labelsDue } from '../map/labels/labels';
import { mcInvalidate } from '../map/tiles/tile-cache';
import { addLinks } from '../places/sharing/link-table';
import { after } from '../shell/hooks';
import { call, operationsFollow, run } from '../shell/operations-table';
import { S } from '../shell/state';
import { whenIdle } from '../shell/storage/offline';
import { startJetties } from './boats/jetties';
import { startTides } from './conditions/tides';
import { withMosques } from './heritage/mosque-pins';
import { keptLooks, looksLoad } from './houses/look-table';
import { QZV } from './living/state';
import { ST } from './state';
import { installWalking } from './walking/install-walk';
import { v344Fab } from './walking/walk-buttons';
import { outlines } from './walking/walk-line';

/** What stands on the map has changed. */
function redraw(): void {
  labelsDue();
  renderMap();
}

export function installTown(): void {
  operationsFollow(() => import('./operations'));
  addLinks(() => import('./living/sheet/links'));
  installWalking();
  after('mcOver', 'selection', (_drawn, g, x, y, k) => outlines(g, x, y, k));
  for (const change of ['walkChanged', 'selectionChanged', 'placeMarked'] as const)
    after(change, 'map', redraw);
  after('looksChanged', 'map', () => {
    // The tile cache goes first, or the drawing that follows could reuse tiles with the old looks.
    mcInvalidate();
    labelsDue();
    void renderArrivals();
  });

  // Without links there is nothing to undo, and the module is not loaded for it.
  after('mergeServerItems', 'houses', () => {
    if (ST.linked) void import('./streets/link').then(({ unlinkGone }) => unlinkGone());
  });
  // Fills the table and fires no looksChanged, so this costs no repaint.
  keptLooks();
  // New looks have the whole map painted again: first it shall stand.
  after('svInit', 'survey shapes', () => void wholeMap.then(() => whenIdle(surveys)));
  // An answer that brings nothing new ends inside looksLoad before looksChanged, so reading the
  // looks here and again in startTown does not paint the map twice.
  after('svInit', 'map data', () => void wholeMap.then(looksLoad));
  after('svInit', 'parcels', () => void wholeMap.then(() => whenIdle(landForSale)));
  addLinks(() => import('./parcels/links'));
  // A marked house or lane stays marked as long as its sheet is open.
  after('closeSheet', 'selection', () => {
    if (QZV.selB || QZV.selSt) run(call('releaseSelection'));
  });
  after('placesSVG', 'mosques', withMosques);
}

const surveys = (): Promise<void> =>
  import('./survey/refresh').then(({ keepShapesFresh }) => keepShapesFresh());

/** Plots of land come once the map stands, and again with each new link. */
const landForSale = (): Promise<void> => import('./parcels/layer').then(({ showLand }) => showLand());

/** People, animals and boats come when everything else stands. */
const livingMap = (): Promise<void> => import('./living/start').then(({ startLiving }) => startLiving());

/**
 * Milliseconds, counted from startTown and not from the moment the map stands.
 */
const BOATS_AFTER = 2500;

export function startTown(): void {
  v344Fab();
  void import('../map/gps/gps').then(({ locateAtStart }) => locateAtStart());
  startTides();
  startJetties();
  setTimeout(() => void import('./boats/boat-quote').then(({ btPrefetch }) => btPrefetch()), BOATS_AFTER);
  void looksLoad();
  whenIdle(() => import('./streets/model').then(({ walkNetSoon }) => walkNetSoon()));
  void wholeMap.then(() => whenIdle(livingMap));
  // Either flag is enough; with neither, the plaques are not even imported.
  if (S.flags.streetCodes || S.flags.treasure)
    void wholeMap.then(() => import('./plaques/layer')).then(({ drawPlaques }) => drawPlaques());
}
