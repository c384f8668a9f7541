import type { MapPoint } from '../../map/types';
import { SHORE_LANES } from '../conditions/shore';
import { JETTY } from '../state';
import type { Lane, WalkGraph } from '../types';

/** The same number for the same point, to a thousandth of a map unit: lanes join where their points share it. */
const stKey = (point: Readonly<MapPoint>): number =>
  Math.round(point[0] * 1000) * 2 ** 21 + Math.round(point[1] * 1000);

/** Joins the lanes to a network, bit by bit. Lanes that cross without sharing a point stay apart. */
export function* walkGraph(lanes: readonly Lane[]): Generator<void, WalkGraph> {
  const nodes: MapPoint[] = [];
  const byKey = new Map<number, number>();
  /** The two nodes of each step along a lane, one after the other. */
  const steps: number[] = [];
  const nodeAt = (point: MapPoint): number => {
    const key = stKey(point);
    let node = byKey.get(key);
    if (node === undefined) {
      node = nodes.push(point) - 1;
      byKey.set(key, node);
    }
    return node;
  };
  for (const { k, pts } of lanes) {
    if (k === JETTY) continue;
    let last: number | undefined;
    for (const point of pts) {
      const node = nodeAt(point);
      if (last !== undefined) steps.push(last, node);
      last = node;
    }
    yield;
  }
  const ways = bothWays(nodes, steps);
  yield;
  const shore = new Set(
    lanes
      .filter(({ id }) => SHORE_LANES.includes(id))
      .flatMap(({ pts }) => pts.slice(1, -1).map(nodeAt))
      // Where another lane meets it, it is dry.
      .filter(node => ways.first[node + 1]! - ways.first[node]! === 2)
      .map(node => nodes[node]!),
  );
  return { nodes, ...ways, comp: parts(nodes.length, ways), shore };
}

type Ways = Pick<WalkGraph, 'first' | 'to' | 'len'>;

function bothWays(nodes: MapPoint[], steps: number[]): Ways {
  const first = new Int32Array(nodes.length + 1);
  for (const node of steps) first[node + 1]!++;
  for (let node = 0; node < nodes.length; node++) first[node + 1]! += first[node]!;
  const free = first.slice();
  const to = new Int32Array(steps.length);
  const len = new Float64Array(steps.length);
  for (let i = 0; i < steps.length; i++) {
    const a = nodes[steps[i]!]!;
    const b = nodes[steps[i ^ 1]!]!;
    const way = free[steps[i]!]!++;
    to[way] = steps[i ^ 1]!;
    len[way] = Math.hypot(b[0] - a[0], b[1] - a[1]);
  }
  return { first, to, len };
}

/** Numbers the parts of the network that hang together. */
function parts(nodes: number, { first, to }: Ways): Int32Array {
  const comp = new Int32Array(nodes).fill(-1);
  let part = 0;
  for (let seed = 0; seed < nodes; seed++) {
    if (comp[seed]! >= 0) continue;
    comp[seed] = part;
    const open = [seed];
    for (let node = open.pop(); node !== undefined; node = open.pop()) {
      for (let way = first[node]!; way < first[node + 1]!; way++) {
        const next = to[way]!;
        if (comp[next]! >= 0) continue;
        comp[next] = part;
        open.push(next);
      }
    }
    part++;
  }
  return comp;
}
