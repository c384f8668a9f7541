import { isHidden } from '../card/social';
import { feedNow } from '../feed/feed';
import type { FeedEntry } from '../types';
import { v39Is } from './belongs';

/** What the title of a listing says when it offers a kind of sea trip. */
const SAYS: Record<string, RegExp> = {
  sunset: /sunset|jioni/i,
  snorkel: /snorkel|reef|dolphin/i,
  fishing: /fish|uvuvi/i,
  lunch: /lunch|bbq|barbecue|picnic|feast on/i,
  day: /full.?day|day trip|island hop|beach day/i,
  voyage: /kiwayu|zanzibar|pate|siyu|voyage|expedition/i,
};

/** Listings whose title says that they offer a kind: boats first, then things to do. A box of food only goes along. */
export function k23Boats4(kind: string): FeedEntry[] {
  const fits = feedNow().filter(
    entry => SAYS[kind]?.test(entry.title) && entry.cat !== 'food' && !isHidden(entry),
  );
  return [...new Set(['boats', 'exp'].flatMap(category => fits.filter(entry => v39Is(entry, category))))];
}
