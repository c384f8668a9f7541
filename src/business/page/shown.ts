import type { BizPapers, BizProfile, ProfileHealth } from './types';

/** What has been read of a business, and how its page was left. */
export interface Shown {
  slug: string;
  /** The group of listings in the grid: empty for all, "reels" for those with films. */
  group: string;
  shop?: BizProfile;
  health?: ProfileHealth;
  papers?: BizPapers;
  /** Why there is nothing to show: it is gone, or cannot be read. */
  why?: string;
}

/** The business that the page shows. */
export const SHOWN: Shown = { slug: '', group: '' };
