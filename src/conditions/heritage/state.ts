import type { DayTrip } from '../../places/heritage/types';

/** The day among the sites as it is being put together; it stays until the app starts anew. */
export const V335 = {
  /** Slugs, in the order in which they were ticked. */
  pick: new Set<string>(),
  boat: '' as DayTrip['boat'],
  /** Empty until one is chosen. */
  day: '',
  ppl: 2,
  kind: 'private' as DayTrip['kind'],
  note: '',
};
