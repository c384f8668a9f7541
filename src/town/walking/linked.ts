import { waterBetween } from '../../map/ground/land';
import type { MapPoint } from '../../map/types';
import { xyLL } from '../../map/units';
import { shoreAt } from '../../places/catalogue/area-points';
import { ST } from '../state';
import { apart } from '../streets/distance';
import type { WalkGraph } from '../types';

/** The node of the walking network nearest to a point, in one part of the network or in all. */
export function nearestNode(
  { nodes, comp }: WalkGraph,
  [x, y]: Readonly<MapPoint>,
  part?: number,
): number | undefined {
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
const OPEN = 250;

/** Whether people just walk from one point to the other, without a lane. */
export const isOpen = (from: MapPoint, to: MapPoint): boolean =>
  apart(from, to) < OPEN && !waterBetween(from, to);

/** The part of the network on which a point lies. */
export function partOf(point: MapPoint, net = ST.walk): number | undefined {
  const node = net && nearestNode(net, point);
  if (!net || node === undefined || apart(point, net.nodes[node]!) >= REACH) return undefined;
  return net.comp[node];
}

const shoreOf = (point: MapPoint): string | undefined => shoreAt(xyLL(point));

/** Whether one can walk from one point to the other. Until the lanes are known, their shores say it. */
export function linked(from: MapPoint, to: MapPoint): boolean {
  if (isOpen(from, to)) return true;
  const way = (point: MapPoint): unknown => (ST.walk ? partOf(point) : shoreOf(point));
  const part = way(from);
  return part !== undefined && part === way(to);
}
