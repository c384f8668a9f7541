import { JETTY } from '../town/state';
import { dSeg, growBox, segmentBox } from './geometry';
import { MC } from './mc';
import type { Box, GridItem, LaneSegment, SpatialGrid } from './types';

/** Cells are about 22 m square. */
const MCG = 0.5;
const MOST_CELLS = 5000;

const cell = (n: number): number => Math.floor(n / MCG);
const cellKey = (column: number, row: number): number => column * 65_536 + row;

let stamp = 1;

export const gNew = <T extends GridItem>(): SpatialGrid<T> => new Map();

/** Registers an item in every cell that its box touches. */
export function gAdd<T extends GridItem>(grid: SpatialGrid<T>, box: Readonly<Box>, item: T): void {
  const right = cell(box[2]);
  const bottom = cell(box[3]);
  for (let column = cell(box[0]); column <= right; column++) {
    for (let row = cell(box[1]); row <= bottom; row++) {
      const key = cellKey(column, row);
      const items = grid.get(key);
      if (items) items.push(item);
      else grid.set(key, [item]);
    }
  }
}

/** Visits each item of the cells under a box once. False, without any visit, when the box is too large for that. */
export function gQuery<T extends GridItem>(
  grid: SpatialGrid<T>,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  visit: (item: T) => void,
): boolean {
  const [left, top, right, bottom] = [cell(x0), cell(y0), cell(x1), cell(y1)];
  const query = ++stamp;
  if ((right - left + 1) * (bottom - top + 1) > MOST_CELLS) return false;
  for (let column = left; column <= right; column++) {
    for (let row = top; row <= bottom; row++) {
      const items = grid.get(cellKey(column, row));
      if (!items) continue;
      for (const item of items) {
        if (item.seen === query) continue;
        item.seen = query;
        visit(item);
      }
    }
  }
  return true;
}

/** The segments of all lanes. They are entered when somebody first asks for one: the start does without. */
export function laneSegments(): SpatialGrid<LaneSegment> {
  if (MC.LG) return MC.LG;
  const grid: SpatialGrid<LaneSegment> = gNew();
  for (const lane of MC.L) {
    for (const [i, b] of lane.pts.entries()) {
      const a = lane.pts[i - 1];
      if (!a) continue;
      gAdd(grid, growBox(segmentBox(a, b), 0.1), { a, b, lane });
    }
  }
  MC.LG = grid;
  return grid;
}

/** The nearest lane segment closer than the radius; jetties and what the filter rejects don't count. */
export function mcNearSeg(
  x: number,
  y: number,
  radius: number,
  filter?: (segment: LaneSegment) => boolean,
): { segment: LaneSegment; distance: number } | undefined {
  let nearest: LaneSegment | undefined;
  let distance = radius;
  gQuery(laneSegments(), x - radius, y - radius, x + radius, y + radius, segment => {
    if (segment.lane.k === JETTY || filter?.(segment) === false) return;
    const d = dSeg(x, y, segment.a[0], segment.a[1], segment.b[0], segment.b[1]);
    if (d < distance) [nearest, distance] = [segment, d];
  });
  return nearest && { segment: nearest, distance };
}
