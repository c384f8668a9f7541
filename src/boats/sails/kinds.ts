import { SEA_KINDS } from '../../places/categories/sea-trips';
import type { Word } from '../../words';
import type { SailKind } from './types';

interface Kind {
  name: Word;
  icon: string;
  /** When such a sail leaves as a rule. */
  at: string;
}

/** The kinds of sails. */
export const K23_K: Record<SailKind, Kind> = {
  sunset: { name: SEA_KINDS.sunset!.name, icon: 'sunset', at: '16:45' },
  snorkel: { name: SEA_KINDS.snorkel!.name, icon: 'buoy', at: '09:00' },
  fishing: { name: SEA_KINDS.fishing!.name, icon: 'fish', at: '06:00' },
  lunch: { name: SEA_KINDS.lunch!.name, icon: 'palm', at: '11:30' },
  day: { name: SEA_KINDS.day!.name, icon: 'dhow', at: '09:00' },
  voyage: { name: SEA_KINDS.voyage!.name, icon: 'globe', at: '07:00' },
};

export const isKind = (kind: string): kind is SailKind => Object.hasOwn(K23_K, kind);

/** Where a sail can start: names, not the jetties of the boat taxi. */
export const K23_J = ['Shela jetty', 'Kasa Beach Hotel', 'Zandrel town jetty', 'Manda jetty'];

/** Days ahead on which somebody can start a sail. */
export const SAILS_AHEAD = 120;
/** A sail leaves so long after it was started, or later: a captain has to find it first. Ms. */
export const SAIL_SOONEST = 2 * 3_600_000;
