import { hookPoint } from '../shell/hooks';
import { $ } from '../shell/page';
import { storedText } from '../shell/stored';
import { afterFrame, eachFrame, mcPump } from './frames';
import { labelFrame, labelsDue, labelsWaiting, moveLabels } from './labels';
import { mcPal } from './looks';
import { MC } from './mc';
import { seaGradient } from './palettes';
import { covers, fillGaps, mcUnder, picture, place, putTogether, surfaceSize } from './picture';
import { TS } from './tile';
import { mcInvalidate } from './tile-cache';
import { mcHave, mcQueue, mcTileKey, mcWork } from './tiles';
import type { TileLayer, ViewBox } from './types';
import { clamp, metres } from './units';
import { vb, vis } from './view';

/** Draws the map: decides what the picture shows, and shares each frame's few milliseconds among the work. */

// ---- start and size ----

const mode = storedText('qz-mapmode');

export function mcInit(): void {
  const frame = $('mapwrap');
  if (!frame || MC.on) return;
  MC.on = true;
  MC.comp = mode.get() !== 'frame';
  eachFrame(share);
  const resized = (): void => {
    MC.sizeDirty = true;
    if (mcSize()) mcDraw();
  };
  new ResizeObserver(resized).observe(frame);
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) mcDraw();
  });
  mcSize();
}

/** Reads the frame's size when it may have changed; false while the map is not shown. */
export function mcSize(): boolean {
  if (MC.sizeDirty) {
    const frame = $('mapwrap')!;
    [MC.W, MC.H, MC.sizeDirty] = [frame.clientWidth, frame.clientHeight, false];
    const dpr = MC.comp ? 1 : Math.min(2, devicePixelRatio || 1);
    if (dpr !== MC.dpr) {
      MC.dpr = dpr;
      mcInvalidate();
    }
  }
  return MC.W > 0 && MC.H > 0;
}

// ---- what the picture shows ----

const [Z_LEAST, Z_MOST] = [-6, 13];
/** Widest view that shows the town, in map units. */
const TOWN_W = 250;

/** The tile zoom for so many device pixels per map unit. */
export const mcZ = (r: number): number => clamp(Math.ceil(Math.log2(r) - 0.25), Z_LEAST, Z_MOST);

const withTown = (w: number): boolean => w <= TOWN_W && MC.ready;

const layersFor = (w: number): TileLayer[] => (!withTown(w) ? ['g'] : mcUnder() ? ['g', 'o'] : ['m']);

/** Magnifications, as powers of two, within which a picture of another zoom stays: until its own tiles are made, and while moving. */
const KEPT = [-0.8, 1.3] as const;
const HELD = [-0.8, 2.2] as const;

const between = (n: number, [least, most]: readonly [number, number]): boolean => n > least && n < most;

type Rect = [x: number, y: number, w: number, h: number, k: number];

/** The rectangle with a share of its size added on every side. */
const grown = ([x, y, w, h, k]: Rect, by: number): Rect => [
  x - w * by,
  y - h * by,
  w * (1 + 2 * by),
  h * (1 + 2 * by),
  k,
];

const shows = (z: number, layers: TileLayer[]): boolean =>
  picture?.z === z && picture.ver === MC.ver && picture.layers.join() === layers.join();

/** A draw was asked for; and the picture stays only until the tiles of another zoom or look are made. */
let due = false;
let waiting = false;

/** Has the map drawn for the current view. What is shown moves along at once, the rest follows in the next frames. */
export const mcDraw = hookPoint('mcDraw', (): void => {
  if (!MC.on) return;
  due = true;
  follow();
  mcPump();
});

/** Looks what the view needs: the tiles that are missing, and a new picture when the one on the screen does not do. */
function plan(): void {
  due = waiting = false;
  if (!mcSize() || !MC.GEO) return;
  const seen = vis(vb);
  const before = MC.Rd;
  Object.assign(MC, { Rd: seen, k: seen[4], viewM: metres(vb[2]), drawnAt: performance.now(), want: [] });
  paintSea();
  labelsDue();
  const z = mcZ(seen[4] * MC.dpr);
  if (MC.moving) planMoving(seen, before, z - 1);
  else planStill(seen, z);
}

/** How much larger than itself the picture is shown, as a power of two. */
const magnified = ([, , , , k]: Rect): number =>
  picture && !picture.blank ? Math.log2(k * MC.dpr) - picture.z : Number.NaN;

function planStill(seen: Rect, z: number): void {
  const layers = layersFor(vb[2]);
  MC.R = grown(seen, marginFor(seen, z));
  if (shows(z, layers)) {
    wantFor(z, layers);
    if (!covers(grown(seen, MC.f / 2))) putTogether(z, layers, MC.R);
    return;
  }
  waiting = between(magnified(seen), KEPT) && covers(seen) && !layers.every(layer => mcHave(layer, z, seen));
  if (waiting) for (const layer of layers) mcQueue(layer, z, seen, distance => distance / 100 - 1);
  else {
    wantFor(z, layers);
    putTogether(z, layers, MC.R);
  }
}

/** A moving map makes do with coarser tiles: fewer of them, and a smaller picture. */
function planMoving(seen: Rect, before: Rect, z: number): void {
  const layers = layersFor(vb[2]);
  MC.R = grown(ahead(seen, before), marginFor(seen, z));
  wantFor(z, layers);
  if (!heldBy(seen)) putTogether(finished(z, layers, seen), layers, MC.R);
}

const heldBy = (seen: Rect): boolean => covers(seen) && between(magnified(seen), HELD);

/** The finest zoom, at most so much coarser, that has every tile of a moving view; else the one that is wanted. */
const COARSER = 4;

function finished(z: number, layers: TileLayer[], seen: Rect): number {
  for (let up = 0; up <= COARSER; up++) if (layers.every(layer => mcHave(layer, z - up, seen))) return z - up;
  return z;
}

/** Pictures reach beyond the frame by this share of its size, as far as their surface allows. */
const MARGIN = 0.3;

function marginFor([, , , , k]: Rect, z: number): number {
  MC.f = MC.comp ? clamp((surfaceSize() * MC.dpr * k) / 2 ** z / 2 - 0.5, 0, MARGIN) : 0;
  return MC.f;
}

/** Tiles of a far coarser zoom, as stand-ins where there is nothing yet; and coarser ones for later. */
const COARSE = 3;
/** At rest the surroundings are made as well, in the coarser tiles that a moving map uses: zooms up, views around, order. */
const SURROUNDINGS: [up: number, around: number, pri: number][] = [
  [1, 1, 52],
  [3, 3, 53],
];
const PREFETCH = 52;

function wantFor(z: number, layers: TileLayer[]): void {
  for (const layer of layers) {
    if (layer !== 'o' && !anything(layer, z)) mcQueue(layer, z - COARSE, MC.Rd, distance => distance - 100);
    mcQueue(layer, z, MC.R, distance => distance);
    if (MC.moving || performance.now() < START_MS) continue;
    for (const [up, around, pri] of SURROUNDINGS) mcQueue(layer, z - up, grown(MC.Rd, around), () => pri);
  }
  if (!target) return;
  const there = vis(target);
  for (const layer of layersFor(target[2]))
    mcQueue(layer, mcZ(there[4] * MC.dpr) - 1, there, distance => distance / 100 - 1);
}

/** Whether there is a tile, of this zoom or coarser, for the middle of the view. */
function anything(layer: TileLayer, z: number): boolean {
  const [x, y] = [MC.Rd[0] + MC.Rd[2] / 2, MC.Rd[1] + MC.Rd[3] / 2];
  for (let up = 0; up <= COARSE + 1; up++) {
    const size = TS / 2 ** (z - up);
    if (MC.cache.has(mcTileKey(layer, z - up, Math.floor(x / size), Math.floor(y / size)))) return true;
  }
  return false;
}

/** Where a flight is going: its tiles are made on the way. */
let target: ViewBox | undefined;

export function mcAhead(box?: ViewBox): void {
  target = box;
}

/** A moving view is drawn a little ahead of itself, by this share of its size. */
const LEAD = 0.2;

function ahead([x, y, w, h, k]: Rect, before: Rect): Rect {
  const on = (now: number, then: number, size: number): number =>
    now + clamp(now - then, -LEAD * size, LEAD * size);
  return [on(x, before[0], w), on(y, before[1], h), w, h, k];
}

/** The sea is the frame's background; it shows through every clear pixel. */
function paintSea(): void {
  const sea = seaGradient(mcPal().sea);
  if (sea === MC.sea) return;
  MC.sea = sea;
  $('mapwrap')!.style.background = sea;
}

// ---- following the view ----

const REDRAW_MS = 90;

/** Called in every frame of a gesture or flight: moves what is shown, and has it drawn anew when it no longer does. */
export function mcMove(): void {
  if (!MC.on) return;
  if (!MC.comp) return mcDraw();
  follow();
  if (due || performance.now() - MC.drawnAt < REDRAW_MS) return;
  if (heldBy(vis(vb))) return;
  due = true;
  mcPump();
}

function follow(): void {
  place();
  moveLabels();
}

// ---- the share of each frame ----

/** Milliseconds for tiles in a frame of the resting map. */
const STILL_MS = { starting: 6, calm: 14 };
const START_MS = 6000;
/** While the map moves tiles are made when a frame has been shown, until so many milliseconds after it began. */
const MOVING_MS = 7.5;
/** New tiles come onto the picture together, so often. */
const FILL_MS = { moving: 300, starting: 150, calm: 0 };

/** There are tiles that the picture does not show yet. */
let fresh = false;
let filledAt = 0;

/** While something moves a frame has one kind of work: a new picture, new names, or tiles. */
function share(at: number): void {
  const now = performance.now();
  const drawn = due && rested(now);
  if (drawn) plan();
  if (MC.moving) {
    if (!drawn && !labelFrame() && !fill(FILL_MS.moving))
      afterFrame(() => makeTiles(at + MOVING_MS, PREFETCH));
  } else {
    const state = now < START_MS ? 'starting' : 'calm';
    labelFrame();
    fill(FILL_MS[state]);
    makeTiles(Math.max(at + STILL_MS[state], now + 1));
  }
  if (due || fresh || labelsWaiting() || MC.want.some(({ pri }) => !MC.moving || pri < PREFETCH)) mcPump();
}

/** Puts new tiles on the picture; while it moves only when they can be seen. */
function fill(pause: number): boolean {
  const now = performance.now();
  if (!fresh || now - filledAt < pause) return false;
  fresh = false;
  if (!fillGaps(MC.moving ? vis(vb) : MC.R)) return false;
  filledAt = now;
  return true;
}

function makeTiles(until: number, below?: number): void {
  if (performance.now() < until && mcWork(until, below)) fresh = true;
  if (waiting && !MC.want.some(({ pri }) => pri < 0)) due = true;
}

/** While the page starts, draws of the same view keep a distance, ms. */
const GAPS = { loading: 700, young: 320, youngUntil: 9000 };

function rested(now: number): boolean {
  const loading = document.readyState !== 'complete';
  const gap = loading ? GAPS.loading : now < GAPS.youngUntil && !MC.moving ? GAPS.young : 0;
  const [x, y, w] = vis(vb);
  const same = x === MC.Rd[0] && y === MC.Rd[1] && w === MC.Rd[2];
  return !same || now - MC.drawnAt >= gap;
}
