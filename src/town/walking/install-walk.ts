import { renderMap } from '../../map/commit';
import { drawGps } from '../../map/gps/gps-dot';
import { placeTapped } from '../../map/moving/map-taps';
import type { MapLayer } from '../../map/pins/overlay';
import { standsFirst } from '../../map/pins/pin-room';
import { countInHistory, syncHistory } from '../../shell/back/history';
import { openOverlays } from '../../shell/back/overlays';
import { now } from '../../shell/clock';
import { guiding, xsSnap } from '../../shell/explore/explore-sheet';
import { XS } from '../../shell/explore/explore-state';
import { after, around, before } from '../../shell/hooks';
import { xIsWide } from '../../shell/motion';
import { type Action, call, run } from '../../shell/operations-table';
import { anySheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { pressDone } from '../../shell/touch/tap-guard';
import { walkFromPoint } from '../streets/distance';
import { panelOpen, walkPin } from './panel-state';
import { walkWordsAnew } from './walk-buttons';
import { trailLayers, walkPins, walkRoom } from './walk-layer';
import { k29WalkLine } from './walk-line';
import { phoneAt, phoneErrs, saidHere, walkStart } from './walk-start';
import { WALK } from './walk-state';

/** What walking adds to the map, to the sheets and to the ways back. */

/** Somebody is led, or about to say where they stand. */
const leading = (): boolean => WALK.on || WALK.picking;

/** What walking shows over the map, and how back closes it. */
function topmost(): Action | undefined {
  if (S.tab !== 'ramani' || openOverlays().length || anySheet()) return undefined;
  if (panelOpen()) return call('v344WClose');
  if (leading()) return call('endWalk');
  return S.trail ? call('endTrail') : undefined;
}

export function installWalking(): void {
  walkFromPoint.give(() => walkStart() ?? phoneAt());
  guiding.give(leading);
  standsFirst.give(walkRoom);

  // Ways lie above everything that stands on the map, and people above their way.
  after('mapLayers', 'ways', layers => {
    const people = ({ name }: MapLayer): boolean => name === 'position';
    return [
      ...layers.filter(layer => !people(layer)),
      ...trailLayers(),
      walkPins(),
      ...layers.filter(people),
    ];
  });
  after('mcOver', 'walk', (_drawn, g, x, y, k) => k29WalkLine(g, x, y, k));
  after('applyVB', 'position', () => drawGps());
  after('renderMap', 'position', () => drawGps());

  // The pin goes as soon as somebody has moved on from it.
  after('positionChanged', 'said place', () => {
    const said = saidHere();
    phoneErrs();
    if (said && !saidHere()) renderMap();
  });

  // While somebody is led, the explore sheet keeps out of the way.
  after('drawWalkBar', 'explore sheet', () => {
    const away = XS.state === 'hide';
    if (leading() && !away && !xIsWide()) xsSnap('hide');
    if (!leading() && away && !S.trail) xsSnap('peek');
    syncHistory();
  });

  after('langApply', 'walking', walkWordsAnew);

  around('qzBack', 'walking panel', next => {
    const close = topmost();
    if (!close) return next();
    run(close);
    return 1;
  });
  countInHistory(() => [panelOpen(), leading(), S.trail !== null].filter(Boolean).length);
  around('mapTap', 'walking start', (next, tap) => {
    if (!WALK.picking) return next(tap);
    const place = placeTapped(tap);
    run(place ? call('walkPinAt', [...place], true) : call('walkPinAt', tap.at));
    return true;
  });
  after('mapPressed', 'walk', () => {
    WALK.looked = now();
    if (!panelOpen()) return;
    pressDone();
    run(call('v344WClose', true));
  });
  // The panel belongs to the map.
  before('go', 'walking panel', tab => {
    if (tab !== 'ramani' && panelOpen()) run(call('v344WClose', true));
  });
  after('xExplore', 'map layers', () => {
    if (panelOpen()) run(call('v344WClose', true));
    if (S.trail) run(call('endTrail'));
    if (!walkPin.at) return;
    walkPin.at = null;
    renderMap();
  });
}
