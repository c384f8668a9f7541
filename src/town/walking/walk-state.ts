import type { MapPoint } from '../../map/types';
import type { FootWay } from './route';

/** The walk that is under way. */
export const WALK = {
  on: false,
  /** The destination, also while a walk waits for its start. */
  to: null as MapPoint | null,
  name: '',
  /** The walk to a boat goes on where that lands: there, until then (ms), to the place that was asked for. */
  beyond: null as { landing: MapPoint; until: number; to: MapPoint; name: string } | null,
  /** What is left to walk: the start, the lanes, the destination. */
  pts: [] as MapPoint[],
  /** The way as it was found, from its beginning. */
  way: null as FootWay | null,
  /** Where the person said to stand. */
  pin: null as MapPoint | null,
  /** Where the phone believed to be then; null until it has a position. */
  phone: null as MapPoint | null,
  /** The next tap on the map says where the person stands. */
  picking: false,
  arrived: false,
  /** When it was last known where on the way the person is, ms. */
  last: 0,
  /** Where the person was last seen on the way, and how many metres were left; null until then. */
  seen: null as { at: MapPoint; left: number } | null,
  /** Positions beside the way since then. */
  off: 0,
  /** When the person last moved the map, ms. */
  looked: 0,
};
