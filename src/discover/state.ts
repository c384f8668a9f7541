import type { NewsCounts, ReelEntry, ReelGroup } from './types';

/** The reels and what is new. */
export const V36 = {
  groups: [] as ReelGroup[],
  /** All reels in the order in which they play. */
  flat: [] as ReelEntry[],
  /** The place of the reel in view; -1 while the viewer is closed. */
  cur: -1,
  /** What the person wants to see: prices in shillings, 0 is open; well rated; bookable. */
  f: { min: 0, max: 0, top: false, book: false },
  news: null as NewsCounts | null,
  /** Marks of new things: "i" and a server id, "r" and an app id, "b" and a business. */
  newSet: new Set<string>(),
  weekSet: new Set<string>(),
};

/** The chosen category of the Discover screen. */
export const V40 = { dtab: 'all' };
