import type { MapPoint, ViewBox } from './types';

/** The map box: longitude 40.55 to 41.59 east, latitude 1.9 to 2.3944 south. */
const [WEST, NORTH, DEG_W, DEG_H] = [40.55, -1.9, 1.04, 0.4944];
export const MAP_W = 2600;
export const MAP_H = 1236;
export const MAPC: Readonly<MapPoint> = [1300, 618];

/** Metres per map unit. */
export const M_PER_UNIT = 44.13;

/** Width of the home view: 199 m. */
export const HOME_W = 4.509404033537276;

/** Narrowest and widest view. */
export const ZMIN = 0.04;
export const ZMAX = 6000;

/** The named widths, from the whole coast down to a street. */
export const LEVELS = [
  ['orbit', 'Orbit', 5600],
  ['full', 'Full map', 2600],
  ['section', 'Section', 300],
  ['village', 'Village', 60],
  ['street', 'Street', 18],
] as const;

export type LevelKey = (typeof LEVELS)[number][0];

export const llXY = (lat: number, lng: number): MapPoint => [
  ((lng - WEST) / DEG_W) * MAP_W,
  ((NORTH - lat) / DEG_H) * MAP_H,
];

export const xyLL = ([x, y]: Readonly<MapPoint>): [lat: number, lng: number] => [
  NORTH - (y / MAP_H) * DEG_H,
  WEST + (x / MAP_W) * DEG_W,
];

const KM_A_DEGREE = (6371 * Math.PI) / 180;

/** The straight way between two positions in degrees, km. */
export function kmApart(
  [lat, lng]: readonly [lat: number, lng: number],
  [toLat, toLng]: readonly [lat: number, lng: number],
): number {
  const narrower = Math.cos(((lat + toLat) / 360) * Math.PI);
  return Math.hypot(toLat - lat, (toLng - lng) * narrower) * KM_A_DEGREE;
}

/** Both ends of the seafront of Shela, and the step from one row of houses to the next. */
const SEAFRONT = {
  from: [918.45, 987.72],
  to: [909.61, 978.54],
  row: [-0.827 * 0.997, 0.562 * 0.997],
} as const;

/** A point so far along the seafront, from 0 to 1, and so many rows inland; negative ones are on the water. */
export function shPt(along: number, rows: number): MapPoint {
  const { from, to, row } = SEAFRONT;
  return [
    from[0] + along * (to[0] - from[0]) + rows * row[0],
    from[1] + along * (to[1] - from[1]) + rows * row[1],
  ];
}

/** A length in map units as metres. */
export const metres = (units: number): number => units * M_PER_UNIT;

export const clamp = (value: number, least: number, most: number): number =>
  Math.min(most, Math.max(least, value));

/** The centre of a view box. */
export const ctr = ([x, y, w, h]: Readonly<ViewBox>): MapPoint => [x + w / 2, y + h / 2];

/** Keeps the centre of a view of that width inside the map and a margin. */
export function clampC([x, y]: Readonly<MapPoint>, w: number): MapPoint {
  const over = 0.2 * Math.max(0.45 * w, 40);
  return [clamp(x, -over, MAP_W + over), clamp(y, -over, MAP_H + over)];
}

/** Decimals that keep geometry exact in a view of that width. */
export const decimals = (w: number): number => (w < 0.5 ? 6 : w < 5 ? 5 : w < 50 ? 3 : 2);

/** A view box as the text that the overlay's viewBox takes. */
export const fmtVB = (box: Readonly<ViewBox>): string => box.map(n => n.toFixed(decimals(box[2]))).join(' ');
