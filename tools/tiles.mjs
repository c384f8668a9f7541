import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { inApp } from './app-page.mjs';
import { root } from './install.mjs';

/** Draws the map's tiles in advance with the app's own painters: the start view, and the way out to the islands. */

/** Layer, zoom, and the stretch of the map in map units: left, top, right, bottom. */
const ALL = [0, 0, 2600, 1236];
const SETS = [
  ['m', 2, [512, 768, 1280, 1236]],
  ['m', 1, [512, 512, 1536, 1236]],
  ['g', 1, [0, 0, 2048, 1236]],
  ...[0, -1, -2, -3].map(zoom => ['g', zoom, ALL]),
];
const QUALITY = 0.82;

/** So many tiles side by side make one picture: a slow phone spends long on many small ones. */
const BLOCK = 4;

const blocks = await inApp(
  async ({ sets, quality, block }) => {
    const app = path => import(/* @vite-ignore */ `/src/${path}.ts`);
    const { MC } = await app('map/mc');
    const { paintTile } = await app('map/tiles/paint');
    const { TS, tileContext } = await app('map/tiles/tile');
    const { mcTiles } = await app('map/tiles/tiles');
    while (!MC.ready || !MC.GEO) await new Promise(done => setTimeout(done, 100));
    // The catalogue has come as well: it colours the houses.
    await new Promise(done => setTimeout(done, 4000));

    const surface = size => {
      const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
      return canvas.getContext('2d', { willReadFrequently: true });
    };
    const paint = (layer, zoom, bx, by) => {
      const whole = surface(block * TS);
      for (let i = 0; i < block * block; i++) {
        const [x, y] = [i % block, Math.floor(i / block)];
        const g = surface(TS);
        for (const _ of paintTile(layer, tileContext(g, zoom, bx * block + x, by * block + y, 1)));
        whole.drawImage(g.canvas, x * TS, y * TS);
      }
      const { data } = whole.getImageData(0, 0, block * TS, block * TS);
      const land = data.some((value, i) => i % 4 === 3 && value > 0);
      return land ? whole.canvas.toDataURL('image/webp', quality).split(',')[1] : '';
    };
    return sets.flatMap(([layer, zoom, [left, top, right, bottom]]) =>
      mcTiles(zoom - Math.log2(block), [left, top, right - left - 0.01, bottom - top - 0.01]).map(
        ([x, y]) => ({
          name: `${layer}${zoom}_${x}_${y}`,
          picture: paint(layer, zoom, x, y),
        }),
      ),
    );
  },
  { sets: SETS, quality: QUALITY, block: BLOCK },
);

const folder = `${root}/src/data/map`;
rmSync(folder, { recursive: true, force: true });
mkdirSync(folder, { recursive: true });
for (const { name, picture } of blocks)
  if (picture) writeFileSync(`${folder}/${name}.webp`, Buffer.from(picture, 'base64'));
process.exit(0);
