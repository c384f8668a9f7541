import type { BizPapers, BizProfile, ProfileHealth } from './types';

/** What has been read of a business, and how its page was left. */
export interface Shown {
  slug: string;
  /** The group of listings in the grid: empty for all, "reels" for those with films. */
  group: string;
  shop?: BizProfile;
  health?: ProfileHealth;
  papers?: BizPapers;
}

/** The business that the page shows. */
export const SHOWN: Shown = { slug: '', group: '' };
