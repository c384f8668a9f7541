import type { BusinessClip, FeedEntry, MediaSlide } from '../places/types';

/** What somebody says about a thing. */
export interface Review {
  id: number;
  name: string;
  avatar?: string | null;
  /** Town time, YYYY-MM-DD HH:MM:SS. */
  created_at: string;
  body: string;
  mine: boolean;
  /** 1 to 5; none for words alone. */
  stars?: number | null;
  /** They had booked it. */
  booked?: boolean;
  /** The media path of their own photo. */
  photo?: string;
  /** What the business answered. */
  reply?: string;
  /** The viewer can answer it for that business. */
  to_answer?: true;
}

/** The answer of GET said. */
export interface Said {
  stars?: number | null;
  /** How many gave stars. */
  rated: number;
  reviews: Review[];
  /** It is of the viewer's own business: they answer, and write none. */
  own?: true;
}

/** The answer of POST news: what came since the person last looked. */
export interface NewsCounts {
  items: { ids: number[]; refs: string[]; n: number; cats: Record<string, number> };
  biz: { slugs: string[]; n: number };
  week: { ids: number[]; refs: string[] };
  events: number;
  shop: number;
  service: number;
  posts: number;
  fish: number;
}

/** What the person wants to see in the reels. */
export interface ReelFilter {
  /** Prices in shillings; 0 is open. */
  min: number;
  max: number;
  /** Well rated. */
  top: boolean;
  /** Can be booked here. */
  book: boolean;
  /** An area and a category, both empty for all: they narrow what is opened from a card. */
  area: string;
  cat: string;
  /** The business whose reels alone are wanted. */
  shop: string;
}

/** An entry of the feed as the reels play it. */
export interface ReelEntry extends FeedEntry {
  /** Reel category, kind and area: together they are its group. */
  c: string;
  sb: string;
  ar: string;
  /** Can be booked here. */
  bk: boolean;
  /** Its place in the whole list. */
  k: number;
  /** The films of a business that its owner shows. */
  vids?: BusinessClip[];
  /** Worked out when its page is first drawn. */
  slides?: MediaSlide[];
}

/** Neighbours in the reels: one category, kind and area. */
export interface ReelGroup extends Pick<ReelEntry, 'c' | 'sb' | 'ar'> {
  /** Its reels in the order in which they play. */
  l: ReelEntry[];
  /** The place of its first reel in the whole list. */
  k0: number;
}
