import type { Box, MapPoint } from '../../src/map/types';
import type { Ground } from './coast';
import { detail } from './detail';
import { distances, field, outlines, paint } from './field';
import { roughness } from './random';
import { area, box, distance, distanceToLine, inside, simplifyRing, smooth, touch } from './shape';
import { points } from './shores';

export interface Green {
  kind: number;
  ring: MapPoint[];
}

/** What grows on the islands: thorn and grass nearly everywhere, palm gardens on it, bare ridges of old dunes. */
const GROWTH: { kind: number; long: number; wide: number; seed: number; from: number; least: number }[] = [
  { kind: 2, long: 46, wide: 30, seed: 301, from: -0.3, least: 12 },
  { kind: 3, long: 44, wide: 10, seed: 304, from: 0.2, least: 14 },
  { kind: 1, long: 30, wide: 17, seed: 302, from: 0.12, least: 8 },
  { kind: 0, long: 15, wide: 10, seed: 303, from: 0.34, least: 5 },
];
/** The old dunes lie as the long beach does. */
const RIDGES = { cos: Math.cos(-0.46), sin: Math.sin(-0.46) };

const SHEET: Box = [600, 700, 1075, 1120];
/** The channel behind the islands, from the west: on its mainland side growth thins out inland. */
const CHANNEL = points('640,1120 651,1010 690,908 760,880 830,866 885,842 925,826 960,790 960,700');
const thinning = (p: MapPoint): number =>
  inside(p, [[600, 1120], ...CHANNEL, [600, 700]]) ? Math.max(0, distanceToLine(p, CHANNEL) - 38) / 45 : 0;

/** Cuts the holes out of a ring by a slit to each, since a green area is one ring. */
function withHoles(ring: MapPoint[], holes: MapPoint[][]): MapPoint[] {
  return holes.reduce((outer, hole) => {
    let [from, to, least] = [0, 0, Number.POSITIVE_INFINITY];
    outer.forEach((p, i) =>
      hole.forEach((q, k) => {
        if (distance(p, q) < least) [from, to, least] = [i, k, distance(p, q)];
      }),
    );
    return [...outer.slice(0, from + 1), ...hole.slice(to), ...hole.slice(0, to + 1), ...outer.slice(from)];
  }, ring);
}

/** Growth over the open country, up to the shores and to the edges of the settlements. */
export function greens(grounds: Ground[], settled: MapPoint[][]): Green[] {
  const sheet = field(SHEET, 0.8);
  const room = new Float32Array(sheet.values.length).fill(-9);
  const within = (rings: MapPoint[][], least: number): MapPoint[][] =>
    rings.filter((ring) => Math.abs(area(ring)) > least && touch(box(ring), SHEET));
  const [land, sand, mangrove] = (['land', 'sand', 'mangrove'] as const).map(key => grounds.flatMap(ground => ground[key]));
  for (const ring of within(land!, 20)) distances(sheet, ring, 4).forEach((off, i) => { room[i] = Math.max(room[i], off - 0.7); });
  for (const ring of [...within(mangrove!, 8), ...within(sand!, 4), ...settled]) {
    distances(sheet, ring, 4).forEach((off, i) => { room[i] = Math.min(room[i], -off - 0.35); });
  }
  return GROWTH.flatMap(({ kind, long, wide, seed, from, least }) => {
    paint(sheet, (x, y, i) => {
      const along = (x * RIDGES.cos + y * RIDGES.sin) / long;
      const across = (y * RIDGES.cos - x * RIDGES.sin) / wide;
      return Math.min(room[i]! / 5, roughness(along, across, seed, 5, 0.5) - from - thinning([x, y]));
    });
    const rings = outlines(sheet).map(ring => simplifyRing(smooth(ring), detail(0.06, 0.5)));
    const holes = rings.filter(ring => area(ring) > least);
    return rings
      .filter(ring => area(ring) < -least)
      .map(ring => ({ kind, ring: withHoles(ring, holes.filter(hole => inside(hole[0]!, ring))) }));
  });
}
