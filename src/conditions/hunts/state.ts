import type { WalkTarget } from '../../town/walking/walk-search';
import type { TreasureHunt } from './types';

/** Treasure hunts. */
export const K21 = {
  /** Absent until they have been asked for. */
  hunts: null as TreasureHunt[] | null,
  /** When they were last read, ms. */
  at: 0,
  /** The step being played: the hunt, the step and the chosen answer; −1 for none. */
  cur: null as { id: number; k: number; pick: number } | null,
  /** The hunt being written, as a copy of its own. */
  ed: null as TreasureHunt | null,
  /** Places that the last search for a step found. */
  fc: [] as WalkTarget[],
};
