/*
 * Describes the village as data for `settle`, which adds the lanes, divides the ground between
 * them and places the houses. Neighbouring ways around it share their end points and `settle`
 * drops the last point of each, so a moved end must be moved in both. Density follows one measure,
 * the distance from three fixed points.
 */
import { shelaMap } from '../../src/data/shela-map';
import type { MapPoint } from '../../src/map/types';
import type { Building } from './houses';
import type { Settlement } from './settlement';
import { distance } from './shape';

/**
 * From this manner to the third, plots grow larger while `inner` falls and `gaps`, `back` and
 * `apart` rise.
 */
const LANE_HOUSES: Building = { plot: [64, 180], inner: 0.8, gaps: 0.03, back: 0.9, apart: 0.25, deep: 20 };
const GARDEN_HOUSES: Building = { plot: [96, 250], inner: 0.5, gaps: 0.1, back: 2.5, apart: 1.8, deep: 15 };
const DUNE_HOUSES: Building = { plot: [150, 380], inner: 0.25, gaps: 0.12, back: 5, apart: 3.4, deep: 15 };

/**
 * Distance in map units to the nearest of three points, which makes the dense part a long shape
 * instead of a circle. For 914.2,989.2 the third point is nearest, and the result is 3.
 */
const outwards = (p: MapPoint): number =>
  Math.min(distance(p, [910.6, 981.4]), distance(p, [912.6, 983.8]), distance(p, [914.2, 986.2]));

/** The village: lanes that run with the shore and others that climb to the dunes. */
export const VILLAGE: Settlement = {
  seed: 23,
  around: [
    [
      2,
      2.4,
      `908.6,977.1 909.55,978.6 911.55,981.15 913.6,983 914.85,984.2 915.65,984.85 916.4,985.55 916.95,986.25
      916.98,986.75 916.5,986.95 915.85,987.2`,
    ],
    [0, 1.6, '915.85,987.2 915.3,987.85 915,989.4 914.45,991.4 913.6,993.4'],
    [
      undefined,
      0,
      `913.6,993.4 912.3,994.2 911.2,993 910.1,993.9 908.9,992.6 908.3,991.2 906.9,991.5 905.8,989.9 906.1,988.2
      904.1,987.3 903.5,985.3 904.2,983.8 902.6,982.6 903.3,980.3 902.9,979`,
    ],
    [0, 1.6, '902.9,979 904.6,979.3 906.23,978.77 907,977.5 908.6,977.1'],
  ],
  streets: [
    // The lane of the beach hotels, and the open ground on both sides of it.
    [1, 1.8, '915.65,984.85 915.42,985.5 915.38,986.4 915.22,987.2 915.3,987.85'],
    [1, 1.5, '914.85,984.2 914.88,985.1 914.84,986.2 914.7,987.3 914.76,988.1 915.15,988.7'],
    // The two long lanes behind the shore.
    [2, 2, '907,977.5 908.89,980.2 910.17,980.29 911.67,983 913.2,984.2 914.36,984.91 914.88,985.1'],
    [0, 1.6, '906.23,978.77 907.1,980.7 908.6,982.6 910.4,984.2 911.6,985.9 913,987 914.7,987.3'],
    [0, 1.6, '904.6,979.3 905.3,981.8 905,983.9 906.6,986 908.6,987.5 909.6,989.8 911.6,990.9 914.45,991.4'],
    // Out to the houses in the dunes.
    [0, 1.6, '905,983.9 905.2,985.9 904.1,987.3'],
    [0, 1.6, '909.6,989.8 909.3,991.4 908.9,992.6'],
  ],
  lanes: 120,
  kind: 0,
  half: 1.4,
  // At a distance of 3 a block measures 1300 + 0.4 × 900 = 1660 square metres; up to 2.6 it stays
  // at 1300.
  block: p => 1300 + Math.max(0, outwards(p) - 2.6) * 900,
  // `settle` asks once for the middle of a block, to cut plots, and again for each plot, to build
  // on it, so one block can mix manners.
  houses: p => (outwards(p) < 3.1 ? LANE_HOUSES : outwards(p) < 5.4 ? GARDEN_HOUSES : DUNE_HOUSES),
  fields: [[905.8, 984.2]],
  lived: shelaMap.map(({ x, y }): MapPoint => [x, y]),
  open: [
    [916, 986.2],
    [915.1, 986.2],
  ],
};
