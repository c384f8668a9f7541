import { DB } from '../places/db';
import type { ShelaPlace } from '../places/types';
import { applySmFix, stInit, stLink } from '../town/model';
import { ST } from '../town/state';
import type { Building, Lane } from '../town/types';
import { boxOf, growBox, MCU, scaled, segmentBox } from './geometry';
import { gAdd, gNew } from './grid';
import { mcLabelData } from './label-data';
import { MC_LANE_X, MC_LW, OTHER_LW } from './lanes';
import { makeLayout, mcLayoutKey, takeLayout } from './layout';
import { addHouse } from './made-houses';
import { MC } from './mc';
import type { CanvasLane, MapPoint } from './types';

/** Surveyed buildings are drawn a little smaller, so that lanes show between them. */
const SHRINK = 0.92;

/** Makes the town as it is painted, once its data are there. True when it is ready. */
export function mcPrepare(): boolean {
  if (MC.ready) return true;
  if (!stInit() || !DB.shelaMap.length) return false;
  applySmFix();
  stLink();
  const packaged = MC.QZ_LAYOUT?.key === mcLayoutKey() ? MC.QZ_LAYOUT : undefined;
  // A layout made here grows on land only, so it waits for the coast.
  if (!packaged && !MC.GEO) return false;
  empty();
  ST.paths.forEach(addLane);
  MC.vbox = growBox(boxOf(DB.shelaMap.map(({ x, y }): MapPoint => [x, y])), 4);
  ST.b.forEach(addBuilding);
  MC.layoutUsed = !!packaged;
  if (packaged) takeLayout(packaged);
  else makeLayout();
  mcLabelData();
  MC.ready = true;
  return true;
}

function empty(): void {
  Object.assign(MC, { L: [], LG: gNew(), B: [], BG: gNew(), PL: [], PG: gNew(), mask: undefined });
  MC.byId.clear();
  MC.byPlace.clear();
}

function addLane(lane: Lane): void {
  const metres = lane.wm ? lane.wm * MC_LANE_X : (MC_LW[lane.k] ?? OTHER_LW);
  const drawn: CanvasLane = {
    id: lane.id,
    k: lane.k,
    pts: lane.pts,
    bb: lane.bb,
    lane,
    w: metres * MCU,
  };
  MC.L.push(drawn);
  for (let i = 1; i < lane.pts.length; i++) {
    const [a, b] = [lane.pts[i - 1]!, lane.pts[i]!];
    const bb = segmentBox(a, b);
    gAdd(MC.LG, growBox(bb, 0.1), { a, b, lane: drawn, bb });
  }
}

function addBuilding(b: Building): void {
  const { id, k, c, area, sm: place } = b;
  const [[x0, y0], [x1, y1]] = scaled(
    [
      [b.bb[0], b.bb[1]],
      [b.bb[2], b.bb[3]],
    ],
    c,
    SHRINK,
  ) as [MapPoint, MapPoint];
  addHouse({ id, k, pts: scaled(b.pts, c, SHRINK), c, area, bb: [x0, y0, x1, y1], b, place });
}

/** Where a printed-map place stands on the canvas map: in its house, when it has one. */
export function mcPlaceXY(place: ShelaPlace): MapPoint {
  const house = MC.ready ? MC.byPlace.get(place.id) : undefined;
  return house ? house.c : [place.x, place.y];
}
