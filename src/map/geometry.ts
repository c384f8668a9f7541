import type { Box, MapPoint } from './types';
import { M_PER_UNIT } from './units';

/** Metres per map unit and map units per metre. */
export const MCM = M_PER_UNIT;
export const MCU = 1 / M_PER_UNIT;

/*
 * What is asked for thousands of shapes while the map starts reads points by their index: taken apart as a list, each
 * would cost a slow phone many times as long.
 */

type Point = Readonly<MapPoint>;
type Polygon = readonly Point[];

export function boxOf(points: Polygon): Box {
  const box: Box = [1e9, 1e9, -1e9, -1e9];
  for (const point of points) {
    const x = point[0];
    const y = point[1];
    if (x < box[0]) box[0] = x;
    if (y < box[1]) box[1] = y;
    if (x > box[2]) box[2] = x;
    if (y > box[3]) box[3] = y;
  }
  return box;
}

export const growBox = (box: Readonly<Box>, by: number): Box => [
  box[0] - by,
  box[1] - by,
  box[2] + by,
  box[3] + by,
];

/** Whether two boxes touch or overlap. */
export const bbOver = (a: Readonly<Box>, b: Readonly<Box>): boolean =>
  a[0] <= b[2] && a[2] >= b[0] && a[1] <= b[3] && a[3] >= b[1];

export const segmentBox = (a: Point, b: Point): Box => [
  Math.min(a[0], b[0]),
  Math.min(a[1], b[1]),
  Math.max(a[0], b[0]),
  Math.max(a[1], b[1]),
];

/** The outline moved toward a centre, to `factor` of each point's distance. */
export function scaled(points: Polygon, centre: Point, factor: number): MapPoint[] {
  const cx = centre[0];
  const cy = centre[1];
  return points.map(point => [cx + (point[0] - cx) * factor, cy + (point[1] - cy) * factor]);
}

/** The point of a segment that is nearest to another. */
export function onSegment(x: number, y: number, [ax, ay]: Point, [bx, by]: Point): MapPoint {
  const [dx, dy] = [bx - ax, by - ay];
  const share = Math.min(1, Math.max(0, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1)));
  return [ax + share * dx, ay + share * dy];
}

/** Distance from a point to a segment. */
export function dSeg(x: number, y: number, ax: number, ay: number, bx: number, by: number): number {
  const [dx, dy] = [bx - ax, by - ay];
  const d = dx * dx + dy * dy;
  const t = d ? Math.min(1, Math.max(0, ((x - ax) * dx + (y - ay) * dy) / d)) : 0;
  return Math.hypot(x - ax - t * dx, y - ay - t * dy);
}

const turnsLeft = (u: Point, v: Point, w: Point): boolean =>
  (v[0] - u[0]) * (w[1] - u[1]) - (v[1] - u[1]) * (w[0] - u[0]) > 0;

/** Whether two segments cross. */
export const segX = (p1: Point, p2: Point, q1: Point, q2: Point): boolean =>
  turnsLeft(q1, q2, p1) !== turnsLeft(q1, q2, p2) && turnsLeft(p1, p2, q1) !== turnsLeft(p1, p2, q2);

/** Whether a point lies inside a polygon (even-odd). */
export function pInPoly(x: number, y: number, polygon: Polygon): boolean {
  let inside = false;
  let last = polygon[polygon.length - 1]!;
  for (const point of polygon) {
    const xi = point[0];
    const yi = point[1];
    const yj = last[1];
    if (yi > y !== yj > y && x < ((last[0] - xi) * (y - yi)) / (yj - yi + 1e-15) + xi) inside = !inside;
    last = point;
  }
  return inside;
}

/** The edges of a polygon, the closing one last. */
function someEdge(polygon: Polygon, test: (a: Point, b: Point) => boolean): boolean {
  return polygon.some((a, i) => test(a, polygon[(i + 1) % polygon.length]!));
}

/** Area with the sign of the winding. */
export function polyArea(polygon: Polygon): number {
  let sum = 0;
  for (let i = 0; i < polygon.length; i++) {
    const a = polygon[i]!;
    const b = polygon[(i + 1) % polygon.length]!;
    sum += a[0] * b[1] - b[0] * a[1];
  }
  return sum / 2;
}

export function polyCentroid(polygon: Polygon): MapPoint {
  let area2 = 0;
  let sx = 0;
  let sy = 0;
  for (let i = 0; i < polygon.length; i++) {
    const a = polygon[i]!;
    const b = polygon[(i + 1) % polygon.length]!;
    const cross = a[0] * b[1] - b[0] * a[1];
    area2 += cross;
    sx += (a[0] + b[0]) * cross;
    sy += (a[1] + b[1]) * cross;
  }
  if (Math.abs(area2) >= 1e-12) return [sx / (3 * area2), sy / (3 * area2)];
  const [x0, y0, x1, y1] = boxOf(polygon);
  return [(x0 + x1) / 2, (y0 + y1) / 2];
}

/** Distance between a polygon and a segment; 0 when they meet. */
export function polySegDist(polygon: Polygon, a: Point, b: Point): number {
  if (pInPoly(a[0], a[1], polygon) || pInPoly(b[0], b[1], polygon)) return 0;
  if (someEdge(polygon, (p, q) => segX(a, b, p, q))) return 0;
  let least = 1e9;
  for (let i = 0; i < polygon.length; i++) {
    const [p, q] = [polygon[i]!, polygon[(i + 1) % polygon.length]!];
    least = Math.min(
      least,
      dSeg(p[0], p[1], a[0], a[1], b[0], b[1]),
      dSeg(a[0], a[1], p[0], p[1], q[0], q[1]),
      dSeg(b[0], b[1], p[0], p[1], q[0], q[1]),
    );
  }
  return least;
}

export const polysOverlap = (a: Polygon, b: Polygon): boolean =>
  a.some(([x, y]) => pInPoly(x, y, b)) ||
  b.some(([x, y]) => pInPoly(x, y, a)) ||
  someEdge(a, (p, q) => someEdge(b, (r, s) => segX(p, q, r, s)));
