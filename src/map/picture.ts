import { provider } from '../shell/hooks';
import { $ } from '../shell/page';
import { MC } from './mc';
import { TS } from './tile';
import { mcTile, mcTiles } from './tiles';
import type { TileLayer } from './types';
import { vb, vis } from './view';

/**
 * The picture of the map is put together from tiles, pixel for pixel, and the screen scales and moves it. There are
 * two surfaces: one is shown, on the other the next picture comes about over a few frames.
 */

type Rect = readonly [x: number, y: number, w: number, h: number, ...unknown[]];

export interface Picture {
  cv: HTMLCanvasElement;
  g: CanvasRenderingContext2D;
  /** Zoom of its tiles: one map unit is 2^z of its pixels. */
  z: number;
  layers: readonly TileLayer[];
  /** The version of the map that it shows. */
  ver: number;
  /** The stretch of the map that it shows. */
  x: number;
  y: number;
  w: number;
  h: number;
  /** Places whose own tile is still to come. */
  gaps: [tx: number, ty: number][];
  /** Nothing is on it yet. */
  blank: boolean;
}

/** The picture on the screen, and the one in the making with what is left to do. */
export const PIC: { shown?: Picture; next?: Picture; todo: (() => void)[] } = { todo: [] };

/** Paints on the ground before the town is laid over it: the way that somebody walks. */
export const mcUnder = provider((): ((picture: Picture) => void) | undefined => undefined);

function surface(): Pick<Picture, 'cv' | 'g'> {
  const cv = document.createElement('canvas');
  cv.className = 'mapcv';
  cv.setAttribute('aria-hidden', 'true');
  cv.style.visibility = 'hidden';
  $('mapwrap')!.prepend(cv);
  return { cv, g: cv.getContext('2d')! };
}

const spares: Pick<Picture, 'cv' | 'g'>[] = [];

/** Sizes change with every zoom; making a surface anew costs more than a few unused pixels. */
const STEP = 256;

export function begin(z: number, layers: readonly TileLayer[], [x, y, w, h]: Rect): void {
  const q = 2 ** z;
  const [left, top] = [Math.floor(x * q), Math.floor(y * q)];
  const [width, height] = [w, h].map(size => Math.ceil((size * q + 1) / STEP) * STEP) as [number, number];
  const { cv, g } = spares.pop() ?? surface();
  if (cv.width !== width || cv.height !== height) Object.assign(cv, { width, height });
  else g.clearRect(0, 0, width, height);
  const next: Picture = {
    cv,
    g,
    z,
    layers,
    ver: MC.ver,
    x: left / q,
    y: top / q,
    w: width / q,
    h: height / q,
    gaps: [],
    blank: true,
  };
  PIC.next = next;
  PIC.todo = steps(next);
}

function steps(picture: Picture): (() => void)[] {
  const tiles = mcTiles(picture.z, [picture.x, picture.y, picture.w * 0.9999, picture.h * 0.9999]);
  const under = picture.layers.length > 1 && mcUnder();
  return picture.layers.flatMap((layer, i) => [
    ...tiles.map(([tx, ty]) => () => {
      if (!putTile(picture, layer, tx, ty)) picture.gaps.push([tx, ty]);
    }),
    ...(under && i === 0 ? [() => under(picture)] : []),
  ]);
}

/** Goes on with the next picture by so many tiles; true when it has come on the screen. */
export function compose(tiles: number): boolean {
  const { next, shown } = PIC;
  if (!next) return false;
  for (const step of PIC.todo.splice(0, tiles)) step();
  if (PIC.todo.length) return false;
  if (shown) {
    shown.cv.style.visibility = 'hidden';
    spares.push(shown);
  }
  PIC.shown = next;
  PIC.next = undefined;
  place();
  next.cv.style.visibility = '';
  return true;
}

/** Moves and scales the picture to where the view is now. */
export function place(): void {
  const { shown } = PIC;
  if (!shown) return;
  const [x, y, , , k] = vis(vb);
  const [dx, dy] = [(shown.x - x) * k, (shown.y - y) * k];
  shown.cv.style.transform = `translate3d(${dx.toFixed(2)}px,${dy.toFixed(2)}px,0) scale(${(k / 2 ** shown.z).toFixed(6)})`;
}

/** Whether a picture shows all of a rectangle. */
export const covers = (picture: Picture, [x, y, w, h]: Rect): boolean =>
  x >= picture.x && y >= picture.y && x + w <= picture.x + picture.w && y + h <= picture.y + picture.h;

/** Puts the tiles that have come since into their places. */
export function fillGaps(): void {
  const { shown } = PIC;
  if (!shown || shown.ver !== MC.ver) return;
  const { gaps, layers, g } = shown;
  shown.gaps = gaps.filter(([tx, ty]) => {
    const [px, py] = pixels(shown, tx, ty);
    g.clearRect(px, py, TS, TS);
    return !layers.map(layer => putTile(shown, layer, tx, ty)).every(Boolean);
  });
}

const pixels = ({ x, y, z }: Picture, tx: number, ty: number): [px: number, py: number] => [
  tx * TS - Math.round(x * 2 ** z),
  ty * TS - Math.round(y * 2 ** z),
];

/** Draws a tile into its place; without it what other zooms have of it, and answers no. */
function putTile(picture: Picture, layer: TileLayer, tx: number, ty: number): boolean {
  const [px, py] = pixels(picture, tx, ty);
  const tile = mcTile(layer, picture.z, tx, ty);
  if (tile) put(picture, tile.cv, [0, 0, TS, TS], [px, py, TS, TS]);
  else standIn(picture, layer, tx, ty, px, py);
  return tile !== undefined;
}

type Four = [x: number, y: number, w: number, h: number];

function put(picture: Picture, cv: CanvasImageSource | undefined, from: Four, to: Four): void {
  if (!cv) return;
  picture.g.drawImage(cv, ...from, ...to);
  picture.blank = false;
}

const FARTHEST = 7;
const QUARTERS = [0, 1, 2, 3].map(i => [i >> 1, i & 1] as const);

function standIn(picture: Picture, layer: TileLayer, tx: number, ty: number, px: number, py: number): void {
  const { z } = picture;
  const finer = QUARTERS.map(([i, j]) => MC.cache.get(`${layer}${z + 1}/${tx * 2 + i}/${ty * 2 + j}`));
  if (finer.every(Boolean)) {
    const half = TS / 2;
    for (const [n, [i, j]] of QUARTERS.entries())
      put(picture, finer[n]!.cv, [0, 0, TS, TS], [px + i * half, py + j * half, half, half]);
    return;
  }
  for (let up = 1; up <= FARTHEST; up++) {
    const n = 2 ** up;
    const [ax, ay] = [Math.floor(tx / n), Math.floor(ty / n)];
    const coarser = mcTile(layer, z - up, ax, ay);
    if (!coarser) continue;
    const size = TS / n;
    put(picture, coarser.cv, [(tx - ax * n) * size, (ty - ay * n) * size, size, size], [px, py, TS, TS]);
    return;
  }
}
