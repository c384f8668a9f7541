import type { Box, MapPoint } from '../../src/map/types';
import { creekReaches } from './creeks';
import { around, distances, type Field, field, outlines, paint } from './field';
import { roughness } from './random';
import { smooth } from './shape';
import type { Nature, Shore } from './shore-line';
import { CLEARINGS, type Creek, HELD } from './shores';

export interface Ground {
  land: MapPoint[][];
  sand: MapPoint[][];
  mangrove: MapPoint[][];
}

/** How far from a shore or a creek its detail reaches inland. */
const REACH = 14;

/** How far each point is from the water of the creeks: below 0 in it. */
export function creekWater(box: Box, step: number, creeks: Creek[], scale: number): Float32Array {
  const sheet = field(box, step);
  const reach = REACH * scale;
  const out = new Float32Array(sheet.values.length).fill(reach);
  for (const [from, to, before, after] of creekReaches(creeks, scale)) {
    around(sheet, from, to, reach + before, (i, off, share) => {
      out[i] = Math.min(out[i]!, off - (before + (after - before) * share));
    });
  }
  return out;
}

/** Keeps the shore where jetties and houses by the water need it: 0 there, 1 away from them. */
export const held = (x: number, y: number): number =>
  HELD.reduce((least, [hx, hy]) => Math.min(least, Math.max(0, Math.hypot(x - hx, y - hy) - 1.2) / 9), 1);

/** Whether mangroves leave a point free. */
const cleared = (x: number, y: number): boolean =>
  CLEARINGS.some(([cx, cy, reach]) => Math.hypot(x - cx, y - cy) < reach);

/** How far a ragged shore lies outside the drawn one: long bays and capes, and small ones on them. */
function outside(x: number, y: number, ragged: number, scale: number): number {
  const small = roughness(x / 9 / scale, y / 9 / scale, 5, 6, 0.55) * 1.7;
  const bays = roughness(x / 30 / scale, y / 30 / scale, 6, 2) * 2.6;
  return ragged * scale * (small + bays) * held(x, y);
}

/** How far inside the beach a point is that lies so far inland, by the widest the beach gets. */
function inSand(x: number, y: number, land: number, inland: number, beach: number, scale: number): number {
  if (beach <= 0.12) return -1;
  const wide = beach * scale * (0.75 + 0.9 * roughness(x / 7, y / 7, 25, 4, 0.6));
  return Math.min(land + 0.16 * Math.min(1, beach), wide - inland);
}

/** How far inside the mangroves a point is: they stand along muddy shores and line every creek. */
function inForest(
  x: number,
  y: number,
  land: number,
  inland: number,
  bank: number,
  [, beach, trees]: Nature,
  scale: number,
): number {
  if ((beach > 0.4 && inland < 2.4) || cleared(x, y)) return -1;
  const shore = trees * scale * (0.85 + 1.1 * roughness(x / 8 / scale, y / 8 / scale, 35, 4, 0.6)) - inland;
  const lining = scale * (2.1 + 4.2 * roughness(x / 10 / scale, y / 10 / scale, 45, 4, 0.6)) - bank;
  return Math.min(land + 0.1 * scale, Math.max(trees > 0.6 ? shore : -1, lining));
}

/** One sheet of the map: islands with ragged shores, cut by creeks, lined with sand and mangroves. */
export function ground(box: Box, step: number, shores: Shore[], water: Float32Array, scale: number): Ground {
  const reach = REACH * scale;
  const land = field(box, step, -reach);
  const sand = field(box, step, -1);
  const mangrove = field(box, step, -1);
  /** At the edge of the sheet the shore is as drawn, so that others can go on from it. */
  const calm = (x: number, y: number): number =>
    Math.max(0, Math.min(1, (x - box[0]) / 9, (y - box[1]) / 9, (box[2] - x) / 9, (box[3] - y) / 9));
  for (const { ring, nature } of shores) {
    const nearest = new Int16Array(land.values.length);
    const depth = distances(land, ring, reach, nearest);
    paint(land, (x, y, i) => {
      if (depth[i]! <= -reach) return land.values[i]!;
      if (depth[i]! >= reach && water[i]! >= reach) return reach;
      const here = nature[nearest[i]!]!;
      const inland = depth[i]! + calm(x, y) * outside(x, y, here[0], scale);
      const bank = water[i]! + 0.13 * scale * roughness(x / 2.4 / scale, y / 2.4 / scale, 15, 3);
      const dry = Math.min(inland, bank);
      if (dry <= land.values[i]!) return land.values[i]!;
      sand.values[i] = inSand(x, y, dry, inland, here[1], scale);
      mangrove.values[i] = inForest(x, y, dry, inland, bank, here, scale);
      return dry;
    });
  }
  return { land: rings(land), sand: rings(sand), mangrove: rings(mangrove) };
}

export const rings = (sheet: Field): MapPoint[][] =>
  outlines(sheet).map(ring => smooth(smooth(ring)).reverse());
