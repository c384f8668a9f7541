import type { Box, MapPoint } from '../../src/map/types';
import type { Ground } from './coast';
import { distances, field, outlines, paint } from './field';
import { roughness } from './random';
import { area, box, simplifyRing, touch } from './shape';

export interface Green {
  kind: number;
  ring: MapPoint[];
}

/** What grows on the islands: palm gardens, grass and thorn, bare dunes. Numbers are the kinds of green areas. */
const GROWTH: { kind: number; wide: number; seed: number; from: number }[] = [
  { kind: 2, wide: 34, seed: 301, from: -0.06 },
  { kind: 1, wide: 19, seed: 302, from: 0.1 },
  { kind: 0, wide: 11, seed: 303, from: 0.24 },
  { kind: 3, wide: 14, seed: 304, from: 0.22 },
];

const SHEET: Box = [655, 835, 1066, 1095];

/** Growth over the open country, up to the shores and to the edges of the settlements. */
export function greens({ land, sand, mangrove }: Ground, settled: MapPoint[][]): Green[] {
  const sheet = field(SHEET, 0.9);
  const room = new Float32Array(sheet.values.length).fill(-9);
  const within = (rings: MapPoint[][], least: number): MapPoint[][] =>
    rings.filter((ring) => Math.abs(area(ring)) > least && touch(box(ring), SHEET));
  for (const ring of within(land, 20)) distances(sheet, ring, 4).forEach((off, i) => { room[i] = Math.max(room[i], off - 0.7); });
  for (const ring of [...within(mangrove, 8), ...within(sand, 4), ...settled]) {
    distances(sheet, ring, 4).forEach((off, i) => { room[i] = Math.min(room[i], -off - 0.35); });
  }
  return GROWTH.flatMap(({ kind, wide, seed, from }) => {
    paint(sheet, (x, y, i) => Math.min(room[i] / 4, roughness(x / wide, y / wide, seed, 5, 0.58) - from));
    return outlines(sheet)
      .filter((ring) => area(ring) < -5)
      .map((ring) => ({ kind, ring: simplifyRing(ring, 0.3) }));
  });
}
