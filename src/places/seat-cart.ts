import type { Sail } from '../boats/sails/types';
import { kept } from '../server/account/kept';
import { townDay } from '../shell/calendar/dates';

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
  /** So many they have paid on this sail before. */
  had?: number;
}

export const seatStore = kept<SailSeat[]>(
  'qz26-seats',
  [],
  (own, before) => [...own.filter(({ token }) => !before.some(one => one.token === token)), ...before],
  [{ token: '', title: '', day: '', at: '', jetty: '', price: 0, boat: 0, seats: 1 }],
);

export const keptSeats = (): SailSeat[] =>
  seatStore.get().filter(({ token, day }) => token && day >= townDay());

/** The cart of sail seats; the one cart does not know them. */
export const K26 = {
  seats: keptSeats(),
  /** Their points that were ticked to pay a part. */
  points: 0,
  /** A payment is asked for, or waits for somebody to answer it on their phone. */
  busy: '' as '' | 'asked' | 'on the phone',
};
