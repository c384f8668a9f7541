import type { MapPoint } from '../../src/map/types';
import { type Cell, cut, hit, inward, roomOf, size, trim } from './cells';
import { turn } from './lanes';
import { between, type Random } from './random';
import { along, area, distance, following, fromMetres } from './shape';

/** What is built: 2 is a mosque, 0 any other house. */
export interface House {
  kind: number;
  ring: MapPoint[];
  /** Stands for a named place. */
  known?: boolean;
}

/** How houses stand on their ground. */
export interface Building {
  /** Square metres of ground for a house: least and most. */
  plot: [number, number];
  /** Share of plots without a way to a lane that are built on all the same. */
  inner: number;
  /** Share of plots at a lane that stay open. */
  gaps: number;
  /** How far houses stand back from the lane, in metres, at the most. */
  back: number;
  /** Metres between neighbours; 0 where walls are shared. */
  apart: number;
  /** How deep a house may be, in metres. */
  deep: number;
}

/** Cuts ground into plots, each time straight across its longest side. */
export function plots(rnd: Random, cell: Cell, [least, most]: [number, number]): Cell[] {
  const square = size(cell) * 1947;
  const wanted = least + (most - least) * rnd() ** 1.6;
  if (square < wanted * 1.45) return [cell];
  const sides = cell.ring
    .map((a, edge) => ({ edge, a, b: following(cell.ring, edge) }))
    .sort((one, two) => distance(two.a, two.b) - distance(one.a, one.b));
  for (const { edge, a, b } of sides.slice(0, 4)) {
    for (let attempt = 0; attempt < 4; attempt++) {
      const p = along(a, b, between(rnd, 0.38, 0.62));
      const [x, y] = inward(a, b);
      const end = hit(cell, p, Math.atan2(y, x) + between(rnd, -0.05, 0.05), edge);
      if (!end) continue;
      const parts = cut(cell, { edge, p }, [], end, [0]);
      if (parts.some(part => size(part) < size(cell) * 0.25)) continue;
      return parts.flatMap(part => plots(rnd, part, [least, most]));
    }
  }
  return [cell];
}

/** The edge of a plot along which its house looks out: the longest one at a lane. */
function front(cell: Cell): number {
  let best = -1;
  let longest = fromMetres(2.5);
  cell.ring.forEach((a, i) => {
    const wide = distance(a, following(cell.ring, i));
    if (cell.free[i] && wide > longest) [best, longest] = [i, wide];
  });
  return best;
}

/** Takes a yard out of one corner of a large house. */
function withYard(rnd: Random, ring: MapPoint[], corner: number): MapPoint[] {
  const n = ring.length;
  const [before, here, after] = [ring[(corner + n - 1) % n]!, ring[corner]!, ring[(corner + 1) % n]!];
  const one = along(here, before, between(rnd, 0.32, 0.5));
  const two = along(here, after, between(rnd, 0.32, 0.5));
  return [
    ...ring.slice(0, corner),
    one,
    [one[0] + two[0] - here[0], one[1] + two[1] - here[1]],
    two,
    ...ring.slice(corner + 1),
  ];
}

const narrow = (ring: MapPoint[]): boolean => {
  const round = ring.reduce((sum, p, i) => sum + distance(p, following(ring, i)), 0);
  const longest = Math.max(...ring.flatMap(p => ring.map(q => distance(p, q))));
  return Math.abs(area(ring)) < Math.max((round / 4) ** 2 * 0.5, longest * fromMetres(3.7));
};

/** Takes off corners too sharp to build. */
const blunt = (ring: MapPoint[]): MapPoint[] =>
  ring.flatMap((p, i) => {
    const [before, after] = [ring[(i + ring.length - 1) % ring.length]!, following(ring, i)];
    if (turn(before, p, after) < 126) return [p];
    const off = (to: MapPoint): MapPoint => along(p, to, Math.min(0.4, fromMetres(3.2) / distance(p, to)));
    return [off(before), off(after)];
  });

/** The house on a plot, or nothing where it stays open. Where one is sure to stand, it takes the whole plot. */
export function house(rnd: Random, plot: Cell, usual: Building, sure: boolean): MapPoint[] | undefined {
  const manner = sure ? { ...usual, inner: 1, gaps: 0, back: 0, apart: 0, deep: 60 } : usual;
  const side = front(plot);
  if (rnd() < (side < 0 ? 1 - manner.inner : manner.gaps)) return undefined;
  let ring = roomOf(plot, fromMetres(between(rnd, 0, manner.back)));
  if (side >= 0) {
    const [a, b] = [plot.ring[side]!, following(plot.ring, side)];
    const way = inward(a, b);
    const deep = plot.free[side]! + fromMetres(manner.deep * between(rnd, 0.75, 1.1) + manner.back / 2);
    ring = trim(ring, [a[0] + way[0] * deep, a[1] + way[1] * deep], [-way[0], -way[1]]);
  }
  if (manner.apart) {
    plot.ring.forEach((a, i) => {
      if (plot.free[i] || ring.length < 3) return;
      const way = inward(a, following(plot.ring, i));
      const gap = fromMetres(between(rnd, 0.2, 1) * manner.apart);
      ring = trim(ring, [a[0] + way[0] * gap, a[1] + way[1] * gap], way);
    });
  }
  ring = blunt(ring).filter((p, i, all) => distance(p, following(all, i)) > fromMetres(1.1));
  if (ring.length < 3 || Math.abs(area(ring)) * 1947 < 24 || narrow(ring)) return undefined;
  if (ring.length === 4 && Math.abs(area(ring)) * 1947 > 130 && !sure && rnd() < 0.3) {
    return withYard(rnd, ring, Math.floor(rnd() * 4));
  }
  return ring;
}
