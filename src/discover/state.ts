import type { NewsCounts, ReelEntry, ReelFilter, ReelGroup } from './types';

/** The reels and what is new. */
export const V36 = {
  groups: [] as ReelGroup[],
  /** All reels in the order in which they play. */
  flat: [] as ReelEntry[],
  /** The place of the reel in view; -1 while the viewer is closed. */
  cur: -1,
  f: { min: 0, max: 0, top: false, book: false, area: '', cat: '', shop: '' } as ReelFilter,
  /** From where the reels were opened, where that gives them choices of their own. */
  from: '' as '' | 'card' | 'discover' | 'following' | 'business',
  news: null as NewsCounts | null,
  /** Marks of new things: "i" and a server id, "r" and an app id, "b" and a business. */
  newSet: new Set<string>(),
  weekSet: new Set<string>(),
};

/** The chosen category of the Discover screen. */
export const V40 = { dtab: 'all' };
