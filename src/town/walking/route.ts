import { waterBetween } from '../../map/ground/land';
import type { MapPoint } from '../../map/types';
import { now } from '../../shell/clock';
import { type ShoreClosed, shoreClosed } from '../conditions/shore-walk';
import { apart } from '../streets/distance';
import { walkNet } from '../streets/model';
import type { WalkGraph } from '../types';
import { type Heap, heapPop, heapPush } from './heap';
import { nearestNode } from './linked';
import { minutesFor } from './on-foot';
import { lengthOf, type Way } from './way';

/** The node of the walking network nearest to a point, in one part of the network or in all. */
export function stNearest(point: Readonly<MapPoint>, part?: number): number | undefined {
  const net = walkNet();
  return net && nearestNode(net, point, part);
}

/**
 * The shortest walk: the two points and between them the lanes. It keeps to the part of the network where it begins
 * and ends there as near as it gets. Without streets it is the straight line.
 */
export const stRoute = (from: MapPoint, to: MapPoint): MapPoint[] => lanesBetween(from, to, walkNet());

function lanesBetween(from: MapPoint, to: MapPoint, net: WalkGraph | undefined): MapPoint[] {
  const start = net && nearestNode(net, from);
  if (!net || start === undefined) return [from, to];
  const end = nearestNode(net, to, net.comp[start])!;
  return [from, ...shortest(net, start, end), to];
}

/** The shore path counts as so many times longer where it is closed: whoever stands on it leaves it by the next lane. */
const DETOUR = 1000;
const inland = new WeakMap<WalkGraph, WalkGraph>();

/** The same lanes for whoever keeps off the shore path. */
function offShore(net: WalkGraph): WalkGraph {
  const known = inland.get(net);
  if (known) return known;
  const { nodes, first, to, shore } = net;
  const len = net.len.slice();
  for (const [node, point] of nodes.entries())
    for (let way = first[node]!; way < first[node + 1]!; way++)
      if (shore.has(point) || shore.has(nodes[to[way]!]!)) len[way]! *= DETOUR;
  const dry = { ...net, len };
  inland.set(net, dry);
  return dry;
}

/** Whether a way goes along the shore path. */
export function alongShore(way: Way): boolean {
  const shore = walkNet()?.shore;
  return shore !== undefined && way.some(point => shore.has(point as MapPoint));
}

/** A way on foot, and what the shore path has to do with it. */
export interface FootWay {
  pts: MapPoint[];
  /** Metres. */
  m: number;
  min: number;
  /** The shore path would be shorter by so many minutes, and this is what keeps people off it. */
  off?: { why: ShoreClosed; longer: number };
  /** It goes along the shore path, although that is closed: there is no other way. */
  wet?: ShoreClosed;
  /** It goes along the shore path. */
  shore: boolean;
}

const footWay = (pts: MapPoint[]): FootWay => {
  const m = lengthOf(pts);
  return { pts, m, min: minutesFor(m), shore: alongShore(pts) };
};

/**
 * How somebody gets there on foot who sets out at a moment: by the lanes, or straight on where none is near; null when
 * water lies between. It takes the shore path only where that stays dry and light for the whole walk.
 */
export function wayOnFoot(from: MapPoint, to: MapPoint, at = now()): FootWay | null {
  const net = walkNet();
  const way = byLanes(from, to, net);
  const short = way && footWay(way);
  const why = short?.shore && shoreClosed(short.min, at);
  if (!short || !why) return short;
  const dry = footWay(byLanes(from, to, offShore(net!)) ?? way);
  return dry.shore ? { ...dry, wet: why } : { ...dry, off: { why, longer: dry.min - short.min } };
}

function byLanes(from: MapPoint, to: MapPoint, net: WalkGraph | undefined): MapPoint[] | null {
  const way = lanesBetween(from, to, net);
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
