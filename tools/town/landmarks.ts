import type { MapPoint } from '../../src/map/types';
import { block } from './beside';
import type { House } from './houses';
import { fromMetres } from './shape';
import type { Tree } from './trees';

/** The fort: a square keep with a stout tower at each corner. */
function fort([x, y]: MapPoint, wide: number, tower: number, angle: number): MapPoint[] {
  const [h, t] = [wide / 2, tower];
  const corner: [number, number][] = [
    [-h + t, -h],
    [-h + t, -h - t * 0.45],
    [-h - t * 0.45, -h - t * 0.45],
    [-h - t * 0.45, -h + t],
    [-h, -h + t],
  ];
  return [0, 1, 2, 3].flatMap(quarter => {
    const [cos, sin] = [Math.cos(angle - (quarter * Math.PI) / 2), Math.sin(angle - (quarter * Math.PI) / 2)];
    return corner.map(([u, v]): MapPoint => [x + u * cos - v * sin, y + u * sin + v * cos]);
  });
}

/** Buildings that everybody knows, which were there before the houses around them. */
export const LANDMARKS: House[] = [
  { kind: 0, ring: fort([880.06, 923.24], fromMetres(38), fromMetres(8), -0.03) },
  // The Friday Mosque of the village, at its seafront.
  { kind: 2, ring: block([915.6, 986.23], fromMetres(16), fromMetres(13), 1.5) },
  // The market roof beside the village square.
  { kind: 0, ring: block([915.08, 986.48], fromMetres(9), fromMetres(7), 1.5) },
  // The great mosque of the south quarter.
  { kind: 2, ring: block([878.25, 939.5], fromMetres(25), fromMetres(21), 0.12) },
];

/** Where one of the houses is a mosque. */
export const MOSQUES: MapPoint[] = [
  [880.25, 927.75],
  [883.4, 918.2],
  [879.2, 917],
  [876.2, 920.6],
  [878.4, 925.6],
  [875.4, 928.9],
  [881.7, 931.9],
  [877.6, 933.4],
  [881.9, 937.4],
  [880, 942.2],
  [876, 945],
  [884.2, 944.6],
  [884.9, 909.6],
  [879.8, 910.2],
  [868, 931],
  [867.4, 921],
  [910.6, 981.9],
  [908.4, 984.4],
  [912.3, 986.6],
  [912.4, 989.8],
  [801.4, 948.6],
  [894.2, 975.6],
  [925.4, 891.6],
];

/** The garden beside the fort. */
export const FORT_GARDEN = block([880.12, 924.22], fromMetres(50), fromMetres(17), -0.03);

/** Trees that people meet under. */
export const KNOWN_TREES: Tree[] = [
  // On the squares of the old town.
  [881.25, 922.45, 0],
  [881.8, 922.5, 0],
  [881.3, 924.25, 0],
  [881.95, 924.2, 0],
  [881.2, 923.3, 0],
  [879.6, 922.45, 1],
  [879.65, 924.1, 0],
  [879.85, 924.35, 1],
  [880.25, 924.1, 0],
  [880.55, 924.35, 0],
  [880.85, 927.75, 0],
  [881.35, 928.3, 0],
  // The shade tree of the village square, and the palms of its shore.
  [915.1, 986.2, 0],
  [913.725, 983, 1],
  [915.475, 984.5, 1],
  [915.175, 988.25, 1],
  [914.825, 989.5, 1],
  [914.425, 991, 1],
  [913.875, 992.5, 1],
  [899.5, 1001.275, 1],
  [901.5, 1001.725, 1],
  [904, 1002.025, 1],
  [906, 1002.325, 1],
  [908, 1002.475, 1],
];
