import type { MapPoint } from '../../src/map/types';
import { MAP_H, MAP_W } from '../../src/map/units';
import { distance } from './shape';

/** Where people look closely: the middle of a place, and how far it reaches. */
const PLACES: [x: number, y: number, reach: number][] = [
  [878, 927, 16],
  [909, 986, 13],
  [905, 882, 10],
  [926, 895, 10],
  [942, 970, 9],
  [803, 949, 8],
];

/**
 * How far off a drawn line may pass: least in the places, growing with the way from them, up to the most;
 * far more beyond the map.
 */
export const detail =
  (least: number, most: number) =>
  (p: MapPoint): number => {
    const off = Math.min(...PLACES.map(([x, y, reach]) => distance(p, [x, y]) - reach));
    const [x, y] = p;
    const beyond = Math.max(0, -x, x - MAP_W, -y, y - MAP_H);
    return Math.max(least, Math.min(most, least + off * 0.014)) + beyond * 0.004;
  };
