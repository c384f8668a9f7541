import type { CategoryKey } from '../categories/categories';
import type { FeedEntry } from '../types';

/** What a search text asks for. */
export interface SearchQuery {
  /** Its words, each with its meanings: itself, what it is in English, what it was probably meant to be. */
  words: string[][];
  /** The highest price, whole shillings; 0 for any. */
  max: number;
  /** An area as lists name it; empty for any. */
  area: string;
  /** People, and the day as YYYY-MM-DD; absent when the text names none. */
  people?: number;
  day?: string;
  cheap: boolean;
  /** What was typed, and the word that is searched in its place. */
  fixed: [typed: string, meant: string][];
}

/** A place on the map that a text can mean: a lane, a house, a jetty, a pharmacy. */
export interface FoundPlace {
  n: string;
  s: string;
  e: string;
  x: number;
  y: number;
  /** The public place, or the place of the printed map. */
  plc?: string;
  sm?: string;
}

/** What a text finds, the best first in each list. */
export interface SearchHits {
  query: SearchQuery;
  /** Categories whose name or sub-groups match. */
  cats: string[];
  /** Entries by what somebody is after, the group with the best hit first. */
  groups: { key: CategoryKey | 'mkt' | 'prop' | 'bsale' | 'farm' | 'food'; entries: FeedEntry[] }[];
  businesses: FeedEntry[];
  events: { id: number; name: string; line: string }[];
  places: FoundPlace[];
}
