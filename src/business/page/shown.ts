import type { BizPapers, BizProfile, ProfileHealth } from './types';

/** The business that the page shows, and what has been read of it. */
export const SHOWN = {
  slug: '',
  /** The group of listings in the grid: empty for all, "reels" for those with films. */
  group: '',
  shop: undefined as BizProfile | undefined,
  health: undefined as ProfileHealth | undefined,
  papers: undefined as BizPapers | undefined,
};
