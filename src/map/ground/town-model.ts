import { DB } from '../../places/catalogue/db';
import { inSlices } from '../../shell/slices';
import { FILES, ST } from '../../town/state';
import { applySmFix, stLink } from '../../town/streets/link';
import { stInit } from '../../town/streets/model';
import type { Building, Lane } from '../../town/types';
import { boxOf, growBox, MCU, outlineBox, scaled } from '../geometry';
import { gNew } from '../grid';
import { mcLabelData } from '../labels/label-data';
import { MC } from '../mc';
import type { LayoutFile, MapPoint } from '../types';
import { artBeside } from './art';
import { MC_LANE_X } from './lane-width';
import { MC_LW, OTHER_LW } from './lanes';
import { makeLayout, mcLayoutKey, takeLayout } from './layout';
import { addHouse } from './made-houses';
import { paintTown } from './town-paint';

/** Surveyed buildings are drawn a little smaller, so that lanes show between them. */
const SHRINK = 0.92;

/** It is made in steps that a slow phone takes between two frames. */
let work: Generator<void> | undefined;

/** Makes the town as it is painted, once its data are there. True when it is ready. */
export function mcPrepare(): boolean {
  while (!MC.ready && advance());
  return MC.ready;
}

/** The same without holding the page up. */
export const mcPrepareSoon = (): Promise<void> => inSlices(() => !MC.ready && advance());

/** The streets or the surveys have changed: the town is made afresh when it is next drawn. */
export function mcReset(): void {
  work = undefined;
  MC.ready = false;
}

/** Does one step; false when there is none left, or the data are still on the way. */
function advance(): boolean {
  if (!work) {
    if (!stInit() || !DB.shelaMap.length) return false;
    applySmFix();
    const packaged = packagedLayout();
    // A layout made here grows on land only, so it waits for the coast.
    if (!packaged && !MC.GEO) return false;
    work = painted(packaged);
  }
  if (!work.next().done) return true;
  work = undefined;
  return false;
}

/** The layout that came with the town, when it was made for this town and these places. */
export function packagedLayout(): LayoutFile | undefined {
  const layout = FILES.QZ_LAYOUT;
  return layout?.key === mcLayoutKey() ? layout : undefined;
}

/** The streets as they are painted, in steps. */
export function* painted(packaged?: LayoutFile): Generator<void> {
  stLink();
  yield;
  empty();
  ST.paths.forEach(addLane);
  MC.vbox = growBox(boxOf(DB.shelaMap.map(({ x, y }): MapPoint => [x, y])), 4);
  yield;
  for (const [i, building] of ST.b.entries()) {
    addBuilding(building);
    if (i % 200 === 0) yield;
  }
  MC.layoutUsed = !!packaged;
  if (packaged) takeLayout(packaged);
  else yield* makeLayout();
  mcLabelData();
  MC.extraArt = artBeside();
  MC.paint = paintTown;
  MC.ready = true;
}

function empty(): void {
  Object.assign(MC, { L: [], LG: undefined, B: [], BG: gNew(), plants: [], pid: [], mask: undefined });
  Object.assign(MC, { byId: new Map(), byPlace: new Map() });
}

function addLane(lane: Lane): void {
  const metres = lane.wm ? lane.wm * MC_LANE_X : (MC_LW[lane.k] ?? OTHER_LW);
  const { id, k, pts, bb } = lane;
  MC.L.push({ id, k, pts, bb, lane, w: metres * MCU });
}

function addBuilding(b: Building): void {
  const { id, k, c, area, sm: place } = b;
  const pts = scaled(b.pts, c, SHRINK);
  addHouse({ id, k, pts, c, area, bb: outlineBox(pts), b, place });
}
