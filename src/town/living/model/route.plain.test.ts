/*
 * Checks where a figure is at a given moment, and which way is built for it. The first half gives
 * `actorPos` a way measured beforehand, so neither lanes nor houses matter; the second half calls
 * `buildRoute` on a small net of lanes with one house.
 */
import { beforeEach, expect, test } from 'vitest';
import { MCU } from '../../../map/geometry';
import { gAdd, gNew } from '../../../map/grid';
import { MC } from '../../../map/mc';
import type { CanvasHouse, MapPoint } from '../../../map/types';
import { xyLL } from '../../../map/units';
import { useLanes } from '../../streets/fixture';
import { QZV } from '../state';
import type { Actor } from '../types';
import { actorPos, buildRoute, GLIDE, measured } from './route';

/** 441.3 metres to the east: 401.2 seconds at 1.1 m/s. */
const way = measured([
  [0, 0],
  [4, 0],
  [10, 0],
]);
const TRAVEL = 441.3 / 1.1;

const walker = (more: Partial<Actor> = {}): Actor => ({
  id: 'a-1',
  kind: 'woman',
  name: 'Asha',
  path: [],
  speed: 1.1,
  _r: way,
  ...more,
});

/** Set going at this moment. */
const BEGUN = 1_000_000;

// With both entries at `BEGUN` the round starts at its first point. Without them the place in the
// round follows from id and clock, as a later test shows.
beforeEach(() => {
  QZV.sim.clear();
  QZV.simStart.clear();
  QZV.sim.set('a-1', BEGUN);
  QZV.simStart.set('a-1', BEGUN);
});

// The rest at each end is 4 seconds: the way back begins at TRAVEL + 4, and the next round at 2 *
// TRAVEL + 8. At 1.5 * TRAVEL + 4 half the way back is done, so x is 5. A loop has no way back:
// after the rest it sets out from x = 0 again. While resting, a figure goes on looking the way it
// came.
test.each<[seconds: number, loop: string | undefined, x: number, dir: 1 | -1, walks: boolean]>([
  [0, undefined, 0, 1, true],
  [TRAVEL / 2, undefined, 5, 1, true],
  [TRAVEL + 1, undefined, 10, 1, false],
  [1.5 * TRAVEL + 4, undefined, 5, -1, true],
  [2 * TRAVEL + 5, undefined, 0, -1, false],
  [2 * TRAVEL + 8 + TRAVEL / 10, undefined, 1, 1, true],
  [TRAVEL + 4 + TRAVEL / 4, 'loop', 2.5, 1, true],
])('after %f seconds (%s)', (seconds, loop, x, dir, walks) => {
  const pose = actorPos(walker({ loop }), BEGUN + seconds * 1000)!;
  expect(pose.p[0]).toBeCloseTo(x, 4);
  expect([pose.dir, pose.mv]).toEqual([dir, walks]);
});

test('everybody has a place of their own on the same way, and it depends on the clock alone', () => {
  QZV.sim.clear();
  const at = 1_800_000_000_000;
  const x = (id: string): number => actorPos(walker({ id }), at)!.p[0];
  expect(x('a-1')).not.toBeCloseTo(x('a-2'), 2);
  expect(x('a-1')).toBe(x('a-1'));
});

test.each<[name: string, more: Partial<Actor>, moves: boolean]>([
  ['without speed', { speed: 0 }, false],
  ['on one point', { _r: measured([[0, 0]]) }, false],
  ['what is fixed', { kind: 'palm' }, false],
  ['a boat at its mooring is never quite still', { kind: 'dhow', speed: 0 }, true],
])('stays where it is: %s', (_name, more, moves) => {
  // A walker would have gone 66 metres by now, about 1.5 map units.
  expect(actorPos(walker(more), BEGUN + 60_000)).toEqual({ p: [0, 0], dir: 1, mv: moves });
});

test('who shares their position glides to the next one', () => {
  // The way and the start time of `a-1` are still there, but a live position goes before them.
  const friend = walker({ live: true, _from: [10, 0], _to: [0, 0], _t0: BEGUN });
  expect(actorPos(friend, BEGUN + GLIDE / 4)).toEqual({ p: [7.5, 0], dir: -1, mv: true });
  expect(actorPos(friend, BEGUN + 2 * GLIDE)).toEqual({ p: [0, 0], dir: -1, mv: false });
});

// ---- ways ----

/** A house between a lane and the place that is marked in it. */
const HOUSE: MapPoint[] = [
  [2, 0.1],
  [3, 0.1],
  [3, 1],
  [2, 1],
];

function standing(pts: MapPoint[]): void {
  // The box is that of `HOUSE`; another outline needs its own, or the grid looks for it in the
  // wrong place.
  const house = { id: 'S1', k: 0, pts: pts.flat(), c: pts[0]!, area: 1, bb: [2, 0.1, 3, 1] } as CanvasHouse;
  MC.BG = gNew();
  gAdd(MC.BG, house.bb, house);
}

/**
 * Rounded, because the points go to coordinates and back before they are compared.
 */
const wayOf = (path: MapPoint[], more: Partial<Actor> = {}): MapPoint[] | undefined =>
  buildRoute(walker({ path: path.map(xyLL), ...more }))?.pts.map(([x, y]) => [
    Number(x.toFixed(2)),
    Number(y.toFixed(2)),
  ]);

test('people keep to the lanes and stop outside a house; others go straight', () => {
  useLanes([
    [0, 0],
    [1, 0],
    [2.5, 0],
  ]);
  standing(HOUSE);
  const path: MapPoint[] = [
    [0, 0.05],
    [2.5, 0.5],
  ];
  // From the lane at (2.5, 0) the wall is met at y = 0.1, and the figure steps back from it by
  // `MCU`.
  const door = Number((0.1 - MCU).toFixed(2));
  expect(wayOf(path)).toEqual([
    [0, 0.05],
    [0, 0],
    [1, 0],
    [2.5, 0],
    [2.5, door],
  ]);
  expect(wayOf([path[1]!])).toEqual([[2.5, door]]);
  expect(wayOf(path, { via: 'free' })).toEqual(path);
  expect(wayOf(path, { kind: 'gull' })).toEqual(path);
  // None of these names leads to a place, so there is no way at all, rather than an empty one.
  expect(buildRoute(walker({ path: ['sm:none', 'item:none', 'x'] }))).toBeUndefined();
});
