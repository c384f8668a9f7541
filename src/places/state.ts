import type { CalendarMonth } from '../plan/calendar/types';
import { kept, newFirst } from '../server/account/kept';
import { fieldTime } from '../shell/calendar/dates';
import { cartStore } from './cart';
import { withFacts } from './orders/booking-note';
import type { FeedEntry } from './types';

/** A saved thing: a listing, a business or an area of the map. */
export interface SavedMark {
  t: 'item' | 'vendor' | 'place';
  id: string;
  /** When it was saved; absent on marks that came from the server. */
  at?: number;
}

export const savedMarks = kept<SavedMark[]>(
  'qz30-saved',
  [],
  newFirst(({ t, id }) => `${t}:${id}`),
  [{ t: 'item', id: '' }],
);

/** The cart as it was left. What was asked for an hour that is over comes with the next round. */
const keptCart = () =>
  cartStore.get().map(line => {
    const isOver = line.when !== undefined && line.when !== '' && line.when < fieldTime();
    return withFacts(isOver ? { ...line, when: undefined } : line);
  });

/** What browsing, the cart and the planners share. Each owner adds its fields. */
export const V30 = {
  saved: savedMarks.get(),
  /** The one cart, in the order in which its lines were added. */
  cart: keptCart(),
  /** The chosen tag and text of the feed. */
  tag: 'all',
  q: '',
  /** Tags that the team gave to listings, by server id. */
  tags: {} as Record<string, string[]>,
  /** The feed as it was last built; null when something has changed since, undefined while it is built a piece at a time. */
  feed: null as FeedEntry[] | null | undefined,
  /** The months of the town calendar that were read, by YYYY-MM. */
  cal: {} as Record<string, CalendarMonth>,
};

/** Somebody else is signed in: these are theirs. */
export function readOwnCart(): void {
  V30.saved = savedMarks.get();
  V30.cart = keptCart();
}
