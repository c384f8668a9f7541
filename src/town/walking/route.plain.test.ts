/*
 * Checks walking routes on small hand-made lanes, where the expected points can be read off, and
 * then on a random maze, where a slower and simpler search supplies the right lengths. The lanes
 * are handed in as test data and the network is built from them, so a lane joins another only at a
 * shared point.
 */
import { expect, test } from 'vitest';
import type { MapPoint } from '../../map/types';
import { mcRnd } from '../../shell/hash';
import { ST } from '../state';
import { packed, useLanes, useTown } from '../streets/fixture';
import { walkNet } from '../streets/model';
import { stNearest, stRoute } from './route';

/** A street from west to east, and one that leaves it to the south. */
const STREET: MapPoint[] = [
  [0, 0],
  [1, 0],
  [2, 0],
  [3, 0],
];
const SOUTH: MapPoint[] = [
  [2, 0],
  [2, 1],
  [2, 2],
];

test.each<[name: string, lanes: MapPoint[][], from: MapPoint, to: MapPoint, between: MapPoint[]]>([
  ['without streets it is the straight line', [], [0, 0], [3, 1], []],
  [
    'lanes join where they share a point',
    [STREET, SOUTH],
    [0, 0.1],
    [2.1, 2],
    [
      [0, 0],
      [1, 0],
      [2, 0],
      [2, 1],
      [2, 2],
    ],
  ],
  ['both ends at the same node', [STREET], [1, 0.1], [1.1, 0], [[1, 0]]],
  ['of two nodes equally near, the first counts', [STREET], [1.5, 0], [1.5, 0], [[1, 0]]],
  [
    'lanes that cross without sharing a point stay apart: the walk ends as near as it gets',
    [
      STREET,
      [
        [1.5, -1],
        [1.5, 1],
      ],
    ],
    [0, 0],
    [1.6, 1],
    [
      [0, 0],
      [1, 0],
      [2, 0],
    ],
  ],
  ['a single point is a place of its own', [[[5, 5]], STREET], [5, 5.1], [0, 0], [[5, 5]]],
])('%s', (_, lanes, from, to, between) => {
  useLanes(...lanes);
  expect(stRoute(from, to)).toEqual([from, ...between, to]);
});

test('jetties are not walked', () => {
  useTown({
    paths: [
      [5, ...packed(SOUTH)],
      [1, ...packed(STREET)],
    ],
  });
  // The southern lane is left out of the network, so the walk stops at [2, 0], the street's node
  // nearest to the goal, and goes straight on from there.
  expect(stRoute([0, 0], [2, 2])).toEqual([[0, 0], ...STREET.slice(0, 3), [2, 2]]);
});

test('finds the shortest of all ways through a maze', () => {
  // The seed is fixed, so a failure comes back with the same maze.
  const rnd = mcRnd(0.7);
  // The shifts make the links unequally long. The same column and row give exactly the same
  // numbers, which is what joins the lanes at their corners.
  const corner = (column: number, row: number): MapPoint => [column + (row % 3) / 5, row + (column % 4) / 7];
  const lanes: MapPoint[][] = [];
  for (let column = 0; column < 8; column++)
    for (let row = 0; row < 8; row++)
      for (const [right, down] of [
        [1, 0],
        [0, 1],
      ] as const) {
        if (rnd() < 0.25) continue;
        const bend: MapPoint = [column + rnd(), row + rnd()];
        lanes.push([corner(column, row), bend, corner(column + right, row + down)]);
      }
  useLanes(...lanes);

  const { nodes, comp } = walkNet()!;
  const start = stNearest([4, 4])!;
  // The least distances are found by going over all the links again and again. A shortest way has
  // fewer links than there are nodes, so as many rounds as nodes are enough.
  const least = nodes.map((_, node) => (node === start ? 0 : Number.POSITIVE_INFINITY));
  for (const _ of nodes)
    for (const { pts } of ST.paths)
      for (const [a, b] of [
        [0, 1],
        [1, 2],
        [2, 1],
        [1, 0],
      ] as const) {
        // These points are nodes themselves, so the nearest node is simply the number of the
        // point.
        const [from, to] = [stNearest(pts[a]!)!, stNearest(pts[b]!)!];
        least[to] = Math.min(least[to]!, least[from]! + between(pts[a]!, pts[b]!));
      }
  // From another part of the network the route would still end as near as it gets, so such nodes
  // are set to infinity instead of being measured.
  const walked = nodes.map((to, node) =>
    comp[node] === comp[start] ? length(stRoute(nodes[start]!, to)) : Number.POSITIVE_INFINITY,
  );
  walked.forEach((walk, node) => {
    // Equal values, two infinities among them, need no check. The others may differ in the last
    // digits, because the legs were added in another order.
    if (walk !== least[node]) expect(walk).toBeCloseTo(least[node]!, 9);
  });
});

const between = (a: MapPoint, b: MapPoint): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

const length = (points: MapPoint[]): number =>
  points.reduce((sum, point, i) => sum + (i ? between(points[i - 1]!, point) : 0), 0);
