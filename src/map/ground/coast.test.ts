/*
 * Checks how coast paths are read, which ring set stands in for the fine one, how a far-reaching
 * shore is cut to a tile and how lanes narrow as the zoom grows. The painting test draws on a
 * fresh canvas of one tile and reads single pixels back.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { MC } from '../mc';
import { TS, tileContext } from '../tiles/tile';
import type { TileContext } from '../types';
import { mcGeo, mcRings, tRings } from './coast';
import { mcLaneF } from './lane-width';

// mcGeo keeps parsed rings in MC.geo, so clearing the coast alone would hand the old rings to the
// next test.
afterEach(() => {
  Object.assign(MC, { GEO: undefined, geo: undefined });
});

let g: CanvasRenderingContext2D;
beforeEach(() => {
  const surface = document.createElement('canvas');
  surface.width = surface.height = TS;
  g = surface.getContext('2d', { willReadFrequently: true })!;
});

/**
 * Reads the alpha byte: a pixel counts once it is more than half opaque.
 */
const painted = (x: number, y: number): boolean => g.getImageData(x, y, 1, 1).data[3]! > 128;

test('Reads closed rings, and drops one that is none', () => {
  expect(mcRings('M1,2 3,4 5,6ZM7 8 9 10').map(ring => ring.pts)).toEqual([[1, 2, 3, 4, 5, 6]]);
  expect(mcRings('M-1.5,2e1 3 -4 5 6Z')[0]!.pts.slice(0, 2)).toEqual([-1.5, 20]);
});

test('Without fine shores the coarse ones stand in', () => {
  const [coarse, fine] = ['M0 0 1 0 1 1Z', 'M0 0 2 0 2 2Z'];
  MC.GEO = { land: coarse, landOut: fine, sand: '', mang: '', lite: 1 };
  expect(mcGeo('fine')[0]!.bb).toEqual([0, 0, 1, 1]);
  // The kept rings have to go together with the flag, or mcGeo would answer with the coarse ones
  // again.
  Object.assign(MC, { GEO: { ...MC.GEO, lite: undefined }, geo: undefined });
  expect(mcGeo('fine')[0]!.bb).toEqual([0, 0, 2, 2]);
});

test('A shore that runs far around a tile is painted as if it were whole', () => {
  // An island around a lagoon; most of its shore lies far outside the tile.
  const island = 'M-900,-700 -300,-900 400,-800 900,-100 800,700 100,900 -800,800Z';
  // Even-odd filling makes the inner ring a hole, so the pixel at 128,128 stays bare.
  const lagoon = 'M64,64 192,64 192,192 64,192Z';
  const t: TileContext = tileContext(g, 0, 0, 0, 1);
  expect(tRings(t, mcRings(island + lagoon), '#000')).toBe(true);
  expect([painted(10, 10), painted(128, 128), painted(250, 250)]).toEqual([true, false, true]);
  const beside: TileContext = tileContext(g, 0, 9, 9, 1);
  expect(tRings(beside, mcRings(island), '#000')).toBe(false);
});

test.each([
  [100, 1],
  [110, 1],
  [205, 5 / 6],
  [400, 1 / 1.5],
])('At %d pixels per unit lanes keep %f of their painted width', (css, share) => {
  expect(mcLaneF(css)).toBeCloseTo(share, 9);
});
