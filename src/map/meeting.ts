import { dSeg, outlinePoints, pInPoly } from './geometry';
import type { MapPoint, Outline } from './types';

/** Whether shapes meet: asked where houses are made, which the start does without. */

type Point = Readonly<MapPoint>;

const turnsLeft = (u: Point, v: Point, w: Point): boolean =>
  (v[0] - u[0]) * (w[1] - u[1]) - (v[1] - u[1]) * (w[0] - u[0]) > 0;

/** Whether two segments cross. */
export const segX = (p1: Point, p2: Point, q1: Point, q2: Point): boolean =>
  turnsLeft(q1, q2, p1) !== turnsLeft(q1, q2, p2) && turnsLeft(p1, p2, q1) !== turnsLeft(p1, p2, q2);

/** The edges of an outline, the closing one last. */
function edgesOf(outline: Outline): [a: Point, b: Point][] {
  const points = outlinePoints(outline);
  return points.map((a, i) => [a, points[(i + 1) % points.length]!]);
}

/** Distance between an outline and a segment; 0 when they meet. */
export function polySegDist(outline: Outline, a: Point, b: Point): number {
  if (pInPoly(a[0], a[1], outline) || pInPoly(b[0], b[1], outline)) return 0;
  let least = 1e9;
  for (const [p, q] of edgesOf(outline)) {
    if (segX(a, b, p, q)) return 0;
    least = Math.min(
      least,
      dSeg(p[0], p[1], a[0], a[1], b[0], b[1]),
      dSeg(a[0], a[1], p[0], p[1], q[0], q[1]),
      dSeg(b[0], b[1], p[0], p[1], q[0], q[1]),
    );
  }
  return least;
}

export function polysOverlap(a: Outline, b: Outline): boolean {
  const [edges, others] = [edgesOf(a), edgesOf(b)];
  return (
    edges.some(([[x, y]]) => pInPoly(x, y, b)) ||
    others.some(([[x, y]]) => pInPoly(x, y, a)) ||
    edges.some(([p, q]) => others.some(([r, s]) => segX(p, q, r, s)))
  );
}
