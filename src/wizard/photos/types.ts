import type { ListingDraft } from '../types';

/** What became of a listing whose photos were read. */
export interface ReadPhotos {
  item: ListingDraft;
  /** Something that was empty is filled; some servers only send the listing with it. */
  filled?: boolean;
  /** Why not. */
  refused?: string;
  /** What is still to be added. */
  questions: string[];
  /** What similar things cost. */
  price_low?: number;
  price_high?: number;
}
