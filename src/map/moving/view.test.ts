/*
 * Compares the view's conversions, fitting, clamping, number format and zoom levels with results
 * worked out by hand. The functions under test read the shared MC and vb, so a test that depends
 * on them sets them before it calls.
 */
import { afterEach, expect, test } from 'vitest';
import type { CatalogueItem } from '../../places/types';
import { MC } from '../mc';
import { tierVisible } from '../pins/pin-rules';
import type { ViewBox } from '../types';
import { clampC, fmtVB, llXY, xyLL } from '../units';
import { mk, pointAt, setBox, vb, vis, zoomLevel } from '../view';

// The height of a box from mk follows W and H, so a size left over would change the boxes of the
// next test.
afterEach(() => {
  Object.assign(MC, { on: false, W: 0, H: 0 });
});

test('Degrees and map units convert both ways', () => {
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
  expect(vis([90, 20, 20, 60])).toEqual([80, 20, 40, 60, 10]);
  // At 20 pixels to a unit, 200 / 20 and 300 / 20 units from the corner 90, 35 lead to 100, 50.
  expect(pointAt(200, 300, box)).toEqual([100, 50]);
});

// The margin grows with the width: 8 units at width 18, but 234 beyond 2600 and 1236 at width
// 2600.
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
  // Trailing zeros count: at width 49 the 1 has to be written as 1.000.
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
