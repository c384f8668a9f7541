/*
 * Checks the arithmetic of the map view with plain numbers: degrees and units, boxes fitted to the
 * screen, the clamped centre, decimals, zoom levels and flings. Tests that depend on the shared MC
 * or vb set them first; MC is reset after each test, while vb keeps its last box.
 */
import { afterEach, expect, test } from 'vitest';
import type { CatalogueItem } from '../../places/types';
import { MC } from '../mc';
import { tierVisible } from '../pins/pin-rules';
import type { ViewBox } from '../types';
import { clampC, fmtVB, llXY, xyLL } from '../units';
import { mk, pointAt, setBox, vb, vis, zoomLevel } from '../view';
import { toLand } from './glide';

afterEach(() => {
  Object.assign(MC, { on: false, W: 0, H: 0, GEO: undefined, geo: undefined });
});

test('Degrees and map units convert both ways', () => {
  // The corner below lies 1.04 degrees east and 0.4944 south of this origin; at 2500 units to a
  // degree that makes 2600 and 1236.
  expect(llXY(-1.9, 40.55)).toEqual([0, 0]);
  const corner = llXY(-2.3944, 41.59);
  expect(corner[0]).toBeCloseTo(2600, 6);
  expect(corner[1]).toBeCloseTo(1236, 6);
  const [lat, lng] = xyLL(corner);
  expect(lat).toBeCloseTo(-2.3944, 9);
  expect(lng).toBeCloseTo(41.59, 9);
});

test('A box of another shape is shown whole, around the same centre', () => {
  Object.assign(MC, { on: true, W: 400, H: 600 });
  const box = mk(100, 50, 20);
  expect(box).toEqual([90, 35, 20, 30]);
  expect(vis(box)).toEqual([90, 35, 20, 30, 20]);
  // The height decides here: 600 / 60 gives 10 pixels to a unit, less than 400 / 20, so the 400
  // pixels across show 40 units around x = 100.
  expect(vis([90, 20, 20, 60])).toEqual([80, 20, 40, 60, 10]);
  expect(pointAt(200, 300, box)).toEqual([100, 50]);
});

test('The centre stays inside the map and a margin', () => {
  expect(clampC([-50, 500], 18)).toEqual([-8, 500]);
  expect(clampC([9000, 9000], 2600)).toEqual([2834, 1470]);
});

test.each([
  [0.3, 6],
  [4.5, 5],
  [49, 3],
  [50, 2],
])('A view %d units wide is written with %d decimals', (w, decimals) => {
  const box: ViewBox = [1, 1, w, w];
  expect(fmtVB(box).split(' ')[0]!.split('.')[1]).toHaveLength(decimals);
});

test.each([
  [951, 1, false],
  [950, 2, true],
  [125, 5, true],
  [12, 6, true],
  [1.5, 7, true],
])('A view %d units wide is zoom level %d', (w, level, standardPins) => {
  setBox(vb, [0, 0, w, w]);
  expect(zoomLevel()).toBe(level);
  const item = { tier: 'Standard', pop: 40, cat: 'food' } as CatalogueItem;
  expect(tierVisible(item)).toBe(standardPins);
  expect(tierVisible({ ...item, tier: 'Essential' })).toBe(level >= 3);
  expect(tierVisible({ ...item, tier: 'Essential', cat: 'history', pop: 80 })).toBe(true);
});

// The reach is the factor expected on the speed: -6 with a reach of 0.4 comes back as -2.4.
test.each<[string, from: [number, number], speed: [number, number], reach: number]>([
  ['over land it goes its way', [50, 50], [-2, 0], 1],
  ['over a channel it reaches the other side', [50, 50], [-4, 0], 1.3],
  ['towards the open sea it ends at the shore', [50, 50], [0, -6], 0.4],
  ['from the sea it goes its way', [50, 400], [0, -2], 1],
])('A fling ends with land in sight: %s', (_, from, speed, reach) => {
  // Two squares of land with a channel between x = 100 and 160; a negative x speed carries the
  // view to the right, across it.
  const land = 'M0,0 100,0 100,100 0,100Z M160,0 260,0 260,100 160,100Z';
  Object.assign(MC, { on: true, W: 400, H: 400, GEO: { land, sand: '', mang: '', lite: 1 } });
  setBox(vb, mk(...from, 20));
  expect(toLand(speed)).toEqual(speed.map(one => one * reach));
});
