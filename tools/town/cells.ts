import type { MapPoint } from '../../src/map/types';
import { along, area, crossing, distance, following, nearestOn } from './shape';

/** A piece of ground. `free[i]` is what stays open along the edge from ring[i]: half a lane, or 0 at a party wall. */
export interface Cell {
  ring: MapPoint[];
  free: number[];
}

/** A place on the edge of a cell: the number of the edge and the point. */
export interface Spot {
  edge: number;
  p: MapPoint;
}

export const round = ([x, y]: MapPoint): MapPoint => [
  Math.round(x * 1000) / 1000,
  Math.round(y * 1000) / 1000,
];

/** Drops edges without length. */
function clean({ ring, free }: Cell): Cell {
  const kept = ring.map((p, i) => distance(p, following(ring, i)) > 1e-4);
  return { ring: ring.filter((_, i) => kept[i]), free: free.filter((_, i) => kept[i]) };
}

/** Cuts a cell in two along a way from edge to edge; `free` is what stays open along each part of the way. */
export function cut(cell: Cell, from: Spot, way: MapPoint[], to: Spot, free: number[]): [Cell, Cell] {
  const walk = (start: Spot, end: Spot, back: MapPoint[], backFree: number[]): Cell => {
    const n = cell.ring.length;
    const ring: MapPoint[] = [start.p];
    const open: number[] = [cell.free[start.edge]!];
    for (let i = (start.edge + 1) % n; ; i = (i + 1) % n) {
      ring.push(cell.ring[i]!);
      open.push(cell.free[i]!);
      if (i === end.edge) break;
    }
    return clean({ ring: [...ring, end.p, ...back], free: [...open, ...backFree] });
  };
  const back = [...way].reverse();
  return [walk(from, to, back, [...free].reverse()), walk(to, from, way, free)];
}

/** Where a ray from a point first meets the edge of the cell. */
export function hit(cell: Cell, from: MapPoint, angle: number, skip = -1): Spot | undefined {
  const far: MapPoint = [from[0] + Math.cos(angle) * 60, from[1] + Math.sin(angle) * 60];
  let best: Spot | undefined;
  let least = 2;
  cell.ring.forEach((a, edge) => {
    if (edge === skip) return;
    const met = crossing(from, far, a, following(cell.ring, edge));
    if (met && met[0] > 1e-7 && met[0] < least) {
      least = met[0];
      best = { edge, p: along(from, far, met[0]) };
    }
  });
  return best;
}

/** The edge of the cell on which a point lies, or the nearest one. */
export function edgeAt(cell: Cell, p: MapPoint): Spot {
  let best: Spot = { edge: 0, p };
  let least = Number.POSITIVE_INFINITY;
  cell.ring.forEach((a, edge) => {
    const b = following(cell.ring, edge);
    const q = along(a, b, nearestOn(p, a, b));
    if (distance(p, q) < least) {
      least = distance(p, q);
      best = { edge, p: q };
    }
  });
  return best;
}

/** What is left of a ring on the inner side of a line, given by a point on it and the way that leads inwards. */
export function trim(ring: MapPoint[], at: MapPoint, inwards: MapPoint): MapPoint[] {
  const depth = (p: MapPoint): number => (p[0] - at[0]) * inwards[0] + (p[1] - at[1]) * inwards[1];
  const out: MapPoint[] = [];
  ring.forEach((a, i) => {
    const b = following(ring, i);
    const [da, db] = [depth(a), depth(b)];
    if (da >= 0) out.push(a);
    if (da >= 0 !== db >= 0) out.push(along(a, b, da / (da - db)));
  });
  return out;
}

/** The way inwards from an edge of a clockwise ring. */
export function inward(a: MapPoint, b: MapPoint): MapPoint {
  const size = distance(a, b) || 1;
  return [-(b[1] - a[1]) / size, (b[0] - a[0]) / size];
}

/** The ring without what must stay open along its edges. */
export function roomOf(cell: Cell, extra = 0): MapPoint[] {
  return cell.ring.reduce((ring, a, i) => {
    if (!cell.free[i] || ring.length < 3) return ring;
    const way = inward(a, following(cell.ring, i));
    const gap = cell.free[i]! + extra;
    return trim(ring, [a[0] + way[0] * gap, a[1] + way[1] * gap], way);
  }, cell.ring);
}

export const size = (cell: Cell): number => Math.abs(area(cell.ring));
