import { boxOf, growBox, MCU, pInPoly, polyArea, polyCentroid } from '../../src/map/geometry';
import type { Box, MapPoint } from '../../src/map/types';

export { bbOver as touch } from '../../src/map/geometry';

/** A length in metres as map units. */
export const fromMetres = (length: number): number => length * MCU;

/** Positive when the ring runs clockwise on the map (y grows south). */
export const area = (ring: MapPoint[]): number => polyArea(ring.flat());
export const centre = (ring: MapPoint[]): MapPoint => polyCentroid(ring.flat());
export const box = (points: MapPoint[], margin = 0): Box => growBox(boxOf(points), margin);
export const inside = ([x, y]: MapPoint, ring: MapPoint[]): boolean => pInPoly(x, y, ring.flat());

export const distance = (a: MapPoint, b: MapPoint): number => Math.hypot(b[0] - a[0], b[1] - a[1]);

export const along = (a: MapPoint, b: MapPoint, t: number): MapPoint => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
];

export const length = (line: MapPoint[]): number =>
  line.reduce((sum, p, i) => (i ? sum + distance(line[i - 1]!, p) : 0), 0);

/** The corner after the i-th, all round a ring. */
export const following = <T>(ring: T[], i: number): T => ring[(i + 1) % ring.length]!;

/** Inside an odd number of the rings: the way a set of rings is filled. */
export const insideSet = (p: MapPoint, rings: MapPoint[][]): boolean =>
  rings.reduce((within, ring) => (inside(p, ring) ? !within : within), false);

/** How far along the segment (0 to 1) its nearest point to p lies. */
export function nearestOn(p: MapPoint, a: MapPoint, b: MapPoint): number {
  const dx = b[0] - a[0];
  const dy = b[1] - a[1];
  const square = dx * dx + dy * dy;
  return square ? Math.max(0, Math.min(1, ((p[0] - a[0]) * dx + (p[1] - a[1]) * dy) / square)) : 0;
}

export const distanceTo = (p: MapPoint, a: MapPoint, b: MapPoint): number =>
  distance(p, along(a, b, nearestOn(p, a, b)));

export function distanceToLine(p: MapPoint, line: MapPoint[], closed = false): number {
  let best = closed ? distanceTo(p, line[line.length - 1]!, line[0]!) : distance(p, line[0]!);
  for (let i = 1; i < line.length; i++) best = Math.min(best, distanceTo(p, line[i - 1]!, line[i]!));
  return best;
}

/** Where two segments cross: the shares of each, or nothing. */
export function crossing(a: MapPoint, b: MapPoint, c: MapPoint, d: MapPoint): [number, number] | undefined {
  const [rx, ry] = [b[0] - a[0], b[1] - a[1]];
  const [sx, sy] = [d[0] - c[0], d[1] - c[1]];
  const cross = rx * sy - ry * sx;
  if (Math.abs(cross) < 1e-14) return undefined;
  const t = ((c[0] - a[0]) * sy - (c[1] - a[1]) * sx) / cross;
  const u = ((c[0] - a[0]) * ry - (c[1] - a[1]) * rx) / cross;
  return t >= 0 && t <= 1 && u >= 0 && u <= 1 ? [t, u] : undefined;
}

/** How far off a line may pass, everywhere or by place. */
export type Tolerance = number | ((p: MapPoint) => number);

/** Leaves out the points that a line can do without and still pass within the tolerance of all of them. */
function simplify(line: MapPoint[], tolerance: Tolerance): MapPoint[] {
  const allowed = typeof tolerance === 'number' ? () => tolerance : tolerance;
  const keep = new Uint8Array(line.length);
  keep[0] = keep[line.length - 1] = 1;
  const open: [number, number][] = [[0, line.length - 1]];
  for (let span = open.pop(); span; span = open.pop()) {
    const [from, to] = span;
    let worst = 1;
    let at = 0;
    for (let i = from + 1; i < to; i++) {
      const off = distanceTo(line[i]!, line[from]!, line[to]!) / allowed(line[i]!);
      if (off > worst) [worst, at] = [off, i];
    }
    if (at) {
      keep[at] = 1;
      open.push([from, at], [at, to]);
    }
  }
  return line.filter((_, i) => keep[i]);
}

/** The same for a ring: split where it is widest, so that no end is special. */
export function simplifyRing(ring: MapPoint[], tolerance: Tolerance): MapPoint[] {
  const far = ring.reduce(
    (best, p, i) => (distance(ring[0]!, p) > distance(ring[0]!, ring[best]!) ? i : best),
    0,
  );
  const one = simplify(ring.slice(0, far + 1), tolerance);
  const two = simplify([...ring.slice(far), ring[0]!], tolerance);
  return [...one.slice(0, -1), ...two.slice(0, -1)];
}

/** A smooth curve through all the points, with about `step` between its own. */
export function curve(points: MapPoint[], step: number, closed = false): MapPoint[] {
  const n = points.length;
  const at = (i: number): MapPoint =>
    closed ? points[(i + n) % n]! : points[Math.max(0, Math.min(n - 1, i))]!;
  const out: MapPoint[] = [];
  for (let i = 0; i < (closed ? n : n - 1); i++) {
    const [p0, p1, p2, p3] = [at(i - 1), at(i), at(i + 1), at(i + 2)];
    const span = distance(p1, p2);
    const parts = Math.max(1, Math.round(span / step));
    const before = Math.min(1, span / Math.max(1e-9, distance(p0, p2))) * 0.9;
    const after = Math.min(1, span / Math.max(1e-9, distance(p1, p3))) * 0.9;
    for (let k = 0; k < parts; k++) {
      const t = k / parts;
      const h1 = t * t * (2 * t - 3) + 1;
      const h2 = t * t * (3 - 2 * t);
      const h3 = t * (t - 1) ** 2 * before;
      const h4 = t * t * (t - 1) * after;
      out.push([
        h1 * p1[0] + h2 * p2[0] + h3 * (p2[0] - p0[0]) + h4 * (p3[0] - p1[0]),
        h1 * p1[1] + h2 * p2[1] + h3 * (p2[1] - p0[1]) + h4 * (p3[1] - p1[1]),
      ]);
    }
  }
  if (!closed) out.push(points[n - 1]!);
  return out;
}

/** Rounds the corners of a ring: every edge keeps its middle half. */
export const smooth = (ring: MapPoint[]): MapPoint[] =>
  ring.flatMap((a, i) => {
    const b = following(ring, i);
    return [along(a, b, 0.25), along(a, b, 0.75)];
  });
