import type { Box, MapPoint } from '../../src/map/types';
import { held } from './ground';
import { roughness } from './random';
import { curve, distance } from './shape';
import { MAINLAND, points } from './shores';

/** Closes the continent where no view comes. */
const BEYOND = points('-9000,9300 -9000,-8000');

/** The number of the point nearest to p. */
const nearest = (line: MapPoint[], p: MapPoint): number =>
  line.reduce((best, q, i) => (distance(p, q) < distance(p, line[best]!) ? i : best), 0);

/** Gives a coarse shore the bays and capes that it lacks; its ends stay where they are. */
function ragged(line: MapPoint[]): MapPoint[] {
  const [first, last] = [line[0]!, line.at(-1)!];
  return curve(line, 2.4).map(p => {
    const strength = 17 * held(...p) * Math.min(1, distance(p, first) / 40, distance(p, last) / 40);
    const off = (seed: number): number => roughness(p[0] / 60, p[1] / 60, seed, 6, 0.62) * strength;
    return [p[0] + off(81), p[1] + off(82)];
  });
}

/**
 * The shore of the continent: as drawn on the sheet of the town, and from the atlas to both sides. `near` is what the
 * sheet shows; there the continent ends at its edge.
 */
export function mainland(near: MapPoint[][], sheet: Box, atlas: MapPoint[]): MapPoint[][] {
  const atEdge = ([x, y]: MapPoint): boolean =>
    Math.min(x - sheet[0], y - sheet[1], sheet[2] - x, sheet[3] - y) < 0.6;
  const ring = near.find(r => r.some(atEdge));
  if (!ring) throw new Error('The mainland does not reach the edge of its sheet');
  const start = ring.findIndex((p, i) => !atEdge(p) && atEdge(ring.at(i - 1)!));
  const shore = [...ring.slice(start), ...ring.slice(0, start)].filter(p => !atEdge(p));

  const drawn = MAINLAND.flatMap(([, text]) => points(text));
  const enters = drawn.findIndex(p => p[1] > sheet[1]);
  const leaves = drawn.findIndex(p => p[0] < sheet[0]);
  const north = [...atlas.slice(0, nearest(atlas, drawn[0]!)), ...drawn.slice(0, enters), shore[0]!];
  const south = [shore.at(-1)!, ...drawn.slice(leaves), ...atlas.slice(nearest(atlas, drawn.at(-1)!) + 1)];
  return [
    [...ragged(north).slice(0, -1), ...shore, ...ragged(south).slice(1), ...BEYOND],
    ...near.filter(r => r !== ring),
  ];
}
