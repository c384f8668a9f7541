import type { Home } from '../../town/walking/staying';

/** What somebody has seen, tasted and solved in the town. The phone and the server keep it in the same form. */
export interface GuestProgress {
  /** Places of the passport, and when each was stamped, ms. */
  stamps: Record<string, number>;
  /** Dishes of the taste trail, and when each was ticked, ms. */
  taste: Record<string, number>;
  home: Home | null;
  /** Whole metres. */
  walked: number;
  /** Treasure hunts by their id, and how many steps of each are solved. */
  hunts: Record<string, number>;
}
