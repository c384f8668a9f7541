import { boxOf, growBox, MCU, onSegment, outlineBox, polyArea, polyCentroid } from '../../map/geometry';
import type { Box, MapPoint } from '../../map/types';
import { llXY, xyLL } from '../../map/units';
import { DB } from '../../places/catalogue/db';
import { smById } from '../../places/village/printed-map';
import { guard } from '../../shell/fault';
import { JETTY, ST } from '../state';
import { svApplyNames } from '../streets/link';
import { svApplyShapes } from '../streets/model';
import type { Building, Lane } from '../types';
import { surveyShapes } from './shapes';
import type { SurveyShapes } from './types';

/** Puts what surveyors have measured into the town: its lanes, houses and trees, and the names in their houses. */

const pointsOf = (list: readonly [number, number][]): MapPoint[] => list.map(at => llXY(...at));

/** Where the town is no longer what it was when its pictures were made. */
const changed = (...shapes: ({ bb: Box } | undefined)[]): void => {
  for (const shape of shapes) if (shape) ST.surveyed.push(shape.bb);
};

/** An end of a lane joins the point of another lane so near, or else a lane that passes so near; map units. */
const TO_POINT = 2.5 * MCU;
const TO_LANE = 4 * MCU;
/** At the ends of a stretch of lane its own points count. */
const INSIDE = [0.02, 0.98] as const;

/** Lanes meet only where they share a point: the end of a measured lane takes that of the lane it leads to. */
function joined(end: MapPoint, replaced?: Lane): MapPoint {
  const [x, y] = end;
  const away = ([px, py]: Readonly<MapPoint>): number => Math.hypot(px - x, py - y);
  const near = ST.paths.filter(({ id, k, bb }) => {
    if (k === JETTY || id === replaced?.id) return false;
    const [x0, y0, x1, y1] = growBox(bb, TO_LANE);
    return x >= x0 && x <= x1 && y >= y0 && y <= y1;
  });
  let point: MapPoint | undefined;
  let least = TO_POINT;
  for (const { pts } of near)
    for (const other of pts) if (away(other) < least) [point, least] = [other, away(other)];
  if (point) return [...point];

  let foot: { lane: Lane; after: number; at: MapPoint } | undefined;
  least = TO_LANE;
  for (const lane of near)
    for (let i = 1; i < lane.pts.length; i++) {
      const [a, b] = [lane.pts[i - 1]!, lane.pts[i]!];
      const at = onSegment(x, y, a, b);
      const share = Math.hypot(at[0] - a[0], at[1] - a[1]) / (Math.hypot(b[0] - a[0], b[1] - a[1]) || 1);
      if (share <= INSIDE[0] || share >= INSIDE[1] || away(at) >= least) continue;
      foot = { lane, after: i, at };
      least = away(at);
    }
  if (!foot) return end;
  foot.lane.pts.splice(foot.after, 0, foot.at);
  return [...foot.at];
}

const lengthOf = (pts: readonly MapPoint[]): number =>
  pts.slice(1).reduce((sum, [x, y], i) => sum + Math.hypot(x - pts[i]![0], y - pts[i]![1]), 0);

/** Widths beyond these are slips, in metres. */
const WIDTHS = [0.5, 30] as const;

function v347Lanes(lanes: NonNullable<SurveyShapes['l']>): void {
  if (!ST.paths.length) return;
  for (const { id, st, pts: measured, w = 0 } of lanes) {
    const at = ST.paths.findIndex(lane => lane.id === id);
    const old = ST.paths[at];
    if (st === 'gone') {
      if (old) ST.paths.splice(at, 1);
      changed(old);
      continue;
    }
    if (measured.length < 2) continue;
    const pts = pointsOf(measured);
    pts[0] = joined(pts[0]!, old);
    pts[pts.length - 1] = joined(pts.at(-1)!, old);
    const lane: Lane = {
      id,
      pts,
      k: old?.k ?? 0,
      bb: boxOf(pts),
      len: lengthOf(pts),
      surveyed: true,
      wm: w > WIDTHS[0] && w < WIDTHS[1] ? w : 0,
    };
    if (old) ST.paths[at] = lane;
    else ST.paths.push(lane);
    changed(old, lane);
  }
  ST.sById = new Map(ST.paths.map(lane => [lane.id, lane]));
}

const MOSQUE = 2;

function takeBuilding({ id, ring, mosque }: SurveyShapes['b'][number]): void {
  if (ring.length < 3) return;
  const pts = pointsOf(ring).flat();
  const measured: Building = {
    id,
    pts,
    k: mosque ? MOSQUE : 0,
    bb: outlineBox(pts),
    c: polyCentroid(pts),
    area: Math.abs(polyArea(pts)),
    surveyed: true,
  };
  const old = ST.byId.get(id);
  changed(old && { bb: old.bb }, measured);
  if (old) Object.assign(old, measured);
  else {
    ST.b.push(measured);
    ST.byId.set(id, measured);
  }
}

function mergeShapes(): void {
  ST.surveyed = [];
  const shapes = surveyShapes();
  if (!shapes) return;
  // What is wrong with one shape keeps none of the others away.
  guard('surveyed lanes', () => v347Lanes(shapes.l ?? []));
  for (const building of shapes.b) guard('surveyed building', () => takeBuilding(building));
  for (const [lat, lng, kind] of shapes.t ?? []) {
    const [x, y] = llXY(lat, lng);
    ST.trees.push([x, y, kind]);
    changed({ bb: [x, y, x, y] });
  }
}

/** The house that was made up for a printed name reaches so far around it, in map units. */
const MADE_HOUSE = 15 * MCU;

/** Places go back to where the printed map has them, and then to where they were found. */
function mergeNames(): void {
  for (const place of DB.shelaMap) {
    if (!place._pin) continue;
    const { _x0: x = place.x, _y0: y = place.y, _ll0: [lat, lng] = [place.lat, place.lng] } = place;
    Object.assign(place, { x, y, lat, lng, approx: !!place._a0, _pin: undefined, _bid: undefined });
  }
  for (const [id, lat, lng, places] of surveyShapes()?.n ?? []) {
    const building = ST.byId.get(id);
    const at = building?.c ?? llXY(lat, lng);
    for (const placeId of places) {
      const place = smById(placeId);
      if (!place) continue;
      place._x0 ??= place.x;
      place._y0 ??= place.y;
      place._ll0 ??= [place.lat, place.lng];
      place._a0 ??= place.approx;
      changed({ bb: growBox([place._x0, place._y0, place._x0, place._y0], MADE_HOUSE) });
      const before = place._pin === undefined ? undefined : ST.byId.get(place._pin);
      if (before?.sm === place) before.sm = undefined;
      const [newLat, newLng] = xyLL(at).map(degrees => Number(degrees.toFixed(7))) as [number, number];
      Object.assign(place, { x: at[0], y: at[1], lat: newLat, lng: newLng, approx: false });
      Object.assign(place, { _pin: id, _bid: undefined });
      if (!building || building.sm) continue;
      building.sm = place;
      place._bid = id;
    }
  }
}

/** From now on every town that is built has what surveyors have measured. */
export function withSurveys(): void {
  svApplyShapes.give(mergeShapes);
  svApplyNames.give(mergeNames);
}
