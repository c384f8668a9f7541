import type { MapPoint } from '../map/types';

/** The walk that is under way. */
export const WALK = {
  on: false,
  /** The destination, also while a walk waits for its start. */
  to: null as MapPoint | null,
  name: '',
  /** What is left to walk: the start, the lanes, the destination. */
  pts: [] as MapPoint[],
  /** Lanes that the way runs along. */
  lanes: new Set<string>(),
  metres: 0,
  /** Where the person said to stand. */
  pin: null as MapPoint | null,
  pinLL: null as [lat: number, lng: number] | null,
  /** The next tap on the map says where the person stands. */
  picking: false,
  arrived: false,
  /** When the last position was looked at, ms. */
  last: 0,
  /** Positions a little off the way since it was last worked out. */
  off: 0,
};
