import { townDay } from '../../shell/calendar/dates';
import { storedJson } from '../../shell/storage/stored';
import type { Sail, SailKind, SailList, SailMode } from '../types';

/** Seats on a shared sail that wait to be paid. */
export interface SailSeat extends Pick<Sail, 'token' | 'title' | 'day' | 'at' | 'jetty'> {
  /** Shillings for a seat, and for the whole boat; 0 when that has no price. */
  price: number;
  boat: number;
  /** 1 to 4 */
  seats: number;
  sample?: boolean;
  /** A caregiver comes too, on a free seat. */
  care?: boolean;
}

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

export const seatStore = storedJson<SailSeat[]>('qz26-seats', []);

/** The cart of sail seats; the one cart does not know them. */
export const K26 = {
  seats: seatStore.get().filter(({ token, day }) => token && day >= townDay()),
  /** A payment is asked for, or waits for somebody to answer it on their phone. */
  busy: '' as '' | 'asked' | 'on the phone',
};
