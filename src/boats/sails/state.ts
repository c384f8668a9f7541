import type { Sail, SailKind, SailList, SailMode } from './types';

/** The sails that are looked at. */
export const K23 = {
  kind: 'sunset' as SailKind,
  /** Empty until one was chosen. */
  day: '',
  mode: 'shared' as SailMode,
  /** None while they load. */
  list: undefined as Sail[] | undefined,
  kinds: {} as NonNullable<SailList['kinds']>,
  /** The sail of the open sheet, or the last one. */
  one: undefined as Sail | undefined,
  /** Today's sails of every kind, and when they were read. */
  td: undefined as Sail[] | undefined,
  tdAt: 0,
  /** A hold, a start or a giving up is under way. */
  busy: false,
  /** The list could not be read. */
  off: false,
};
