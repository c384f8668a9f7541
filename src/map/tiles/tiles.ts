import { MC } from '../mc';
import type { TileContext, TileEntry, TileLayer, TileRequest } from '../types';
import { type CutOut, dropPictures, tileAhead } from './ahead';
import { drawNow, type PaintJob, paintSlice, paintTile } from './paint';
import { TS, tileContext } from './tile';
import { dropTile } from './tile-cache';

/** Tiles and the background work that makes them, a few milliseconds in each frame. */

type Rect = readonly [x: number, y: number, w: number, h: number, ...unknown[]];

export const mcTileKey = (l: TileLayer, z: number, tx: number, ty: number): string => `${l}${z}/${tx}/${ty}`;

/** Columns and rows of the tiles that cover a rectangle of the map, column by column. */
export function mcTiles(z: number, [x, y, w, h]: Rect): [tx: number, ty: number][] {
  const size = TS / 2 ** z;
  const tiles: [number, number][] = [];
  for (let tx = Math.floor(x / size); tx <= Math.floor((x + w) / size); tx++)
    for (let ty = Math.floor(y / size); ty <= Math.floor((y + h) / size); ty++) tiles.push([tx, ty]);
  return tiles;
}

export const mcHave = (l: TileLayer, z: number, rect: Rect): boolean =>
  mcTiles(z, rect).every(([tx, ty]) => MC.cache.has(mcTileKey(l, z, tx, ty)));

/** The tile, if it is there; it then stays in the cache the longest. */
export function mcTile(l: TileLayer, z: number, tx: number, ty: number): TileEntry | undefined {
  const key = mcTileKey(l, z, tx, ty);
  const entry = MC.cache.get(key);
  if (!entry) return undefined;
  MC.cache.delete(key);
  MC.cache.set(key, entry);
  return entry;
}

// ---- what is wanted ----

/** Wants the missing tiles of a rectangle, those in its middle first. */
export function mcQueue(l: TileLayer, z: number, rect: Rect, pri: (distance: number) => number): void {
  const size = TS / 2 ** z;
  const [cx, cy] = [(rect[0] + rect[2] / 2) / size - 0.5, (rect[1] + rect[3] / 2) / size - 0.5];
  for (const [tx, ty] of mcTiles(z, rect)) {
    const key = mcTileKey(l, z, tx, ty);
    if (!MC.cache.has(key)) MC.want.push({ l, z, tx, ty, key, pri: pri(Math.hypot(tx - cx, ty - cy)) });
  }
}

// ---- making them ----

const SPARE = 8;
/** So many tiles are kept: what covers the frame so many times, but not more than this. */
const KEPT = { frames: 16, most: 150 };

function mcGetCanvas(): CanvasRenderingContext2D {
  const spare = MC.pool.pop();
  const cv = spare ?? document.createElement('canvas');
  if (!spare) cv.width = cv.height = TS;
  const g = cv.getContext('2d', { willReadFrequently: true })!;
  if (spare) g.reset();
  return g;
}

/** A tile of its own, so that the large picture need not stay. */
function cutOut({ cv, at: [x, y] }: CutOut): TileEntry {
  const g = mcGetCanvas();
  g.drawImage(cv, -x, -y);
  drawNow(g);
  return { cv: g.canvas };
}

/** The tile that the last slice left unfinished. */
let half: { key: string; ver: number; t: TileContext; job: PaintJob } | undefined;

/** Paints a tile as far as the time allows; none while it is unfinished. */
function mcRender({ l, z, tx, ty, key }: TileRequest, until: number): TileEntry | undefined {
  if (half && (half.key !== key || half.ver !== MC.ver)) {
    MC.pool.push(half.t.g.canvas);
    half = undefined;
  }
  if (!half) {
    const t = tileContext(mcGetCanvas(), z, tx, ty, MC.dpr);
    half = { key, ver: MC.ver, t, job: paintTile(l, t) };
  }
  const { t, job } = half;
  if (!paintSlice(t, job, until)) return undefined;
  half = undefined;
  if (t.n) return { cv: t.g.canvas, pending: t.pending };
  MC.pool.push(t.g.canvas);
  return { empty: true, pending: t.pending };
}

/** A tile once begun is finished first, unless the view has moved on. */
const order = (a: TileRequest, b: TileRequest): number =>
  Number(b.key === half?.key) - Number(a.key === half?.key) || a.pri - b.pri;

/** Makes wanted tiles more urgent than `below` until the time is used; gives how many are new. */
export function mcWork(until: number, below = Number.POSITIVE_INFINITY): number {
  let made = 0;
  MC.want.sort(order);
  for (const request of MC.want) {
    if (request.pri >= below || MC.cache.has(request.key)) continue;
    const ready = tileAhead(request);
    if (ready === 'wait' || !(ready || MC.GEO)) continue;
    const ahead = ready && { ...(ready === 'sea' ? { empty: true } : cutOut(ready)), ahead: request };
    const entry = ahead ?? mcRender(request, until);
    if (!entry) break;
    MC.cache.set(request.key, entry);
    made++;
    if (performance.now() > until) break;
  }
  MC.want = MC.want.filter(({ key }) => !MC.cache.has(key));
  if (!MC.want.length) dropPictures();
  if (made) trim();
  return made;
}

function trim(): void {
  const kept = Math.min(KEPT.most, (KEPT.frames * MC.W * MC.H) / TS ** 2);
  for (const key of MC.cache.keys()) {
    if (MC.cache.size <= kept) break;
    dropTile(key);
  }
  // Emptied, a surface gives its memory back at once; else it waits for the next great clean-up of the page.
  for (const cv of MC.pool.splice(SPARE)) cv.width = 0;
}
