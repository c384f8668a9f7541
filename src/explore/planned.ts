import type { FeedEntry } from '../places/types';

/** What the explore sheet leads to and later features bring. */
export interface Planned {
  openPrayer(): void;
  // Where everything of a category is found.
  v43All(category: string, group: string): void;
  k30History(): void;
  shopZandrel(shelf?: string): void;
  v329Jobs(): void;
  k27Jamii(): void;
  v37Follow(): void;
  // Boats and captains.
  v327Boat(id: number): void;
  v327Person(id: number): void;
  // Looking through things.
  v30Reels(list: readonly FeedEntry[], index: number): void;
  v30Discover(tag?: string): void;
  /** Counts of likes, for the buttons that show them. */
  v31Soc(keys: readonly string[]): void;
}
