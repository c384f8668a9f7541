import { isHidden } from '../card/social';
import { feedNow } from '../feed/feed';
import type { FeedEntry } from '../types';
import { v39Is } from './belongs';
import { offersSail } from './sea-trips';

/** Listings whose title says that they offer a kind: boats first, then things to do. A box of food only goes along. */
export function k23Boats4(kind: string): FeedEntry[] {
  const fits = feedNow().filter(
    entry => offersSail(entry.title, kind) && entry.cat !== 'food' && !isHidden(entry),
  );
  return [...new Set(['boats', 'exp'].flatMap(category => fits.filter(entry => v39Is(entry, category))))];
}
