import type { Box, MapPoint, Outline } from './types';
import { M_PER_UNIT } from './units';

/** Metres per map unit and map units per metre. */
export const MCM = M_PER_UNIT;
export const MCU = 1 / M_PER_UNIT;

/*
 * What is asked for thousands of shapes while the map starts reads points by their index: taken apart as a list, each
 * would cost a slow phone many times as long.
 */

type Point = Readonly<MapPoint>;

export function outlineBox(outline: Outline): Box {
  const box: Box = [1e9, 1e9, -1e9, -1e9];
  for (let i = 0; i < outline.length; i += 2) {
    const x = outline[i]!;
    const y = outline[i + 1]!;
    if (x < box[0]) box[0] = x;
    if (y < box[1]) box[1] = y;
    if (x > box[2]) box[2] = x;
    if (y > box[3]) box[3] = y;
  }
  return box;
}

export const boxOf = (points: readonly Point[]): Box => outlineBox(points.flat());

/** The points of an outline, for the few that are needed one by one. */
export function outlinePoints(outline: Outline): MapPoint[] {
  const points: MapPoint[] = [];
  for (let i = 0; i < outline.length; i += 2) points.push([outline[i]!, outline[i + 1]!]);
  return points;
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
export const scaled = (outline: Outline, centre: Point, factor: number): Outline =>
  outline.map((n, i) => {
    const middle = centre[i % 2]!;
    return middle + (n - middle) * factor;
  });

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

/** Whether a point lies inside an outline (even-odd). */
export function pInPoly(x: number, y: number, outline: Outline): boolean {
  let inside = false;
  let xj = outline[outline.length - 2]!;
  let yj = outline[outline.length - 1]!;
  for (let i = 0; i < outline.length; i += 2) {
    const xi = outline[i]!;
    const yi = outline[i + 1]!;
    if (yi > y !== yj > y && x < ((xj - xi) * (y - yi)) / (yj - yi + 1e-15) + xi) inside = !inside;
    xj = xi;
    yj = yi;
  }
  return inside;
}

/** Area with the sign of the winding. */
export function polyArea(outline: Outline): number {
  let sum = 0;
  for (let i = 0; i < outline.length; i += 2) {
    const next = (i + 2) % outline.length;
    sum += outline[i]! * outline[next + 1]! - outline[next]! * outline[i + 1]!;
  }
  return sum / 2;
}

export function polyCentroid(outline: Outline): MapPoint {
  let area2 = 0;
  let sx = 0;
  let sy = 0;
  for (let i = 0; i < outline.length; i += 2) {
    const next = (i + 2) % outline.length;
    const cross = outline[i]! * outline[next + 1]! - outline[next]! * outline[i + 1]!;
    area2 += cross;
    sx += (outline[i]! + outline[next]!) * cross;
    sy += (outline[i + 1]! + outline[next + 1]!) * cross;
  }
  if (Math.abs(area2) >= 1e-12) return [sx / (3 * area2), sy / (3 * area2)];
  const [x0, y0, x1, y1] = outlineBox(outline);
  return [(x0 + x1) / 2, (y0 + y1) / 2];
}
