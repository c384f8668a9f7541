import type { MapPoint } from '../../map/types';
import { xyLL } from '../../map/units';
import { shoreAt } from '../../places/catalogue/area-points';
import { ST } from '../state';
import { apart } from '../streets/distance';
import { walkNet } from '../streets/model';
import type { WalkGraph } from '../types';
import { type Heap, heapPop, heapPush } from './heap';

/** The node of the walking network nearest to a point, in one part of the network or in all. */
export function stNearest([x, y]: Readonly<MapPoint>, part?: number): number | undefined {
  const net = walkNet();
  if (!net) return undefined;
  const { nodes, comp } = net;
  let nearest: number | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (let node = 0; node < nodes.length; node++) {
    if (part !== undefined && comp[node] !== part) continue;
    const dx = nodes[node]![0] - x;
    const dy = nodes[node]![1] - y;
    const d = dx * dx + dy * dy;
    if (d >= least) continue;
    nearest = node;
    least = d;
  }
  return nearest;
}

/** Farther from every lane than this, a point has no way on foot, metres. */
const REACH = 350;
/** Over open ground people walk at most so far, metres. */
export const OPEN = 250;

/** The part of the network on which a point lies. */
export function partOf(point: MapPoint): number | undefined {
  const [net, node] = [walkNet(), stNearest(point)];
  if (!net || node === undefined || apart(point, net.nodes[node]!) >= REACH) return undefined;
  return net.comp[node];
}

/** Whether one can walk from one point to the other. Until the lanes are known, their shores say it. */
export function linked(from: MapPoint, to: MapPoint): boolean {
  if (apart(from, to) < OPEN) return true;
  const way = ST.walk ? partOf : shoreOf;
  const part = way(from);
  return part !== undefined && part === way(to);
}

const shoreOf = (point: MapPoint): string | undefined => shoreAt(xyLL(point));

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
