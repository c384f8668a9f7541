import type { Box, MapPoint } from '../../src/map/types';
import { detail } from './detail';
import { distances, type Field, field, outlines, paint } from './field';
import type { Ground } from './ground';
import { roughness } from './random';
import { area, box, distance, distanceToLine, inside, simplifyRing, smooth, touch } from './shape';
import { points } from './shores';

export interface Green {
  kind: number;
  ring: MapPoint[];
}

/** What grows on the islands: thorn and grass nearly everywhere, palm gardens on it, bare ridges of old dunes. */
const GROWTH: { kind: number; long: number; wide: number; seed: number; from: number; least: number }[] = [
  { kind: 2, long: 46, wide: 30, seed: 301, from: -0.3, least: 20 },
  { kind: 3, long: 44, wide: 10, seed: 304, from: 0.2, least: 30 },
  { kind: 1, long: 30, wide: 17, seed: 302, from: 0.12, least: 18 },
  { kind: 0, long: 15, wide: 10, seed: 303, from: 0.34, least: 12 },
];
/** The old dunes lie as the long beach does. */
const RIDGES = { cos: Math.cos(-0.46), sin: Math.sin(-0.46) };

/** The channel behind the islands, from the west: on its mainland side growth thins out inland. */
const CHANNEL = points('640,1120 651,1010 690,908 760,880 830,866 885,842 925,826 960,790 960,700');
const thinning = (p: MapPoint): number =>
  inside(p, [[600, 1120], ...CHANNEL, [600, 700]]) ? Math.max(0, distanceToLine(p, CHANNEL) - 38) / 45 : 0;

/** Cuts the holes out of a ring by a slit to each, since a green area is one ring. */
function withHoles(ring: MapPoint[], holes: MapPoint[][]): MapPoint[] {
  return holes.reduce((outer, hole) => {
    let [from, to, least] = [0, 0, Number.POSITIVE_INFINITY];
    for (const [i, p] of outer.entries()) {
      for (const [k, q] of hole.entries()) {
        if (distance(p, q) < least) [from, to, least] = [i, k, distance(p, q)];
      }
    }
    return [...outer.slice(0, from + 1), ...hole.slice(to), ...hole.slice(0, to + 1), ...outer.slice(from)];
  }, ring);
}

/** Parts of the map with growth, and how much coarser it is drawn there. */
const SHEETS: [box: Box, coarser: number][] = [
  [[600, 700, 1075, 1120], 1],
  [[996, 320, 1546, 770], 2.4],
];

/** How far each point of a sheet lies from shores, beaches, forests and settlements. */
function openGround(sheet: Field, grounds: Ground[], settled: MapPoint[][]): Float32Array {
  const room = new Float32Array(sheet.values.length).fill(-9);
  const rings = (key: keyof Ground, least: number): MapPoint[][] =>
    grounds
      .flatMap(ground => ground[key])
      .filter(ring => Math.abs(area(ring)) > least && touch(box(ring), sheet.box))
      .map(ring => simplifyRing(ring, 0.1));
  const [lakes, land] = [
    rings('land', 2).filter(ring => area(ring) < 0),
    rings('land', 20).filter(ring => area(ring) > 0),
  ];
  for (const ring of land) {
    distances(sheet, ring, 4).forEach((off, i) => {
      room[i] = Math.max(room[i]!, off - 0.7);
    });
  }
  for (const ring of [...lakes, ...rings('mangrove', 8), ...rings('sand', 4), ...settled]) {
    distances(sheet, ring, 4).forEach((off, i) => {
      room[i] = Math.min(room[i]!, -off - 0.35);
    });
  }
  return room;
}

/** Growth over the open country, up to the shores and to the edges of the settlements. */
export function greens(grounds: Ground[], settled: MapPoint[][]): Green[] {
  return SHEETS.flatMap(([part, coarser]) => {
    const sheet = field(part, 0.8 * coarser);
    const room = openGround(sheet, grounds, settled);
    return GROWTH.flatMap(({ kind, long, wide, seed, from, least }) => {
      paint(sheet, (x, y, i) => {
        const along = (x * RIDGES.cos + y * RIDGES.sin) / long / coarser;
        const across = (y * RIDGES.cos - x * RIDGES.sin) / wide / coarser;
        return Math.min(room[i]! / 5, roughness(along, across, seed, 5, 0.5) - from - thinning([x, y]));
      });
      const small = least * coarser ** 2;
      const rings = outlines(sheet).map(ring => simplifyRing(smooth(ring), detail(0.08, 0.9 * coarser)));
      const holes = rings.filter(ring => area(ring) > small);
      return rings
        .filter(ring => area(ring) < -small)
        .map(ring => ({
          kind,
          ring: withHoles(
            ring,
            holes.filter(hole => inside(hole[0]!, ring)),
          ),
        }));
    });
  });
}
