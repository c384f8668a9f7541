import type { DayTrip } from '../../places/heritage/types';
import { NOBODY, whose } from '../../server/account/person';

const begun = () => ({
  /** Slugs, in the order in which they were ticked. */
  pick: new Set<string>(),
  boat: '' as DayTrip['boat'],
  /** Empty until one is chosen. */
  day: '',
  ppl: 2,
  kind: 'private' as DayTrip['kind'],
  note: '',
});

const trips = new Map<number, ReturnType<typeof begun>>();

/**
 * The day among the sites as whoever is signed in puts it together; it stays until the app starts anew. What was chosen
 * before signing in comes along.
 */
export function dayTrip(): ReturnType<typeof begun> {
  const who = whose() ?? NOBODY;
  const trip = trips.get(who) ?? trips.get(NOBODY) ?? begun();
  trips.delete(NOBODY);
  trips.set(who, trip);
  return trip;
}
