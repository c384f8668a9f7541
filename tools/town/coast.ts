import type { Box, MapPoint } from '../../src/map/types';
import { inward } from './cells';
import { creekReaches } from './creeks';
import { around, distances, type Field, field, outlines, paint } from './field';
import { noise, roughness } from './random';
import { area, curve, distance, distanceToLine, insideSet, smooth } from './shape';
import {
  CHARACTERS,
  type Character,
  CREEKS,
  type Creek,
  EAST_SHORE,
  HELD,
  INLAND,
  KIWAYU,
  MAINLAND,
  MANDA,
  NDAU,
  OUTER_CREEKS,
  PASSAGE_ISLAND,
  PATE,
  points,
  SAND_ISLAND,
  SANDBANKS,
  type Stretch,
  ZANDREL,
} from './shores';

/** How many points of the town's island are measured. */
const GUIDED = EAST_SHORE.flatMap(([, text]) => points(text)).length;

type Rings = MapPoint[][];
export interface Ground {
  land: Rings;
  sand: Rings;
  mangrove: Rings;
}

interface Shore {
  ring: MapPoint[];
  /** For each edge of the ring: how ragged, how much sand, how much mangrove. */
  nature: [ragged: number, sand: number, mangrove: number][];
}

interface Measured {
  p: MapPoint;
  character: Character;
}

/** The measured shore with small bays and points between its guides; sea walls stay straight. */
function eastShore(): Measured[] {
  const guides = EAST_SHORE.flatMap(([character, text]) =>
    points(text).map((p): Measured => ({ p, character })),
  );
  return curve(
    guides.map(({ p }) => p),
    0.14,
  ).map(([x, y]) => {
    const near = guides.reduce((a, b) => (distance(a.p, [x, y]) < distance(b.p, [x, y]) ? a : b));
    const free = near.character === 'quay' ? 0 : Math.min(0.4, distance(near.p, [x, y]) * 0.24);
    const p: MapPoint = [
      x + roughness(x / 1.9, y / 1.9, 71, 3) * free,
      y + roughness(x / 1.9, y / 1.9, 72, 3) * free,
    ];
    return { p, character: near.character };
  });
}

/** The narrow beaches below the banks of the measured shore, where there is no other sand. */
function narrowBeaches(shore: Measured[], sand: Rings): Rings {
  const runs: MapPoint[][] = [[]];
  for (const { p, character } of shore) {
    const near = sand.some(ring => distanceToLine(p, ring, true) < 0.35);
    if (character === 'bank' && !near && !insideSet(p, sand)) runs.at(-1)!.push(p);
    else if (runs.at(-1)!.length) runs.push([]);
  }
  return runs
    .filter(run => run.length > 12)
    .map(run => {
      const beside = (p: MapPoint, i: number, off: number): MapPoint => {
        const [u, v] = i ? inward(run[i - 1]!, p) : inward(p, run[1]!);
        const ends = Math.min(1, i / 9, (run.length - 1 - i) / 9);
        return [p[0] + u * off * ends, p[1] + v * off * ends];
      };
      const wide = ([x, y]: MapPoint): number => Math.max(0.05, 0.22 + roughness(x / 3, y / 3, 73, 3) * 0.34);
      return [
        ...run.map((p, i) => beside(p, i, -0.07)),
        ...run.map((p, i) => beside(p, i, wide(p))).reverse(),
      ];
    });
}

function shoreOf(stretches: Stretch[], given: MapPoint[] = [], inland: MapPoint[] = []): Shore {
  const guides = stretches.flatMap(([character, text]) =>
    points(text).map(p => ({ p, ...CHARACTERS[character] })),
  );
  const drawn = guides.map(guide => guide.p);
  const whole = !given.length && !inland.length;
  const ring = [
    ...given,
    ...curve(given.length ? [given.at(-1)!, ...drawn.slice(GUIDED), given[0]!] : drawn, 1, whole),
    ...inland,
  ];
  const nature = ring.map((p): Shore['nature'][number] => {
    const nearest = guides.reduce((a, b) => (distance(a.p, p) < distance(b.p, p) ? a : b));
    const reach = Math.max(1.2, Math.min(5, distance(nearest.p, p) * 1.5));
    let [ragged, sand, mangrove, sum] = [0, 0, 0, 0];
    for (const guide of guides) {
      const weight = Math.exp(-((distance(p, guide.p) / reach) ** 2));
      ragged += guide.ragged * weight;
      sand += guide.sand * weight;
      mangrove += guide.mangrove * weight;
      sum += weight;
    }
    return sum ? [ragged / sum, sand / sum, mangrove / sum] : [0, 0, 0];
  });
  return { ring, nature };
}

/** How far from a shore or a creek its detail reaches inland. */
const REACH = 14;

/** How far each point is from the water of the creeks: below 0 in it. */
function creekWater(box: Box, step: number, creeks: Creek[], scale: number): Float32Array {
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
const held = (x: number, y: number): number =>
  HELD.reduce((least, [hx, hy]) => Math.min(least, Math.max(0, Math.hypot(x - hx, y - hy) - 1.2) / 9), 1);

function sandbank(x: number, y: number): number {
  return SANDBANKS.reduce((best, [cx, cy, long, wide, turn]) => {
    const [sin, cos] = [Math.sin((turn * Math.PI) / 180), Math.cos((turn * Math.PI) / 180)];
    const u = ((x - cx) * cos + (y - cy) * sin) / (long / 2);
    const v = ((y - cy) * cos - (x - cx) * sin + 0.5 * u * u) / (wide / 2);
    return Math.max(best, ((1 - Math.hypot(u, v)) * wide) / 2 + noise(x / 2, y / 2, 33) * 0.3);
  }, -9);
}

/** One sheet of the map: islands with ragged shores, cut by creeks, lined with sand and mangroves. */
function ground(box: Box, step: number, shores: Shore[], water: Float32Array, scale: number): Ground {
  const reach = REACH * scale;
  const land = field(box, step, -reach);
  const sand = field(box, step, -1);
  const mangrove = field(box, step, -1);
  for (const { ring, nature } of shores) {
    const nearest = new Int16Array(land.values.length);
    const depth = distances(land, ring, reach, nearest);
    paint(land, (x, y, i) => {
      if (depth[i]! <= -reach) return land.values[i]!;
      if (depth[i]! >= reach && water[i]! >= reach) return reach;
      const [ragged, beach, trees] = nature[nearest[i]!]!;
      const edge = Math.min(1, (x - box[0]) / 9, (y - box[1]) / 9, (box[2] - x) / 9, (box[3] - y) / 9);
      const fine = roughness(x / 9 / scale, y / 9 / scale, 5, 6, 0.55) * 1.7;
      const bays = roughness(x / 30 / scale, y / 30 / scale, 6, 2) * 2.6;
      const rough = Math.max(0, edge) * ragged * scale * (fine + bays) * held(x, y);
      const dry = depth[i]! + rough;
      const bank = water[i]! + 0.13 * scale * roughness(x / 2.4 / scale, y / 2.4 / scale, 15, 3);
      const here = Math.min(dry, bank);
      if (here > land.values[i]!) {
        const wide = beach * scale * (0.75 + 0.9 * roughness(x / 7, y / 7, 25, 4, 0.6));
        if (beach > 0.12) sand.values[i] = Math.min(here + 0.16 * Math.min(1, beach), wide - dry);
        const forest =
          trees * scale * (0.85 + 1.1 * roughness(x / 8 / scale, y / 8 / scale, 35, 4, 0.6)) - dry;
        const lining = scale * (2.1 + 4.2 * roughness(x / 10 / scale, y / 10 / scale, 45, 4, 0.6)) - bank;
        const open = beach > 0.4 && dry < 2.4;
        mangrove.values[i] = open
          ? -1
          : Math.min(here + 0.1 * scale, Math.max(trees > 0.6 ? forest : -1, lining));
      }
      return Math.max(here, land.values[i]!);
    });
  }
  return { land: rings(land), sand: rings(sand), mangrove: rings(mangrove) };
}

const rings = (sheet: Field): Rings => outlines(sheet).map(ring => smooth(smooth(ring)).reverse());

/** Puts a line in place of the part of the ring between the points nearest to its ends. */
function splice(ring: MapPoint[], line: MapPoint[]): MapPoint[] {
  const nearest = (p: MapPoint): number =>
    ring.reduce((best, q, i) => (distance(p, q) < distance(p, ring[best]!) ? i : best), 0);
  const from = nearest(line[0]!);
  const to = nearest(line[line.length - 1]!);
  const rest = from <= to ? [...ring.slice(to + 1), ...ring.slice(0, from)] : ring.slice(to + 1, from);
  return [...line, ...rest];
}

/** Closes the continent where no view comes. */
const BEYOND = points('-9000,9300 -9000,-8000');

/** The shore of the continent: as drawn in the middle, and from the atlas to both sides. */
function mainland(near: Rings, box: Box, atlas: MapPoint[]): Rings {
  const edge = ([x, y]: MapPoint): boolean => Math.min(x - box[0], y - box[1], box[2] - x, box[3] - y) < 0.6;
  const ring = near.find(r => r.some(edge));
  if (!ring) throw new Error('The mainland does not reach the edge of its sheet');
  const start = ring.findIndex((p, i) => !edge(p) && edge(ring[(i + ring.length - 1) % ring.length]!));
  const shore = [...ring.slice(start), ...ring.slice(0, start)].filter(p => !edge(p));
  const drawn = MAINLAND.flatMap(([, text]) => points(text));
  const before = drawn.slice(
    0,
    drawn.findIndex(p => p[1] > box[1]),
  );
  const after = drawn.slice(drawn.findIndex(p => p[0] < box[0]));
  const joinAt = (p: MapPoint): number =>
    atlas.reduce((best, q, i) => (distance(p, q) < distance(p, atlas[best]!) ? i : best), 0);
  const north = joinAt(drawn[0]!);
  const south = joinAt(drawn[drawn.length - 1]!);
  const far = (line: MapPoint[]): MapPoint[] =>
    curve(line, 2.4).map(([x, y]) => {
      const near = Math.min(
        1,
        distance([x, y], line[0]!) / 40,
        distance([x, y], line[line.length - 1]!) / 40,
      );
      const strength = near * 17 * held(x, y);
      return [
        x + roughness(x / 60, y / 60, 81, 6, 0.62) * strength,
        y + roughness(x / 60, y / 60, 82, 6, 0.62) * strength,
      ];
    });
  const arriving = far([...atlas.slice(0, north), ...before, shore[0]!]);
  const leaving = far([shore[shore.length - 1]!, ...after, ...atlas.slice(south + 1)]);
  return [
    [...arriving.slice(0, -1), ...shore, ...leaving.slice(1), ...BEYOND],
    ...near.filter(r => r !== ring),
  ];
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
