import type { Box, MapPoint } from '../../src/map/types';
import { following, nearestOn } from './shape';

/** A sheet of values over a part of the map. What is above 0 belongs to the shape, what is below does not. */
export interface Field {
  box: Box;
  step: number;
  columns: number;
  rows: number;
  values: Float32Array;
}

export function field([x0, y0, x1, y1]: Box, step: number, fill = 0): Field {
  const columns = Math.round((x1 - x0) / step) + 1;
  const rows = Math.round((y1 - y0) / step) + 1;
  return { box: [x0, y0, x1, y1], step, columns, rows, values: new Float32Array(columns * rows).fill(fill) };
}

/** Makes each value anew from its place and its number in the sheet. */
export function paint(sheet: Field, value: (x: number, y: number, i: number) => number): Field {
  for (let row = 0, i = 0; row < sheet.rows; row++) {
    const y = sheet.box[1] + row * sheet.step;
    for (let column = 0; column < sheet.columns; column++, i++) {
      sheet.values[i] = value(sheet.box[0] + column * sheet.step, y, i);
    }
  }
  return sheet;
}

/** Goes over the points within `reach` of a segment, with their distance and the share of the way along it. */
export function around(
  sheet: Field,
  a: MapPoint,
  b: MapPoint,
  reach: number,
  visit: (i: number, distance: number, share: number) => void,
): void {
  const { box, step, columns, rows } = sheet;
  const left = Math.max(0, Math.ceil((Math.min(a[0], b[0]) - reach - box[0]) / step));
  const right = Math.min(columns - 1, Math.floor((Math.max(a[0], b[0]) + reach - box[0]) / step));
  const top = Math.max(0, Math.ceil((Math.min(a[1], b[1]) - reach - box[1]) / step));
  const bottom = Math.min(rows - 1, Math.floor((Math.max(a[1], b[1]) + reach - box[1]) / step));
  for (let row = top; row <= bottom; row++) {
    for (let column = left; column <= right; column++) {
      const p: MapPoint = [box[0] + column * step, box[1] + row * step];
      const share = nearestOn(p, a, b);
      const off = Math.hypot(a[0] + (b[0] - a[0]) * share - p[0], a[1] + (b[1] - a[1]) * share - p[1]);
      if (off <= reach) visit(row * columns + column, off, share);
    }
  }
}

/** Distance to the ring's edge, positive inside, never more than `reach`; `nearest` gets the number of the edge. */
export function distances(sheet: Field, ring: MapPoint[], reach: number, nearest?: Int16Array): Float32Array {
  const out = new Float32Array(sheet.values.length).fill(reach);
  ring.forEach((a, edge) => {
    around(sheet, a, following(ring, edge), reach, (i, off) => {
      if (off >= out[i]!) return;
      out[i] = off;
      if (nearest) nearest[i] = edge;
    });
  });
  for (let row = 0; row < sheet.rows; row++) {
    const y = sheet.box[1] + row * sheet.step;
    const cuts: number[] = [];
    ring.forEach(([ax, ay], i) => {
      const [bx, by] = following(ring, i);
      if (ay > y !== by > y) cuts.push(ax + ((bx - ax) * (y - ay)) / (by - ay));
    });
    cuts.sort((a, b) => a - b);
    for (let column = 0, cut = 0; column < sheet.columns; column++) {
      while (cut < cuts.length && cuts[cut]! <= sheet.box[0] + column * sheet.step) cut++;
      if (cut % 2 === 0) out[row * sheet.columns + column]! *= -1;
    }
  }
  return out;
}

/**
 * How an outline passes a square of the sheet, from side to side (0 above, 1 right, 2 below, 3 left), by the corners
 * that lie in the shape (1 left above, 2 right above, 4 right below, 8 left below). The shape is always to its left.
 */
const PASSES: [from: number, to: number][][] = [
  [],
  [[3, 0]],
  [[0, 1]],
  [[3, 1]],
  [[1, 2]],
  [
    [3, 0],
    [1, 2],
  ],
  [[0, 2]],
  [[3, 2]],
  [[2, 3]],
  [[2, 0]],
  [
    [0, 1],
    [2, 3],
  ],
  [[2, 1]],
  [[1, 3]],
  [[1, 0]],
  [[0, 3]],
  [],
];
/** The same for two corners across from each other when the middle belongs to the shape. */
const BRIDGES: Record<number, [number, number][]> = {
  5: [
    [3, 2],
    [1, 0],
  ],
  10: [
    [0, 3],
    [2, 1],
  ],
};

/** The outlines of a shape: rings around what is above 0, and around the holes in it. */
export function outlines({ columns, rows, values, box, step }: Field): MapPoint[][] {
  const value = (column: number, row: number): number =>
    column <= 0 || row <= 0 || column >= columns - 1 || row >= rows - 1
      ? -1e-6
      : values[row * columns + column] || -1e-9;
  const next = new Map<number, number>();
  const places = new Map<number, MapPoint>();

  const cut = (column: number, row: number, down: 0 | 1): number => {
    const key = (row * columns + column) * 2 + down;
    if (!places.has(key)) {
      const a = value(column, row);
      const t = Math.max(0.02, Math.min(0.98, a / (a - value(column + 1 - down, row + down))));
      places.set(key, [box[0] + (column + (down ? 0 : t)) * step, box[1] + (row + (down ? t : 0)) * step]);
    }
    return key;
  };

  for (let row = 0; row < rows - 1; row++) {
    for (let column = 0; column < columns - 1; column++) {
      const corners = [
        value(column, row),
        value(column + 1, row),
        value(column + 1, row + 1),
        value(column, row + 1),
      ];
      const kind = corners.reduce((bits, v, i) => (v > 0 ? bits | (1 << i) : bits), 0);
      const full = corners[0]! + corners[1]! + corners[2]! + corners[3]! > 0;
      for (const [from, to] of (full && BRIDGES[kind]) || PASSES[kind]!) {
        const side = (s: number): number =>
          cut(column + (s === 1 ? 1 : 0), row + (s === 2 ? 1 : 0), s % 2 ? 1 : 0);
        next.set(side(from), side(to));
      }
    }
  }

  const rings: MapPoint[][] = [];
  for (const start of [...next.keys()]) {
    const ring: MapPoint[] = [];
    for (let key = start; next.has(key); ) {
      ring.push(places.get(key) as MapPoint);
      const after = next.get(key) as number;
      next.delete(key);
      key = after;
    }
    if (ring.length > 2) rings.push(ring);
  }
  return rings;
}
