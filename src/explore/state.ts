import type { CategoryKey } from '../places/categories/category-tabs';
import type { FeedEntry } from '../places/types';
import type { TopPick } from './types';

/** The sections of the explore sheet. */
export const V45 = {
  /** The chosen group of each category; absent for none. */
  sub: {} as Partial<Record<string, string>>,
  /** Lists that a tap on a film plays, by name: a section's row under its category. */
  rows: {} as Record<string, FeedEntry[]>,
  /** The row "Top picks in Zandrel". */
  top: [] as TopPick[],
  /** The category that the bar shows. */
  on: '' as CategoryKey | '',
};
