/*
 * Builds the land, sand and mangrove rings of the town's islands and of everything farther off.
 * Each region is shaped on a sheet of its own with its own step, and the same creeks go into both
 * the town's islands and the mainland. The eastern shore is worked out first, because the island
 * outline, the narrow beaches and the final splice all use it.
 */
import type { Box, MapPoint } from '../../src/map/types';
import { field, paint } from './field';
import { creekWater, type Ground, ground, rings } from './ground';
import { mainland } from './mainland';
import { noise } from './random';
import { area, distance } from './shape';
import { eastShore, narrowBeaches, shoreOf } from './shore-line';
import {
  CREEKS,
  INLAND,
  KIWAYU,
  MAINLAND,
  MANDA,
  NDAU,
  OUTER_CREEKS,
  PASSAGE_ISLAND,
  PATE,
  SAND_ISLAND,
  SANDBANKS,
  ZANDREL,
} from './shores';

/** How far inside a sandbank a point is. */
function sandbank(x: number, y: number): number {
  return SANDBANKS.reduce((best, [cx, cy, long, wide, turn]) => {
    const [sin, cos] = [Math.sin((turn * Math.PI) / 180), Math.cos((turn * Math.PI) / 180)];
    const u = ((x - cx) * cos + (y - cy) * sin) / (long / 2);
    // The 0.5 * u * u term bends the bank into a crescent: at either tip its middle line has moved
    // across by a quarter of the width, 1 for a bank 4 wide.
    const v = ((y - cy) * cos - (x - cx) * sin + 0.5 * u * u) / (wide / 2);
    return Math.max(best, ((1 - Math.hypot(u, v)) * wide) / 2 + noise(x / 2, y / 2, 33) * 0.3);
  }, -9);
}

/** Puts a line in place of the part of the ring between the points nearest to its ends. */
function splice(ring: MapPoint[], line: MapPoint[]): MapPoint[] {
  const nearest = (p: MapPoint): number =>
    ring.reduce((best, q, i) => (distance(p, q) < distance(p, ring[best]!) ? i : best), 0);
  const from = nearest(line[0]!);
  const to = nearest(line[line.length - 1]!);
  // The points `from` to `to` go, both included. In a ring of 10, 2 to 5 keeps 6 to 9, then 0 and
  // 1; 8 to 1 passes the ring's start and keeps 2 to 7. The line must run the same way round as
  // the ring.
  const rest = from <= to ? [...ring.slice(to + 1), ...ring.slice(0, from)] : ring.slice(to + 1, from);
  return [...line, ...rest];
}

const TOWN_SHEET: Box = [600, 700, 1075, 1120];
const SANDBANK_SHEET: Box = [900, 880, 1000, 1030];
const PATE_SHEET: Box = [996, 320, 1546, 770];
const KIWAYU_SHEET: Box = [1620, 140, 1930, 300];

export interface Coast {
  /** Around the town, then the other islands, then the continent. */
  near: Ground;
  far: Ground;
}

export function coast(atlas: MapPoint[]): Coast {
  const shore = eastShore();
  const creeks = creekWater(TOWN_SHEET, 0.25, CREEKS, 1);
  const east = shore.map(({ p }) => p);
  const islands = ground(
    TOWN_SHEET,
    0.25,
    [shoreOf(ZANDREL, east), shoreOf(MANDA), shoreOf(SAND_ISLAND)],
    creeks,
    1,
  );
  const main = ground(TOWN_SHEET, 0.25, [shoreOf(MAINLAND, [], INLAND)], creeks, 1);
  const pate = ground(
    PATE_SHEET,
    0.8,
    [shoreOf(PATE), shoreOf(PASSAGE_ISLAND)],
    creekWater(PATE_SHEET, 0.8, OUTER_CREEKS, 2),
    2,
  );
  const kiwayu = ground(
    KIWAYU_SHEET,
    0.5,
    [shoreOf(KIWAYU), shoreOf(NDAU)],
    creekWater(KIWAYU_SHEET, 0.5, [], 1),
    1,
  );
  const banks = paint(field(SANDBANK_SHEET, 0.2), sandbank);
  // The largest ring, whichever way round it runs, is the one that gets the exact eastern shore in
  // place of that part of its outline.
  const home = islands.land.reduce((a, b) => (Math.abs(area(a)) > Math.abs(area(b)) ? a : b));
  return {
    near: {
      ...islands,
      sand: [...islands.sand, ...narrowBeaches(shore, islands.sand), ...rings(banks)],
      land: islands.land.map(ring => (ring === home ? splice(ring, east) : ring)),
    },
    far: {
      land: [...mainland(main.land, TOWN_SHEET, atlas), ...pate.land, ...kiwayu.land],
      sand: [...main.sand, ...pate.sand, ...kiwayu.sand],
      mangrove: [...main.mangrove, ...pate.mangrove, ...kiwayu.mangrove],
    },
  };
}
