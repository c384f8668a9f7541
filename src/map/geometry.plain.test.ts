/*
 * Checks the arithmetic under the map with shapes small enough to work out by hand: seeded
 * numbers, distances, crossings, centres, the lookup grid and the nearest lane. Outlines are flat
 * lists of x and y in turn, mostly made by `square`. The lane test puts its own lanes into the
 * shared `MC` and leaves them there.
 */
import { expect, test } from 'vitest';
import { mcHash, mcRnd } from '../shell/hash';
import { dSeg, pInPoly, polyArea, polyCentroid } from './geometry';
import { gAdd, gNew, gQuery, mcNearSeg } from './grid';
import { MC } from './mc';
import { polySegDist, polysOverlap, segX } from './meeting';
import type { CanvasLane, GridItem, Outline } from './types';

const square = (x: number, y: number, size: number): Outline => [
  x,
  y,
  x + size,
  y,
  x + size,
  y + size,
  x,
  y + size,
];

test('Hashes and generators give the same numbers on every phone', () => {
  expect(mcHash('abc')).toBeCloseTo(0.10265976449, 10);
  const rnd = mcRnd(0.5);
  expect([rnd(), rnd(), rnd()].map(n => n.toFixed(9))).toEqual(['0.500062950', '0.519523717', '0.926929756']);
  expect(mcRnd(0)()).toBe(mcRnd(0)());
});

// The measuring happens while this table is built, before its tests run. For the point beyond the
// end, the share is held at 1, so what remains is (5 - 2, 4) and its length is 5.
test.each([
  ['a segment without length', dSeg(1, 1, 0, 0, 0, 0), Math.SQRT2],
  ['a point beside a segment', dSeg(1, 1, 0, 0, 2, 0), 1],
  ['a point beyond its end', dSeg(5, 4, 0, 0, 2, 0), 5],
  ['a segment that crosses a polygon', polySegDist(square(0, 0, 2), [-1, 1], [3, 1]), 0],
  ['a segment inside a polygon', polySegDist(square(0, 0, 9), [3, 3], [4, 4]), 0],
  ['a segment beside a polygon', polySegDist(square(0, 0, 2), [5, -9], [5, 9]), 3],
  ['the area of a square', Math.abs(polyArea(square(3, 3, 2))), 4],
])('Measures %s', (_, got, expected) => expect(got).toBeCloseTo(expected, 9));

test('Tells crossing from apart', () => {
  expect(segX([0, 0], [2, 2], [0, 2], [2, 0])).toBe(true);
  expect(segX([0, 0], [1, 0], [2, 0], [3, 0])).toBe(false);
  expect(pInPoly(1, 1, square(0, 0, 2))).toBe(true);
  expect(pInPoly(3, 1, square(0, 0, 2))).toBe(false);
  expect(polysOverlap(square(0, 0, 4), square(1, 1, 1))).toBe(true);
  expect(polysOverlap(square(0, 0, 1), square(2, 0, 1))).toBe(false);
});

test('A polygon without area has its centre in the middle of its box', () => {
  expect(polyCentroid(square(0, 0, 2))).toEqual([1, 1]);
  // Each cross product is 0 here, so dividing by the area is impossible and the box decides: (0 +
  // 4) / 2 = 2, not the points' mean of 5/3.
  expect(polyCentroid([0, 0, 1, 1, 4, 4])).toEqual([2, 2]);
});

test('A grid visits an item once, and refuses a box that is too large', () => {
  const grid = gNew<GridItem>();
  gAdd(grid, [0, 0, 3, 3], {});
  let visits = 0;
  const visit = () => {
    visits++;
  };
  expect(gQuery(grid, 0, 0, 200, 60, visit)).toBe(false);
  expect(visits).toBe(0);
  expect(gQuery(grid, 0, 0, 40, 20, visit)).toBe(true);
  expect(visits).toBe(1);
});

test('The nearest lane must be strictly nearer than the radius; jetties don’t count', () => {
  const lane = (k: number, y: number) =>
    ({
      k,
      pts: [
        [0, y],
        [4, y],
      ],
    }) as CanvasLane;
  Object.assign(MC, { L: [lane(5, 0.9), lane(0, 1)], LG: undefined });
  // Lane 0 lies exactly 1 away, so a radius of 1 misses it and 1.01 finds it. The lane at 0.9 is
  // nearer but has `k` 5, and stays uncounted even when the filter leaves nothing else.
  expect(mcNearSeg(2, 0, 1)).toBeUndefined();
  expect(mcNearSeg(2, 0, 1.01)?.segment.lane.k).toBe(0);
  expect(mcNearSeg(2, 0, 2, segment => segment.lane.k !== 0)).toBeUndefined();
});
