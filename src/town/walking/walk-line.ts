import { outlinePoints } from '../../map/geometry';
import { mcLaneF } from '../../map/ground/lane-width';
import { MC } from '../../map/mc';
import type { MapPoint } from '../../map/types';
import { M_PER_UNIT } from '../../map/units';
import { smState } from '../../places/village/printed-state';
import { QZV } from '../living/state';
import { ST } from '../state';
import { WALK } from './walk-state';

/** Lines on the canvas map: the way that somebody walks, and the gold edge of what is marked. */

/** Draws a way with the canvas already moved and scaled: `at` gives its pixels. */
type At = (point: Readonly<MapPoint>) => [x: number, y: number];

const atFor =
  (x: number, y: number, k: number): At =>
  ([px, py]) => [(px - x) * k, (py - y) * k];

function trace(g: CanvasRenderingContext2D, way: readonly MapPoint[], at: At, closed = false): void {
  g.beginPath();
  for (const [i, point] of way.entries()) {
    const [x, y] = at(point);
    if (i) g.lineTo(x, y);
    else g.moveTo(x, y);
  }
  if (closed) g.closePath();
}

/** Close up the lane shines in gold from wall to wall. */
const laneWidth = (k: number): number => (4.4 / M_PER_UNIT) * k * mcLaneF(k);

/** Each stroke lies on the one before: the lane, a white casing, the red line, white dashes. */
const strokes = (k: number): [colour: string, width: number, dash: number[]][] => [
  ['rgba(255,214,102,.75)', laneWidth(k), []],
  ['rgba(255,255,255,.95)', 9, []],
  ['#c1272d', 5.5, []],
  ['#fff', 1.6, [5, 7]],
];

/** The whole way from the start to the destination. */
export function k29WalkLine(g: CanvasRenderingContext2D, x: number, y: number, k: number): void {
  if (!WALK.on || WALK.pts.length < 2) return;
  const at = atFor(x, y, k);
  g.save();
  g.lineCap = g.lineJoin = 'round';
  trace(g, WALK.pts, at);
  for (const [colour, width, dash] of strokes(k)) {
    g.strokeStyle = colour;
    g.lineWidth = width;
    g.setLineDash(dash);
    g.stroke();
  }
  g.setLineDash([]);
  g.beginPath();
  g.arc(...at(WALK.pts.at(-1)!), 6, 0, 2 * Math.PI);
  g.fillStyle = '#c1272d';
  g.strokeStyle = '#fff';
  g.lineWidth = 2.5;
  g.fill();
  g.stroke();
  g.restore();
}

const GOLD = '#f9c200';

/** The marked house, the house of the marked place, the marked lane. */
export function outlines(g: CanvasRenderingContext2D, x: number, y: number, k: number): void {
  const house = QZV.selB ? MC.byId.get(QZV.selB) : undefined;
  const place = smState.sel ? MC.byPlace.get(smState.sel) : undefined;
  const lane = QZV.selSt ? ST.sById.get(QZV.selSt) : undefined;
  const at = atFor(x, y, k);
  g.save();
  g.strokeStyle = GOLD;
  g.lineCap = g.lineJoin = 'round';
  g.lineWidth = 3;
  for (const marked of [house, place])
    if (marked) {
      trace(g, outlinePoints(marked.pts), at, true);
      g.stroke();
    }
  if (lane) {
    g.lineWidth = Math.max(5, 1.3 * laneWidth(k));
    trace(g, lane.pts, at);
    g.stroke();
  }
  g.restore();
}
