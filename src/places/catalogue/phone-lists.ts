import { kept, newFirst } from '../../server/account/kept';
import { now } from '../../shell/clock';
import type { CatalogueItem } from '../types';

/** What the phone remembers of looking around, for the search and the booking screens. */

/** A listing whose booking was looked into: server id, title, picture, price, unit, and when. */
interface Viewed {
  id: number;
  t: string;
  i: string;
  p: number;
  u: string;
  at: number;
}

const VIEWED = 20;
const viewed = kept<Viewed[]>(
  'qz-viewed',
  [],
  newFirst(({ id }) => id, VIEWED),
  [{ id: 0, t: '', i: '', p: 0, u: '', at: 0 }],
);

/** The listings that were looked into, the newest first. */
export const recent = (): Viewed[] => viewed.get();

export function seen({ srvId, name, img = '', price, unit = '' }: CatalogueItem): void {
  if (!srvId) return;
  const others = recent().filter(({ id }) => id !== srvId);
  viewed.set([{ id: srvId, t: name, i: img, p: price || 0, u: unit, at: now() }, ...others].slice(0, VIEWED));
}

const BUSINESSES = 14;
const businesses = kept<{ t: string; id: string; at: number }[]>(
  'qz35-seen',
  [],
  newFirst(({ id }) => id, BUSINESSES),
  [{ t: '', id: '' }],
);

/** The slugs of the businesses whose pages were opened, the newest first. */
export const seenBusinesses = (): string[] =>
  businesses.get().flatMap(({ t, id }) => (t === 'biz' ? id : []));

export const clearSeen = (): void => businesses.remove();

/** Keeps what was opened; only businesses count. */
export function v35Seen(t: string, id: string): void {
  if (t !== 'biz' || !id) return;
  const others = businesses.get().filter(one => one.id !== id);
  businesses.set([{ t, id, at: now() }, ...others].slice(0, BUSINESSES));
}

interface LastSearch {
  at: number;
  tab?: string;
  q?: string;
  a?: string;
  b?: string;
  /** Whole months that were chosen, YYYY-MM. */
  months?: string[];
  n?: number;
}

const search = kept<LastSearch | null>('qz-last-search', null, (_, before) => before);

/** The last search; given one, keeps it. */
export function lastSearch(made?: Omit<LastSearch, 'at'>): LastSearch | null {
  if (made) search.set({ ...made, at: now() });
  return search.get();
}
