import { createHash } from 'node:crypto';
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { inApp } from './app-page.mjs';
import { root } from './install.mjs';

/** Draws the map's tiles in advance with the app's own painters: the start view, and the way out to the islands. */

/** Layer, zoom, and the stretch of the map in map units: left, top, right, bottom. */
const ALL = [0, 0, 2600, 1236];
const SETS = [
  ['m', 2, [704, 768, 1152, 1216]],
  ['m', 1, [512, 640, 1408, 1236]],
  ['g', 1, [256, 256, 1792, 1236]],
  ...[0, -1, -2, -3].map(zoom => ['g', zoom, ALL]),
];
const QUALITY = 0.82;

const tiles = await inApp(
  async ({ sets, quality }) => {
    const app = path => import(/* @vite-ignore */ `/src/${path}.ts`);
    const { MC } = await app('map/mc');
    const { paintTile } = await app('map/tiles/paint');
    const { TS, tileContext } = await app('map/tiles/tile');
    const { mcTiles } = await app('map/tiles/tiles');
    while (!MC.ready || !MC.GEO) await new Promise(done => setTimeout(done, 100));
    // The catalogue has come as well: it colours the houses.
    await new Promise(done => setTimeout(done, 4000));
    return sets.flatMap(([layer, zoom, [left, top, right, bottom]]) =>
      mcTiles(zoom, [left, top, right - left - 0.01, bottom - top - 0.01]).map(([x, y]) => {
        const surface = Object.assign(document.createElement('canvas'), { width: TS, height: TS });
        const g = surface.getContext('2d', { willReadFrequently: true });
        for (const _ of paintTile(layer, tileContext(g, zoom, x, y, 1)));
        const land = g.getImageData(0, 0, TS, TS).data.some((value, i) => i % 4 === 3 && value > 0);
        const picture = land ? surface.toDataURL('image/webp', quality).split(',')[1] : '';
        return { set: `${layer}${zoom}`, x, y, picture };
      }),
    );
  },
  { sets: SETS, quality: QUALITY },
);

const folder = `${root}/public/img/map`;
rmSync(folder, { recursive: true, force: true });
mkdirSync(folder, { recursive: true });
const mark = createHash('sha256');
/** Each set says where it begins and, row by row, which of its tiles have a picture: "#". The others are sea. */
const sets = {};
for (const { set, x, y, picture } of tiles) {
  sets[set] ??= { x, y, rows: [] };
  const row = y - sets[set].y;
  sets[set].rows[row] = (sets[set].rows[row] ?? '') + (picture ? '#' : '.');
  mark.update(`${set}/${x}/${y}${picture}`);
  if (picture) writeFileSync(`${folder}/${set}_${x}_${y}.webp`, Buffer.from(picture, 'base64'));
}
const made = { v: mark.digest('hex').slice(0, 8), sets };
writeFileSync(`${root}/src/data/map-tiles.json`, `${JSON.stringify(made, null, 1)}\n`);
process.exit(0);
