import type { FeedEntry } from '../../places/types';
import { pageTaste } from '../for-you/taste';
import { v341Area } from './entry-facts';

/** Which entries of a category come first. Their score is given when the feed is made (`src/places/feed/`). */

/** For everybody: what has a picture, then by its score. */
export const bestFirst = (a: FeedEntry, b: FeedEntry): number =>
  Number(b.imgs.length > 0) - Number(a.imgs.length > 0) || b.s - a.s;

/** For this person: the entries with those first that are like what was opened before. */
export function v341Rank(entries: readonly FeedEntry[], category: string): FeedEntry[] {
  const { kind, area } = pageTaste();
  const liked = (weight = 0): number => Math.min(4, weight);
  const score = (entry: FeedEntry, at: number): number =>
    (entries.length - at) *
    (1 + 0.2 * liked(kind[`${category}/${entry.sk}`]) + 0.12 * liked(area[v341Area(entry)]));
  return entries
    .map((entry, at) => ({ entry, score: score(entry, at) }))
    .sort((a, b) => b.score - a.score)
    .map(({ entry }) => entry);
}
