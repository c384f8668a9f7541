import type { MapPoint } from '../../map/types';
import { apart } from '../streets/distance';

/** A way: the points that somebody walks through, one after the other. */
export type Way = readonly MapPoint[];

/** Metres. */
export const lengthOf = (way: Way): number =>
  way.reduce((sum, point, i) => (i ? sum + apart(way[i - 1]!, point) : 0), 0);

interface Onward {
  /** The way from there on, and its length. */
  rest: MapPoint[];
  left: number;
  /** Metres between the way and the one who walks it. */
  away: number;
}

/** A stretch so many metres further on must be one metre nearer: a way may come back past its own beginning. */
const AHEAD = 10;

/** Where somebody beside a way stands on it. */
export function onward(way: Way, [x, y]: Readonly<MapPoint>): Onward {
  let best = { leg: 1, at: way[0]!, away: Number.POSITIVE_INFINITY };
  let least = Number.POSITIVE_INFINITY;
  let walked = 0;
  for (let leg = 1; leg < way.length; leg++) {
    const [from, to] = [way[leg - 1]!, way[leg]!];
    const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
    const share = ((x - from[0]) * dx + (y - from[1]) * dy) / (dx * dx + dy * dy || 1);
    const on = Math.min(1, Math.max(0, share));
    const at: MapPoint = [from[0] + on * dx, from[1] + on * dy];
    const away = apart(at, [x, y]);
    if (away + walked / AHEAD < least) {
      best = { leg, at, away };
      least = away + walked / AHEAD;
    }
    walked += apart(from, to);
  }
  const rest = [best.at, ...way.slice(best.leg)];
  return { rest, left: lengthOf(rest), away: best.away };
}

/** The way from a point so many metres on; of its last leg a little always stays. */
export function further(way: Way, metres: number): MapPoint[] {
  let left = Math.min(metres, lengthOf(way) - 1);
  for (let leg = 1; leg < way.length; leg++) {
    const [from, to] = [way[leg - 1]!, way[leg]!];
    const length = apart(from, to);
    if (left < length) {
      const share = Math.max(0, left) / length;
      const at: MapPoint = [from[0] + share * (to[0] - from[0]), from[1] + share * (to[1] - from[1])];
      return [at, ...way.slice(leg)];
    }
    left -= length;
  }
  return [...way];
}
