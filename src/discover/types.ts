import type { Clip, FeedEntry, MediaSlide } from '../places/types';

/** What somebody wrote under a thing. */
export interface Comment {
  id: number;
  name: string;
  avatar?: string | null;
  /** Town time, YYYY-MM-DD HH:MM:SS. */
  created_at: string;
  body: string;
  mine: boolean;
}

export interface Review extends Comment {
  /** 1 to 5; none for words alone. */
  stars?: number | null;
  /** They had booked it. */
  booked?: boolean;
}

/** The answer of GET said. */
export interface Said {
  stars?: number | null;
  /** How many gave stars. */
  rated: number;
  reviews: Review[];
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

/** A film that a business shows; its owner may hide it. */
export interface BusinessFilm extends Clip {
  caption?: string;
  hidden?: boolean;
}

/** An entry of the feed as the reels play it. */
export interface ReelEntry extends FeedEntry {
  /** Reel category, kind and area: together they are its group. */
  c: string;
  sb: string;
  area: string;
  /** Can be booked here. */
  bk: boolean;
  /** Its place in the whole list. */
  k: number;
  films?: BusinessFilm[];
  /** Worked out when its page is first drawn. */
  slides?: MediaSlide[];
}

export interface ReelGroup {
  c: string;
  sb: string;
  area: string;
  entries: ReelEntry[];
  /** The place of its first entry in the whole list. */
  first: number;
}
