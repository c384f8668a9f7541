import { bbOver, growBox, MCU, outlineBox } from '../geometry';
import type { Palette } from '../looks/palettes';
import { MC } from '../mc';
import { pixel, TS, tPoly } from '../tiles/tile';
import type { Box, CoastFile, Ring, TileContext } from '../types';
import { clamp } from '../units';

/** The closed rings of a path text; a ring of fewer than three points is dropped. */
export function mcRings(path = ''): Ring[] {
  const rings: Ring[] = [];
  for (const ring of path.split('M')) {
    const numbers = ring.split(/[ ,Z]+/);
    const pts: number[] = [];
    for (let i = 1; i < numbers.length; i += 2) pts.push(Number(numbers[i - 1]), Number(numbers[i]));
    if (pts.length >= 6) rings.push({ pts, bb: outlineBox(pts) });
  }
  return rings;
}

type Part = Exclude<keyof CoastFile, 'lite'>;
export type RingSet = 'land' | 'sand' | 'mang' | 'fine' | 'sandF' | 'mangF';

/** The parts of the coast file that make up the fine sets; the coarse ones are parts themselves. */
const FINE: Record<string, ((coast: CoastFile) => Part[]) | undefined> = {
  fine: coast => (coast.lite ? ['land'] : ['landOut', 'landCore']),
  sandF: () => ['sand', 'sandCore'],
  mangF: () => ['mang', 'mangCore'],
};

/** One set of coast rings, read when it is first asked for. */
export function mcGeo(set: RingSet | Part): Ring[] {
  const coast = MC.GEO;
  if (!coast) return [];
  MC.geo ??= {};
  MC.geo[set] ??= FINE[set]?.(coast).flatMap(mcGeo) ?? mcRings(coast[set as Part]);
  return MC.geo[set];
}

/**
 * What of a ring may show in a box. A stretch that stays beyond one side of it becomes one line there, and points closer
 * together than `least` map units are left out, so that a tile costs what it shows.
 */
function cut({ pts, bb }: Ring, box: Readonly<Box>, least: number): Ring {
  const [left, top, right, bottom] = box;
  const kept: number[] = [];
  let beyond = 0;
  /** Where in the list the point stands that was left out last, while the line is beyond a side. */
  let skipped = -1;
  for (let i = 0; i < pts.length; i += 2) {
    const x = pts[i]!;
    const y = pts[i + 1]!;
    // On which sides of the box it lies outside.
    const side = (x < left ? 1 : x > right ? 2 : 0) | (y < top ? 4 : y > bottom ? 8 : 0);
    if (beyond & side) {
      beyond &= side;
      skipped = i;
      continue;
    }
    const last = kept.length - 2;
    if (skipped >= 0) kept.push(pts[skipped]!, pts[skipped + 1]!);
    else if (last >= 0 && Math.abs(x - kept[last]!) < least && Math.abs(y - kept[last + 1]!) < least)
      continue;
    kept.push(x, y);
    skipped = -1;
    beyond = side;
  }
  if (skipped >= 0) kept.push(pts[skipped]!, pts[skipped + 1]!);
  return { pts: kept, bb };
}

/** What of some rings may show within so many pixels around the tile, or on a larger box. */
function near(t: TileContext, rings: readonly Ring[], margin: number, least = 0.5, bb = t.bb): Ring[] {
  const box = growBox(bb, margin / t.s);
  const speck = 0.5 / t.s;
  return rings
    .filter(
      ring => bbOver(ring.bb, box) && (ring.bb[2] - ring.bb[0] > speck || ring.bb[3] - ring.bb[1] > speck),
    )
    .map(ring => cut(ring, box, least / t.s));
}

/** Tiles are painted beside each other: what a square of so many by so many of them needs is looked up once. */
const BESIDE = 4;
let beside = { key: '', sets: new Map<readonly Ring[], Ring[]>() };

function ofNeighbours(t: TileContext, rings: readonly Ring[]): Ring[] {
  const size = (BESIDE * TS) / t.s;
  const [x, y] = [Math.floor(t.ox / size), Math.floor(t.oy / size)];
  const key = [t.s, t.css, x, y].join();
  if (key !== beside.key) beside = { key, sets: new Map() };
  const square: Box = [x * size, y * size, (x + 1) * size, (y + 1) * size];
  const known = beside.sets.get(rings) ?? near(t, rings, reach(t), 0.5, square);
  beside.sets.set(rings, known);
  return known;
}

/** Puts the rings that may show on the tile into a path of its own. False when there are none. */
function ringPath(t: TileContext, rings: readonly Ring[], margin: number, least?: number): boolean {
  const seen = near(t, rings, margin, least);
  t.g.beginPath();
  for (const { pts } of seen) tPoly(t, pts);
  return seen.length > 0;
}

/** Fills a ring set (even-odd). True when any of it meets the tile. */
export const tRings = (t: TileContext, rings: readonly Ring[], colour: string): boolean =>
  fill(t, ofNeighbours(t, rings), colour);

function fill(t: TileContext, rings: readonly Ring[], colour: string): boolean {
  if (!ringPath(t, rings, 2)) return false;
  t.g.fillStyle = colour;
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

/** How far the shallow water reaches from the shore, in pixels. */
const reach = (t: TileContext): number => Math.max(SHOALS[0]![0] * MCU * t.s, SHOALS[0]![1] * pixel(t)) + 4;

/** The land with its shore line and, around it, shallow water that grows lighter toward the land. */
export function* paintLand(t: TileContext, land: readonly Ring[], pal: Palette): Generator<void, void> {
  const px = pixel(t);
  const rings = near(t, ofNeighbours(t, land), reach(t));
  // From far away two bands look the same as four.
  for (const [metres, least] of t.css < 2 ? SHOALS.filter((_, i) => i % 2 === 0) : SHOALS) {
    if (!outline(t, rings, pal.shoal, 2 * Math.max(metres * MCU * t.s, least * px))) break;
    yield;
  }
  fill(t, rings, pal.land);
  yield;
  if (t.css >= 6) return;
  outline(t, rings, pal.coast, 1.2 * px);
  yield;
}
