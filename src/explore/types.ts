import type { CategoryKey } from '../places/categories/category-tabs';
import type { FeedEntry } from '../places/types';

/** Weights of what was opened, by category and sub-group ("boats/taxi"), by area, and by category. */
export interface TasteProfile {
  kind: Record<string, number>;
  area: Record<string, number>;
  cat: Record<string, number>;
  seen: Set<string>;
}

/** One thing that a guest opened or put into the cart, without a name and without saying which one. */
export interface LearnEvent {
  /** Category, its sub-group and the area; the last two may be empty. */
  k: string;
  s: string;
  a: string;
  ev: 'open' | 'cart';
}

/** What people open most: by sub-group at this hour, and by area at any. */
export interface PopularKinds {
  now?: [category: string, group: string, count: number][];
  area?: [area: string, category: string, group: string, count: number][];
}

export type GroupKind = 'women' | 'youth' | 'coop';

/** A women's group, a youth group or a co-operative that sells through the app. */
export interface ProducerGroup {
  /** Of its business. */
  slug: string;
  name: string;
  group: GroupKind;
  /** The mark on its listings. */
  label: string;
  area?: string;
  members?: number;
  /** One line for guests. */
  note?: string;
  /** Server ids of its listings. */
  items: number[];
  mark?: string;
}

/** A trip or a stay of one day that others have booked and that can still be joined. */
export interface JoinableDeparture {
  /** Server id of its listing. */
  id: number;
  title: string;
  /** YYYY-MM-DD */
  date: string;
  /** Seats that are taken, and how many there are. */
  taken: number;
  seats?: number;
  /** So many more people, and it goes ahead; 0 or absent when it does already. */
  need?: number;
  /** Whole shillings. */
  price?: number;
  area: string;
}

/** A listing that is booked a lot. */
export interface PopularListing {
  /** The server's id. */
  id: number;
  /** Bookings of the last 30 days. */
  n: number;
  cat: string;
}

/** One of the few things that are worth seeing first. */
export interface TopPick {
  e: FeedEntry;
  /** The category under which it is shown. */
  k: CategoryKey;
  /** Its business pays for the place. */
  ad?: boolean;
  /** The advert that is counted. */
  adId?: number;
  /** The team chose it. */
  pick?: boolean;
}

/** A listing whose business pays to have it shown first; both by their server ids. */
export interface LiveAdvert {
  ad: number;
  item_id: number;
}

/** Listings that the team put together under a title. */
export interface Collection {
  id: number;
  title: string;
  /** One line about it; may be empty. */
  note: string;
  live: 0 | 1;
  items: CollectionItem[];
  mark?: string;
}

export interface CollectionItem {
  /** Server id of the listing. */
  id: number;
  title: string;
  /** A server path; may be empty. */
  photo: string;
  area: string;
  /** Whole shillings. */
  price?: number;
}
