import { waterBetween } from '../../map/ground/land';
import type { MapPoint } from '../../map/types';
import { apart } from '../streets/distance';
import { walkNet } from '../streets/model';
import type { WalkGraph } from '../types';
import { type Heap, heapPop, heapPush } from './heap';
import { nearestNode } from './linked';

/** The node of the walking network nearest to a point, in one part of the network or in all. */
export function stNearest(point: Readonly<MapPoint>, part?: number): number | undefined {
  const net = walkNet();
  return net && nearestNode(net, point, part);
}

/**
 * The shortest walk: the two points and between them the lanes. It keeps to the part of the network where it begins
 * and ends there as near as it gets. Without streets it is the straight line.
 */
export function stRoute(from: MapPoint, to: MapPoint): MapPoint[] {
  const net = walkNet();
  const start = stNearest(from);
  if (!net || start === undefined) return [from, to];
  const end = stNearest(to, net.comp[start])!;
  return [from, ...shortest(net, start, end), to];
}

/** How somebody gets there on foot: by the lanes, or straight on where none is near; null when water lies between. */
export function wayOnFoot(from: MapPoint, to: MapPoint): MapPoint[] | null {
  const way = stRoute(from, to);
  const wet = waterBetween(from, way[1]!) || waterBetween(way.at(-2)!, to);
  const noLane = apart(from, way[1]!) > apart(from, to);
  if (!wet && !noLane) return way;
  if (!waterBetween(from, to)) return [from, to];
  return wet ? null : way;
}

/** From one node to another of the same part. */
function shortest({ nodes, first, to, len }: WalkGraph, start: number, end: number): MapPoint[] {
  const walked = new Float64Array(nodes.length).fill(Number.POSITIVE_INFINITY);
  const before = new Int32Array(nodes.length).fill(-1);
  const open: Heap = { ranks: [0], values: [start] };
  walked[start] = 0;

  /** Goes along a lane to its next junction, unless a shorter walk has been there. */
  const follow = (from: number, along: number, soFar: number): void => {
    let last = from;
    let way = along;
    let far = soFar;
    for (;;) {
      const next = to[way]!;
      far += len[way]!;
      if (far >= walked[next]!) return;
      walked[next] = far;
      before[next] = last;
      const ways = first[next]!;
      if (next === end || first[next + 1]! - ways !== 2) return heapPush(open, far, next);
      way = to[ways] === last ? ways + 1 : ways;
      last = next;
    }
  };

  while (open.values.length) {
    const soFar = open.ranks[0]!;
    const node = heapPop(open)!;
    if (node === end) break;
    if (soFar > walked[node]!) continue;
    for (let way = first[node]!; way < first[node + 1]!; way++) follow(node, way, soFar);
  }
  const path: MapPoint[] = [];
  for (let node = end; node >= 0; node = before[node]!) path.push(nodes[node]!);
  return path.reverse();
}
