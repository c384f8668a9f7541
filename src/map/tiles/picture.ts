import { $ } from '../../shell/page';
import { MC } from '../mc';
import { holds } from '../rect';
import type { TileEntry, TileLayer } from '../types';
import { putSurface } from '../view';
import { TS } from './tile';
import { mcTile, mcTileKey, mcTiles } from './tiles';

/**
 * The picture of the map: tiles put together pixel for pixel, which is cheap. The screen scales and moves it, so that
 * it is put together anew only when the view has left it.
 */

type Rect = readonly [x: number, y: number, w: number, h: number, ...unknown[]];

interface Picture {
  g: CanvasRenderingContext2D;
  /** Zoom of its tiles: one map unit is 2^z of its pixels. */
  z: number;
  layer: TileLayer;
  /** The version of the map that it shows. */
  ver: number;
  /** The stretch of the map that it shows, and its corner in pixels. */
  rect: Rect;
  left: number;
  top: number;
  /** Places whose own tile is still to come. */
  gaps: [tx: number, ty: number][];
  /** Nothing is on it yet. */
  blank: boolean;
}

export let picture: Picture | undefined;

/**
 * Two surfaces, a sharp one for the resting map and a smaller one for pictures of few pixels, which do while it moves and
 * before the town has come: so many times as wide and high as the frame, whatever is on them, since another size would
 * cost time.
 */
const SIZES = { sharp: 1.75, small: 1.25 };
const surfaces: Partial<Record<keyof typeof SIZES, CanvasRenderingContext2D>> = {};

const pixels = (surface: keyof typeof SIZES, frame: number): number =>
  Math.ceil(frame * SIZES[surface] * MC.dpr) + 1;

/**
 * How many times as wide as the frame a picture of that zoom is shown, at so many screen pixels a map unit: the next
 * one, or one that is so many pixels wide.
 */
export const shownSize = (
  k: number,
  z: number,
  width = pixels(MC.moving ? 'small' : 'sharp', MC.W),
): number => (width * k) / 2 ** z / MC.W;

function makeSurface(): CanvasRenderingContext2D {
  const cv = document.createElement('canvas');
  cv.className = 'mapcv';
  cv.setAttribute('aria-hidden', 'true');
  $('mapmove')!.prepend(cv);
  return cv.getContext('2d')!;
}

/** Puts the tiles of a zoom together over a rectangle of the map. */
export function putTogether(z: number, layer: TileLayer, [x, y, w, h]: Rect): void {
  const q = 2 ** z;
  const surface = w * q < pixels('small', MC.W) ? 'small' : 'sharp';
  surfaces[surface] ??= makeSurface();
  const g = surfaces[surface];
  const [left, top] = [Math.floor(x * q), Math.floor(y * q)];
  const [width, height] = [pixels(surface, MC.W), pixels(surface, MC.H)];
  if (g.canvas.width !== width || g.canvas.height !== height) Object.assign(g.canvas, { width, height });
  else g.clearRect(0, 0, width, height);
  const rect: Rect = [left / q, top / q, w + 1 / q, h + 1 / q];
  const next: Picture = { g, z, layer, ver: MC.ver, rect, left, top, gaps: [], blank: true };
  if (picture && picture.g !== g) picture.g.canvas.style.visibility = 'hidden';
  g.canvas.style.visibility = '';
  picture = next;
  next.gaps = mcTiles(z, inner(rect)).filter(([tx, ty]) => !putTile(next, tx, ty));
  placePicture();
}

/** Without its last sliver, which would ask for tiles that only touch it. */
const inner = ([x, y, w, h]: Rect): Rect => [x, y, w * 0.9999, h * 0.9999];

/** Puts the picture where it belongs in the view last written. */
export function placePicture(): void {
  if (picture) putSurface(picture.g.canvas, [picture.rect[0], picture.rect[1]], 2 ** picture.z);
}

/** Whether the picture shows all of a rectangle. */
export const covers = (rect: Rect): boolean => !!picture && holds(picture.rect, rect);

/** Whether a place on the picture shows in a rectangle of the map. */
function within({ z }: Picture, [tx, ty]: [number, number], [x, y, w, h]: Rect): boolean {
  const size = TS / 2 ** z;
  return (tx + 1) * size > x && tx * size < x + w && (ty + 1) * size > y && ty * size < y + h;
}

export const gapsIn = (rect: Rect): boolean => !!picture?.gaps.some(gap => within(picture!, gap, rect));

/** Puts the tiles that have come since into their places; false when none is for that part of the map. */
export function fillGaps(rect: Rect): boolean {
  const on = picture;
  if (!on || on.ver !== MC.ver) return false;
  const come = on.gaps.filter(([tx, ty]) => MC.cache.has(mcTileKey(on.layer, on.z, tx, ty)));
  if (!come.some(gap => within(on, gap, rect))) return false;
  on.gaps = on.gaps.filter(gap => !come.includes(gap));
  for (const [tx, ty] of come) {
    on.g.clearRect(tx * TS - on.left, ty * TS - on.top, TS, TS);
    putTile(on, tx, ty);
  }
  return true;
}

/** Draws a tile into its place; without it what other zooms have of it, and answers no. */
function putTile(on: Picture, tx: number, ty: number): boolean {
  const [px, py] = [tx * TS - on.left, ty * TS - on.top];
  const tile = mcTile(on.layer, on.z, tx, ty);
  if (tile) put(on, tile, [0, 0, TS, TS], [px, py, TS, TS]);
  else standIn(on, tx, ty, px, py);
  return tile !== undefined;
}

type Four = [x: number, y: number, w: number, h: number];

function put(on: Picture, { cv }: TileEntry, from: Four, to: Four): void {
  if (!cv) return;
  on.g.drawImage(cv, ...from, ...to);
  on.blank = false;
}

const FARTHEST = 7;
const QUARTERS = [0, 1, 2, 3].map(i => [i >> 1, i & 1] as const);

function standIn(on: Picture, tx: number, ty: number, px: number, py: number): void {
  const finer = QUARTERS.map(([i, j]) => MC.cache.get(`${on.layer}${on.z + 1}/${tx * 2 + i}/${ty * 2 + j}`));
  if (finer.every(Boolean)) {
    const half = TS / 2;
    for (const [n, [i, j]] of QUARTERS.entries())
      put(on, finer[n]!, [0, 0, TS, TS], [px + i * half, py + j * half, half, half]);
    return;
  }
  for (const from of standInsFor(on.layer)) {
    for (let up = 1; up <= FARTHEST; up++) {
      const n = 2 ** up;
      const [ax, ay] = [Math.floor(tx / n), Math.floor(ty / n)];
      const coarser = mcTile(from, on.z - up, ax, ay);
      if (!coarser) continue;
      const size = TS / n;
      put(on, coarser, [(tx - ax * n) * size, (ty - ay * n) * size, size, size], [px, py, TS, TS]);
      return;
    }
  }
}

/** Where the town is still to be painted its ground shows. */
export const standInsFor = (layer: TileLayer): TileLayer[] => (layer === 'm' ? ['m', 'g'] : [layer]);
