import type { WayToGet } from '../../../src/places/catalogue/ways-to-get';

/** What is known of a thing that is sold over the counter or sent home. */
export interface Goods {
  /** It can be sent to an address in Kenya or abroad. */
  ships?: boolean;
  /** How buyers get it, when its shop has said so. */
  ways?: WayToGet[];
  /** Of a piece made to the buyer's own wishes so much is paid first, per cent. */
  deposit_pct?: number;
  /** Packed. */
  weight_g?: number;
  /** Its shop says so: until the team has checked it, it stays in the country. */
  old?: boolean;
  /** The team has looked at it: it is as old as it is said to be, and may leave. */
  antique?: boolean;
  heritage_note?: string;
  /** It may not. */
  stays?: boolean;
}
