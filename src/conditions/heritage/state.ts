import type { DayTrip } from '../../places/heritage/types';
import { kept } from '../../server/account/kept';

const begun = {
  /** Slugs, in the order in which they were ticked. */
  pick: [] as string[],
  boat: '' as DayTrip['boat'],
  /** Empty until one is chosen. */
  day: '',
  ppl: 2,
  kind: 'private' as DayTrip['kind'],
  note: '',
};

/** The day among the sites, as it is being put together: the phone has it until it is sent. */
const trip = kept('qz-ruins', begun, undefined, begun);

export const dayTrip = trip.get;
export const changeDayTrip = (changes: Partial<typeof begun>): void =>
  void trip.set({ ...trip.get(), ...changes });
