/*
 * Paints single tiles of a tiny made-up map and reads back the colours of chosen pixels. Before
 * each test the shared `MC` gets a strip of land without houses or lanes; the test sets the look,
 * adds its own shapes and then runs the real painters to their end through `paint`. What it added
 * is cleared afterwards, or it would show on the next tile.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { S } from '../../shell/state';
import { lookFor } from '../../town/houses/looks';
import type { Building } from '../../town/types';
import { boxOf, outlineBox } from '../geometry';
import { gNew } from '../grid';
import { artBeside } from '../ground/art';
import { addHouse } from '../ground/made-houses';
import { paintTown } from '../ground/town-paint';
import { MC_LOOKS, mcTint } from '../looks/palettes';
import { MC } from '../mc';
import type { CanvasHouse, CanvasLane, LookKey, MapPoint, TileLayer } from '../types';
import { paintSlice, paintTile } from './paint';
import { tileContext } from './tile';

const rgb = (colour: string): number[] => [1, 3, 5].map(i => Number.parseInt(colour.slice(i, i + 2), 16));

/** A house of 32 by 32 pixels on a tile of zoom 5. */
function house(id: string, x: number, y: number, more: Partial<CanvasHouse> = {}): void {
  const pts = [x, y, x + 1, y, x + 1, y + 1, x, y + 1];
  const c: MapPoint = [x + 0.5, y + 0.5];
  // Small enough on paper to have no courtyard.
  addHouse({ id, k: 0, pts, c, area: 0.01, bb: outlineBox(pts), b: { id } as Building, ...more });
}

function look(key: LookKey): void {
  S.lookTemp = key as typeof S.lookTemp;
  MC.lk = undefined;
}

function paint(layer: TileLayer, z: number): { n: number; at(x: number, y: number): number[] } {
  const surface = document.createElement('canvas');
  surface.width = surface.height = 256;
  const t = tileContext(surface.getContext('2d', { willReadFrequently: true })!, z, 0, 0, 1);
  const job = paintTile(layer, t);
  // A deadline of 0 has long passed, so each call does a single step: the tile has to come out
  // right although it is painted in pieces.
  while (!paintSlice(t, job, 0));
  // `x` and `y` are map units: at zoom 5, 1.5 becomes pixel 48. The tile is 0, 0, so no corner is
  // taken off.
  return { n: t.n, at: (x, y) => [...t.g.getImageData(x * t.s, y * t.s, 1, 1).data] };
}

beforeEach(() => {
  Object.assign(MC, { ready: true, paint: paintTown, B: [], BG: gNew(), plants: [], pid: [], L: [] });
  // The land ends at y = 4, while a tile of zoom 5 shows 8 units: its lower half stays clear.
  MC.GEO = { land: 'M0,0 300,0 300,4 0,4Z', sand: '', mang: '', lite: 1 };
  lookFor.give(id => (id === 'S2' ? { roof: '#123456' } : id === 'S3' ? { name: 'Twiga House' } : undefined));
});

afterEach(() => {
  Object.assign(MC, { ready: false, B: [], L: [], GEO: undefined, geo: undefined, lk: undefined });
  MC.byId.clear();
  S.lookTemp = null;
  lookFor.give(() => undefined);
});

test.each<[LookKey, number]>([
  ['flat', 0.86],
  ['night', 0.2],
])('In the %s look a house shows its own roof, else its accent, else the plain colour', (key, tint) => {
  look(key);
  house('S1', 1, 1);
  house('S2', 3, 1);
  house('S3', 5, 1);
  house('S4', 1, 5, { k: 2 });
  house('S5', 3, 5, { ghost: true });
  const tile = paint('m', 5);
  const pal = MC_LOOKS[key];
  expect(tile.at(1.3, 1.5).slice(0, 3)).toEqual(rgb(pal.house));
  expect(tile.at(3.3, 1.5).slice(0, 3)).toEqual(rgb('#123456'));
  expect(tile.at(5.3, 1.5).slice(0, 3)).toEqual(rgb(mcTint('#c79a00', tint)));
  expect(tile.at(1.3, 5.5).slice(0, 3)).toEqual(rgb(pal.house2));
  // No land lies under y = 5.5, so see-through paint keeps its alpha here; over land the pixel
  // would be opaque.
  expect(tile.at(3.3, 5.5)[3], 'a made-up spot').toBeLessThan(255);
  expect(tile.at(7.5, 2).slice(0, 3), 'the land').toEqual(rgb(pal.land));
});

test('Lanes lie on the ground, which needs the coast', () => {
  look('flat');
  const pts: MapPoint[] = [
    [0, 2],
    [30, 2],
  ];
  const lane = { id: 'S-1', k: 0, pts, bb: boxOf(pts), w: 0.1 } as CanvasLane;
  MC.L = [lane];
  expect(paint('g', 4).at(4, 2).slice(0, 3)).toEqual(rgb(MC_LOOKS.flat.lane));
  // Without the coast `paintTile` ends at once and `n` stays 0, by which `mcRender` knows an empty
  // tile.
  MC.GEO = undefined;
  expect(paint('g', 4).n).toBe(0);
});

test('A drawing by hand takes the place of its house, and fills the box that it names', async () => {
  look('flat');
  house('S1', 1, 1);
  house('S2', 3, 1);
  const svg =
    '<svg xmlns="http://www.w3.org/2000/svg" width="4" viewBox="0 0 4 1"><path fill="#ff0000" d="M0 0H4V1H0z"/></svg>';
  MC.art = { bld_S1: { bb: [1, 1, 2, 2], svg }, new_tent: { bb: [5, 1, 6, 2], svg } };
  MC.extraArt = artBeside();
  expect(MC.extraArt).toEqual(['new_tent']);
  // The drawings are decoded in the background, so the tile is painted anew until they show.
  await vi.waitFor(() => {
    const tile = paint('m', 5);
    // The drawing is four times as wide as high, its box square: with its proportions kept it
    // would cover only y 1.375 to 1.625 and miss 1.9.
    for (const x of [1.1, 1.9, 5.1, 5.9]) expect(tile.at(x, 1.9).slice(0, 3)).toEqual([255, 0, 0]);
    expect(tile.at(3.3, 1.5).slice(0, 3)).toEqual(rgb('#123456'));
  });
  Object.assign(MC, { art: {}, extraArt: [] });
});
