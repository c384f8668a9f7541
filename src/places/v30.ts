import { storedJson } from '../shell/stored';

/** A saved thing: a listing, a business or an area of the map. */
export interface SavedMark {
  t: 'item' | 'vendor' | 'place';
  id: string;
  /** When it was saved; absent on marks that came from the server. */
  at?: number;
}

export const savedMarks = storedJson<SavedMark[]>('qz30-saved', []);

/** What browsing, the cart and the planners share. Each owner adds its fields. */
export const V30 = {
  saved: savedMarks.get(),
  /** The chosen tag and text of the feed. */
  tag: 'all',
  q: '',
  /** Tags that the team gave to listings, by server id. */
  tags: {} as Record<string, string[]>,
};
