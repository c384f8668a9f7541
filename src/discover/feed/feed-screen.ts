/*
 * Leaves the hidden entries out of the current feed and splits the rest by category for Discover.
 * Its functions share one cached result, which lasts until the feed array or the number of hidden
 * entries changes.
 */
import { isHidden, V31 } from '../../places/card/social';
import { v39Is } from '../../places/categories/belongs';
import { feedNow } from '../../places/feed/feed';
import type { FeedEntry } from '../../places/types';
import { V40 } from '../state';

/** What the Discover screen leaves of the feed. */

interface Visible {
  of: FeedEntry[];
  hidden: number;
  entries: FeedEntry[];
  categories: Map<string, FeedEntry[]>;
}

/** Worked out once, until the feed is another or more is hidden. */
let last: Visible | undefined;

function visible(): Visible {
  const of = feedNow();
  const hidden = V31.hide.size;
  // The feed is compared by identity, so a new array also starts with no categories.
  if (last?.of !== of || last.hidden !== hidden)
    last = { of, hidden, entries: of.filter(entry => !isHidden(entry)), categories: new Map() };
  return last;
}

export const visibleFeed = (): FeedEntry[] => visible().entries;

export function ofCategory(key: string): FeedEntry[] {
  const { entries, categories } = visible();
  const list = categories.get(key) ?? entries.filter(entry => v39Is(entry, key));
  categories.set(key, list);
  // Callers share this cached array: sort a copy.
  return list;
}

export function ofTab(entries: FeedEntry[]): FeedEntry[] {
  if (V40.dtab === 'all') return entries;
  // Matches by object identity, so copied entries would drop out.
  const here = new Set(ofCategory(V40.dtab));
  return entries.filter(entry => here.has(entry));
}
