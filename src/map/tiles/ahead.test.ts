/*
 * Compares tiles drawn in advance with what the painter makes, and checks when their pictures are
 * fetched, closed and kept. The coast and town are loaded once, before the first test, since both
 * the painter and the comparison need them. The kept pictures and the cache in `MC` are shared, so
 * a test that needs a fresh start clears them itself.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import coastFile from '../../data/coast.json?url';
import townFile from '../../data/town.json?url';
import { loadCatalogue } from '../../places/catalogue/catalogue';
import { S } from '../../shell/state';
import { FILES } from '../../town/state';
import { mcPrepare } from '../ground/town-model';
import { MC } from '../mc';
import type { TileLayer } from '../types';
import { type CutOut, dropPictures, tileAhead } from './ahead';
import { paintTile } from './paint';
import { TS, tileContext } from './tile';
import { mcInvalidate } from './tile-cache';

const read = async (file: string) => (await fetch(file)).json();

const surface = (): CanvasRenderingContext2D => {
  const canvas = Object.assign(document.createElement('canvas'), { width: TS, height: TS });
  return canvas.getContext('2d', { willReadFrequently: true })!;
};

/** How much two pictures differ, on average, in each part of a colour. */
function difference(a: CanvasRenderingContext2D, b: CanvasRenderingContext2D): number {
  const [one, other] = [a, b].map(g => g.getImageData(0, 0, TS, TS).data) as [
    Uint8ClampedArray,
    Uint8ClampedArray,
  ];
  return one.reduce((sum, value, i) => sum + Math.abs(value - other[i]!), 0) / one.length;
}

const PATIENCE = 60_000;

beforeAll(async () => {
  loadCatalogue();
  const { street, layout } = await read(townFile);
  MC.GEO = await read(coastFile);
  Object.assign(FILES, { QZ_GEO_FULL: MC.GEO, QZ_STREET: street, QZ_LAYOUT: layout });
  mcPrepare();
}, PATIENCE);

test.each<[TileLayer, number, number, number]>([
  ['m', 2, 14, 14],
  ['m', 1, 7, 7],
  ['g', 0, 3, 3],
])(
  'The picture of a tile is what the app paints; else run `npm run make:tiles` (%s%i, %i, %i)',
  async (l, z, tx, ty) => {
    const painted = surface();
    for (const _ of paintTile(l, tileContext(painted, z, tx, ty, 1)));
    // "wait" and undefined have no `cv`, so the expectation fails and is tried again until the
    // picture is decoded.
    const { cv, at } = await vi.waitFor(() => {
      const tile = tileAhead({ l, z, tx, ty }) as CutOut | undefined;
      expect(tile?.cv).toBeDefined();
      return tile!;
    }, PATIENCE);
    const kept = surface();
    // In the first case tile 14 lies in block 3, which starts at tile 12: `at` is [512, 512], and
    // the shift brings that corner to 0, 0.
    kept.drawImage(cv, -at[0], -at[1]);
    expect(difference(painted, kept)).toBeLessThan(3);
  },
  PATIENCE,
);

test('Open sea has no picture and is not painted either', () => {
  expect(tileAhead({ l: 'm', z: 1, tx: 8, ty: 8 })).toBe('sea');
});

test('A picture that comes when nobody wants it any more takes no room', async () => {
  // The comparison above has already fetched this picture; still kept, it would give a cut-out
  // instead of "wait".
  dropPictures();
  const made = vi.spyOn(window, 'createImageBitmap');
  expect(tileAhead({ l: 'm', z: 2, tx: 14, ty: 14 })).toBe('wait');
  // Forgotten while it loads, the picture no longer matches its entry when it comes, and `load`
  // closes it.
  dropPictures();
  await vi.waitFor(() => expect(made).toHaveResolved(), PATIENCE);
  // As a closed one says.
  expect((await made.mock.results[0]!.value).width).toBe(0);
  made.mockRestore();
});

test('What was drawn in advance stays when the map has changed, until the look is another', () => {
  const place = { l: 'm', z: 2, tx: 14, ty: 14, key: 'm2/14/14', pri: 0 } as const;
  // The second entry has no `ahead`: it counts as painted here and goes with the first change.
  MC.cache.set(place.key, { ahead: place }).set('m5/113/113', {});
  mcInvalidate();
  expect([...MC.cache.keys()]).toEqual([place.key]);
  S.lookTemp = 'old';
  mcInvalidate();
  // Set back before the expectation, so that a failure leaves no other look behind.
  S.lookTemp = null;
  expect(MC.cache.size).toBe(0);
});
