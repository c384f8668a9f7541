import { mkdirSync, writeFileSync } from 'node:fs';
import { inApp } from './app-page.mjs';
import { root } from './install.mjs';

/** Draws the picture on which search results lie, from the app's own map, and tells where positions lie on it. */

/** From the old town over Shela to the beaches of Manda, in degrees. */
const AREA = { west: 40.889, east: 40.9335, north: -2.258, south: -2.3075 };
/** Names stand beside their places, where no house is: on them lie the results. */
const NAMES = [
  ['Zandrel Town', 40.8925, -2.2765],
  ['Shela', 40.909, -2.296],
  ['Manda', 40.9315, -2.262],
  ['Ras Kitau', 40.93, -2.2875],
];
/** Pixels across, and how many of them a pixel of the screen takes. */
const WIDTH = 1500;
const SHARPNESS = 1.5;

const jpeg = await inApp(
  async ({ west, east, north, south, width, sharpness, names }) => {
    const app = path => import(/* @vite-ignore */ `/src/${path}.ts`);
    const { MC } = await app('map/mc');
    const { mcPal } = await app('map/looks/looks');
    const { paintTile } = await app('map/tiles/paint');
    const { TS, tileContext } = await app('map/tiles/tile');
    const { mcTiles } = await app('map/tiles/tiles');
    const { llXY } = await app('map/units');
    while (!MC.ready || !MC.GEO) await new Promise(done => setTimeout(done, 100));

    const [left, top] = llXY(north, west);
    const [right, bottom] = llXY(south, east);
    const scale = width / (right - left);
    const canvas = document.createElement('canvas');
    Object.assign(canvas, { width, height: Math.round((bottom - top) * scale) });
    const g = canvas.getContext('2d');
    g.fillStyle = mcPal().sea[1];
    g.fillRect(0, 0, canvas.width, canvas.height);
    const zoom = Math.log2(scale);
    for (const [x, y] of mcTiles(zoom, [left, top, right - left, bottom - top])) {
      const surface = Object.assign(document.createElement('canvas'), { width: TS, height: TS });
      const tile = tileContext(surface.getContext('2d'), zoom, x, y, sharpness);
      for (const _ of paintTile('g', tile));
      g.drawImage(surface, Math.round(x * TS - left * scale), Math.round(y * TS - top * scale));
    }
    Object.assign(g, { textAlign: 'center', lineWidth: 6, lineJoin: 'round' });
    Object.assign(g, { font: '700 30px Georgia, serif', fillStyle: mcPal().ink, strokeStyle: mcPal().halo });
    for (const [name, lng, lat] of names) {
      const [x, y] = llXY(lat, lng);
      const at = [(x - left) * scale, (y - top) * scale];
      g.strokeText(name, ...at);
      g.fillText(name, ...at);
    }
    return canvas.toDataURL('image/jpeg', 0.72).split(',')[1];
  },
  { ...AREA, width: WIDTH, sharpness: SHARPNESS, names: NAMES },
);

const { west, east, north, south } = AREA;
const [across, down] = [100 / (east - west), 100 / (south - north)];
const fit = { x: [across, 0, -west * across], y: [0, down, -north * down] };
mkdirSync(`${root}/public/home`, { recursive: true });
writeFileSync(`${root}/public/home/map.jpg`, Buffer.from(jpeg, 'base64'));
writeFileSync(`${root}/public/home/data.json`, `${JSON.stringify({ fit })}\n`);
process.exit(0);
