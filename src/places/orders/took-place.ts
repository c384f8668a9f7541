/**
 * Did it take place? One side says so, and it costs the other one money: that one reads it at once and can say otherwise. App
 * and town take the words from here; what becomes of them stands in local-server/concerned/took-place.
 */

export type Side = 'guest' | 'seller';

export type Says =
  /** The guest was not there. */
  | 'absent'
  /** The guest has had it: it took place, has arrived, or was handed over. */
  | 'had'
  /** The guest has not had it. */
  | 'not had';

/** What the two sides say of a booking, as one of them reads it. */
export interface TookPlace {
  /** What was said last; by nobody where neither side has said a word in time. */
  says?: Says;
  by?: Side | 'nobody';
  /** Until when the other side can say otherwise, ms. Absent once it has: then the town's team decides. */
  until?: number;
  /** It is paid from hand to hand: no money waits for it. */
  free?: true;
  /** What the reader can say now. */
  may?: Says[];
}

/** A booking as one side reads it where words about it stand, or can be said. */
export interface Told {
  code: string;
  took?: TookPlace;
}

const MINUTE = 60_000;
/** Who comes half an hour after the time is late, and so is what is brought then. */
export const LATE = 30 * MINUTE;
/** Whoever loses by a word has a day to say otherwise. */
export const TO_ANSWER = 24 * 60 * MINUTE;
