import { bbOver, boxOf, growBox, MCU } from '../geometry';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import { pixel } from '../tiles/tile';
import type { Box, CoastFile, MapPoint, Ring, TileContext } from '../types';
import { clamp } from '../units';

/** The closed rings of a path text; a ring of fewer than three points is dropped. */
export function mcRings(path = ''): Ring[] {
  const rings: Ring[] = [];
  for (const ring of path.split('M')) {
    const numbers = ring.match(/[-\d.e]+/g) ?? [];
    const pts: MapPoint[] = [];
    for (let i = 1; i < numbers.length; i += 2) pts.push([Number(numbers[i - 1]), Number(numbers[i])]);
    if (pts.length >= 3) rings.push({ pts, bb: boxOf(pts) });
  }
  return rings;
}

export type RingSet = 'land' | 'sand' | 'mang' | 'fine' | 'sandF' | 'mangF';

/** The keys of the coast file that make up each set. */
const SETS: Record<RingSet, (coast: CoastFile) => (keyof CoastFile)[]> = {
  land: () => ['land'],
  sand: () => ['sand'],
  mang: () => ['mang'],
  fine: coast => (coast.lite ? ['land'] : ['landOut', 'landCore']),
  sandF: () => ['sand', 'sandCore'],
  mangF: () => ['mang', 'mangCore'],
};

/** One set of coast rings, read when it is first asked for. */
export function mcGeo(set: RingSet): Ring[] {
  const coast = MC.GEO;
  if (!coast) return [];
  MC.geo ??= {};
  MC.geo[set] ??= SETS[set](coast).flatMap(key => mcRings(coast[key] as string | undefined));
  return MC.geo[set];
}

/** On which sides of the box a point lies outside. */
const sides = (x: number, y: number, box: Readonly<Box>): number =>
  (x < box[0] ? 1 : x > box[2] ? 2 : 0) | (y < box[1] ? 4 : y > box[3] ? 8 : 0);

/**
 * Adds a ring to the tile's current path. A stretch that stays beyond one side of the box is drawn as one line there,
 * and points closer together than `least` map units are left out, so that a tile costs what it shows.
 */
function addRing(t: TileContext, { pts }: Ring, box: Readonly<Box>, least: number): void {
  let [lastX, lastY] = [Number.POSITIVE_INFINITY, 0];
  let beyond = 0;
  let skipped: MapPoint | undefined;
  let begun = false;
  const to = ([x, y]: MapPoint): void => {
    if (begun) t.g.lineTo((x - t.ox) * t.s, (y - t.oy) * t.s);
    else t.g.moveTo((x - t.ox) * t.s, (y - t.oy) * t.s);
    begun = true;
    [lastX, lastY] = [x, y];
    skipped = undefined;
  };
  for (const point of pts) {
    const [x, y] = point;
    const side = sides(x, y, box);
    if (beyond & side) {
      beyond &= side;
      skipped = point;
      continue;
    }
    if (skipped) to(skipped);
    else if (Math.abs(x - lastX) < least && Math.abs(y - lastY) < least) continue;
    to(point);
    beyond = side;
  }
  if (skipped) to(skipped);
  t.g.closePath();
}

/** Puts the rings that may show on the tile into a path of its own. False when there are none. */
function ringPath(t: TileContext, rings: readonly Ring[], margin: number, least: number): boolean {
  const box = growBox(t.bb, margin / t.s);
  const speck = 0.5 / t.s;
  const seen = rings.filter(({ bb }) => bbOver(bb, box) && (bb[2] - bb[0] > speck || bb[3] - bb[1] > speck));
  if (!seen.length) return false;
  t.g.beginPath();
  for (const ring of seen) {
    addRing(t, ring, box, least / t.s);
  }
  return true;
}

/** Fills a ring set (even-odd). True when any of it meets the tile. */
export function tRings(t: TileContext, rings: readonly Ring[], fill: string): boolean {
  if (!ringPath(t, rings, 2, 0.5)) return false;
  t.g.fillStyle = fill;
  t.g.fill('evenodd');
  t.n++;
  return true;
}

/** Strokes the outlines of a ring set as one path, so that where they overlap nothing shows twice. */
function outline(t: TileContext, rings: readonly Ring[], colour: string, width: number): boolean {
  if (!ringPath(t, rings, width / 2 + 2, clamp(width / 6, 0.5, 3))) return false;
  Object.assign(t.g, { strokeStyle: colour, lineWidth: width, lineJoin: 'round' });
  t.g.stroke();
  t.n++;
  return true;
}

/** Half widths of the bands of shallow water: metres, and the least in screen pixels. */
const SHOALS: [metres: number, least: number][] = [
  [95, 6],
  [65, 4.2],
  [40, 2.8],
  [18, 1.6],
];

/** The land with its shore line and, around it, shallow water that grows lighter toward the land. */
export function* paintLand(t: TileContext, rings: readonly Ring[], pal: Palette): Generator<void, void> {
  const px = pixel(t);
  // From far away two bands look the same as four.
  for (const [metres, least] of t.css < 2 ? SHOALS.filter((_, i) => i % 2 === 0) : SHOALS) {
    if (!outline(t, rings, pal.shoal, 2 * Math.max(metres * MCU * t.s, least * px))) break;
    yield;
  }
  tRings(t, rings, pal.land);
  yield;
  if (t.css >= 6) return;
  outline(t, rings, pal.coast, 1.2 * px);
  yield;
}
