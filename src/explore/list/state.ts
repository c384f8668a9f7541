import type { MapPoint } from '../../map/types';

/** What the list of a category is narrowed by; another category begins anew. */
export const K29 = {
  /** A part of a name. */
  q: '',
  /** What a stay has to have: keys of K29_AM, in the order in which they were chosen. */
  am: [] as string[],
  /** The budget for a night, whole shillings; 0 for any. */
  max: 0,
  /** Where its distances begin: the map moves when a place is opened, the list stays. */
  from: [0, 0] as MapPoint,
};
