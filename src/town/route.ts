import type { MapPoint } from '../map/types';
import { type Heap, heapPop, heapPush } from './heap';
import { ST } from './state';
import type { WalkGraph } from './types';

/** The node of the walking network nearest to a point, in one part of the network or in all. */
export function stNearest([x, y]: Readonly<MapPoint>, part?: number): number | undefined {
  if (!ST.walk) return undefined;
  const { nodes, comp } = ST.walk;
  let nearest: number | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (let node = 0; node < nodes.length; node++) {
    if (part !== undefined && comp[node] !== part) continue;
    const at = nodes[node]!;
    const d = (at[0] - x) ** 2 + (at[1] - y) ** 2;
    if (d < least) [nearest, least] = [node, d];
  }
  return nearest;
}

/**
 * The shortest walk: the two points and between them the lanes. It keeps to the part of the network where it begins
 * and ends there as near as it gets. Without streets it is the straight line.
 */
export function stRoute(from: MapPoint, to: MapPoint): MapPoint[] {
  const start = stNearest(from);
  if (!ST.walk || start === undefined) return [from, to];
  const end = stNearest(to, ST.walk.comp[start])!;
  return [from, ...shortest(ST.walk, start, end), to];
}

/** From one node to another of the same part. */
function shortest({ nodes, first, to, len }: WalkGraph, start: number, end: number): MapPoint[] {
  const walked = new Float64Array(nodes.length).fill(Number.POSITIVE_INFINITY);
  const before = new Int32Array(nodes.length).fill(-1);
  const open: Heap = { ranks: [0], values: [start] };
  walked[start] = 0;
  while (open.values.length) {
    const so = open.ranks[0]!;
    const node = heapPop(open)!;
    if (node === end) break;
    if (so > walked[node]!) continue;
    for (let way = first[node]!; way < first[node + 1]!; way++) {
      let last = node;
      let next = to[way]!;
      let far = so + len[way]!;
      while (far < walked[next]!) {
        walked[next] = far;
        before[next] = last;
        const ways = first[next]!;
        if (next === end || first[next + 1]! - ways !== 2) {
          heapPush(open, far, next);
          break;
        }
        // Between two junctions there is only one way on.
        const on = to[ways] === last ? ways + 1 : ways;
        last = next;
        next = to[on]!;
        far += len[on]!;
      }
    }
  }
  const way: MapPoint[] = [];
  for (let node = end; node >= 0; node = before[node]!) way.push(nodes[node]!);
  return way.reverse();
}
