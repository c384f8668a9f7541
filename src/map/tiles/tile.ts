import type { Box, MapPoint, Outline, TileContext } from '../types';

/** A tile is a square of so many device pixels. */
export const TS = 256;

/** A tile as its painters see it: `z` is its zoom, one map unit being 2^z device pixels. */
export function tileContext(
  g: CanvasRenderingContext2D,
  z: number,
  tx: number,
  ty: number,
  dpr: number,
): TileContext {
  const s = 2 ** z;
  const size = TS / s;
  const [ox, oy] = [tx * size, ty * size];
  return { g, s, ox, oy, bb: [ox, oy, ox + size, oy + size], n: 0, css: s / dpr, pending: false };
}

/** Device pixels per screen pixel. */
export const pixel = (t: TileContext): number => t.s / t.css;

/** Adds an outline to the tile's current path. */
export function tPoly(t: TileContext, outline: Outline): void {
  const { g, s, ox, oy } = t;
  for (let i = 0; i < outline.length; i += 2) {
    const x = (outline[i]! - ox) * s;
    const y = (outline[i + 1]! - oy) * s;
    if (i) g.lineTo(x, y);
    else g.moveTo(x, y);
  }
  g.closePath();
}

/** Whether a segment may touch a box. This is asked for every segment of every line: it leaves nothing behind. */
const passes = (a: Readonly<MapPoint>, b: Readonly<MapPoint>, box: Readonly<Box>): boolean =>
  (a[0] >= box[0] || b[0] >= box[0]) &&
  (a[0] <= box[2] || b[0] <= box[2]) &&
  (a[1] >= box[1] || b[1] >= box[1]) &&
  (a[1] <= box[3] || b[1] <= box[3]);

/** Adds those stretches of a line to a path on the tile that may show in the box, without needless points. */
export function tLine(
  t: TileContext,
  points: readonly Readonly<MapPoint>[],
  box: Readonly<Box>,
  path: CanvasPath,
): void {
  const least = 0.6 / t.s;
  let from = points[0]!;
  let drawing = false;
  for (let i = 1; i < points.length; i++) {
    const to = points[i]!;
    const near = Math.abs(to[0] - from[0]) < least && Math.abs(to[1] - from[1]) < least;
    if (near && i < points.length - 1) continue;
    const seen = passes(from, to, box);
    if (seen && !drawing) path.moveTo((from[0] - t.ox) * t.s, (from[1] - t.oy) * t.s);
    if (seen) path.lineTo((to[0] - t.ox) * t.s, (to[1] - t.oy) * t.s);
    drawing = seen;
    from = to;
  }
}

/**
 * Paints many shapes in steps: a path of a few dozen shapes is cheap, while the time for one path of thousands grows
 * with the square of their number. `paint` fills or strokes the path that `add` has put together.
 */
export function* inBatches<T>(
  t: TileContext,
  items: readonly T[],
  add: (item: T) => void,
  paint: () => void,
  size = 60,
): Generator<void, void> {
  for (let i = 0; i < items.length; i += size) {
    t.g.beginPath();
    for (let j = i; j < Math.min(i + size, items.length); j++) add(items[j]!);
    paint();
    yield;
  }
  t.n += items.length;
}

/** The same for shapes that are painted differently: those of one key share their paths. */
export function* inGroups<T, K>(
  t: TileContext,
  items: readonly T[],
  keyOf: (item: T) => K,
  add: (item: T) => void,
  paint: (key: K) => void,
): Generator<void, void> {
  const groups = new Map<K, T[]>();
  for (const item of items) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  for (const [key, group] of groups) yield* inBatches(t, group, add, () => paint(key));
}
