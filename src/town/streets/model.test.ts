/*
 * Checks how the packed numbers of a town file become lanes, buildings, trees and a walking
 * network. The model is made by one generator whose progress outlives a call, and its results lie
 * in the shared ST. Each test therefore starts with no file and a reset model, then supplies its
 * own town and reads ST.
 */
import { beforeEach, expect, test } from 'vitest';
import { FILES, ST } from '../state';
import { packed, useTown } from './fixture';
import { stInit, stPrepare, stReset, svApplyShapes, walkNet } from './model';

beforeEach(() => {
  FILES.QZ_STREET = undefined;
  stReset();
});

test('reads lanes, buildings and trees out of the town file', () => {
  useTown({
    paths: [
      [1, 862790, 953728, -790, 556],
      [0, 1000, 2000],
    ],
    sid: ['S-95'],
    b: [
      [0, 2, 10000, 10000, 20, 0, 0, 10, -20, 0],
      [0, 0, 1000, 1000, 2000, 0],
    ],
    bid: ['', 'S7'],
    trees: [1500, 2500, 0, 3000, 4000, 2, 9],
  });
  expect(ST.paths.map(({ id, k, pts }) => [id, k, pts])).toEqual([
    [
      'S-95',
      1,
      [
        [862.79, 953.728],
        [862, 954.284],
      ],
    ],
    ['P1', 0, [[1, 2]]],
  ]);
  // The second pair of a record is a step from the first, in thousandths: 862.790 - 0.790 = 862
  // and 953.728 + 0.556 = 954.284.
  expect(ST.paths[0]!.len).toBeCloseTo(Math.hypot(0.79, 0.556), 9);

  const [mosque, line] = ST.b;
  expect([mosque!.id, mosque!.k, ST.byId.get('S7')]).toEqual(['B0', 2, line]);
  expect(mosque!.c[0]).toBeCloseTo(10.01, 6);
  expect(mosque!.c[1]).toBeCloseTo(10.005, 6);
  expect(mosque!.area).toBeCloseTo(0.0002, 9);
  expect([line!.c, line!.area]).toEqual([[2, 1], 0]);
  // Trees are read in threes, so the lone 9 at the end is dropped.
  expect(ST.trees).toEqual([
    [1.5, 2.5, 0],
    [3, 4, 2],
  ]);
});

test('is ready once the town file is there, also when asked in the middle of its making', async () => {
  expect(stInit()).toBe(false);
  await stPrepare();
  expect(ST.ready).toBe(false);

  const house = [
    0,
    0,
    ...packed([
      [1, 1],
      [2, 1],
      [2, 2],
    ]),
  ];
  FILES.QZ_STREET = { v: 2, src: '', scale: 1000, paths: [], b: Array(40_000).fill(house) };
  const prepared = stPrepare();
  expect(ST.ready).toBe(false);
  // stInit drains the same generator that stPrepare has begun, whose next slice then finds the
  // model ready.
  expect(stInit()).toBe(true);
  await prepared;
  expect(ST.b).toHaveLength(40_000);
});

test('what surveyors add can be walked on, and does not change what tells the town', () => {
  svApplyShapes.give(() => {
    const pts: [number, number][] = [
      [5, 5],
      [6, 5],
    ];
    ST.paths.push({ id: 'L-1', k: 1, pts, bb: [5, 5, 6, 5], len: 1, surveyed: true });
  });
  useTown({ paths: [[1, 1000, 1000, 500, 0]] });
  expect(walkNet()!.nodes).toHaveLength(4);
  // This key is put together before the surveyed lane is added, so it counts one lane although two
  // are walked on.
  expect(ST._k0).toBe('0|1|0|');
});
