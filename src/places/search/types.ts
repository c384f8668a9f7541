import type { Action } from '../../shell/operations-table';
import type { Word } from '../../words';
import type { CategoryKey } from '../categories/category-tabs';
import type { FeedEntry } from '../types';
import type { Amount } from './sentence/amounts';
import type { Party } from './sentence/party';
import type { Sum } from './sentence/sums';
import type { When } from './sentence/when';

/** What a search text asks for: when, for how many and how dear, and the words for the thing itself. */
export interface SearchQuery extends When, Party, Amount, Sum {
  /** The whole text as it was typed, and in plain letters. */
  typed: string;
  text: string;
  /** The words that a thing has to answer. */
  words: string[];
  /** The same, parted where several things are named: "eggs and bread". */
  groups: string[][];
  /** Those of them that only say where it is, and with what: "by the sea". */
  around: string[];
  /** The words that only say when, for how many and how dear. */
  beside: string[];
  /** What was typed of a number or of company and belongs to nothing that was read: whoever books is asked how many. */
  unsure: string[];
  /** An area as lists name it; empty for any. */
  area: string;
  cheap: boolean;
  /** The jetty to which a boat is to lead, by its id. */
  bound?: string;
  /** The one where it is to fetch them. */
  fetched?: string;
  /** Times of the day, in English: what speaks of them comes first. */
  parts: string[];
}

/** Something that was found, as it is remembered when it is picked. */
export interface SearchRow {
  /** Its name, a line under it, its emoji. */
  n: string;
  s: string;
  e: string;
  /** Where it lies on the map. */
  x?: number;
  y?: number;
  /** The listing, the business, the public place, the place of the printed map or the heritage site that it is. */
  item?: string;
  shop?: string;
  plc?: string;
  sm?: string;
  her?: string;
  /** The house or lane that it is, by its number. */
  bld?: string;
}

/** A place of the map that is no listing: a lane, a house, a jetty, a pharmacy. */
export interface FoundPlace extends SearchRow {
  x: number;
  y: number;
  /** Its number on the printed map. */
  no?: number;
}

/** What somebody may be after; the categories, and food by itself. */
export type GroupKey = Exclude<CategoryKey, 'her'> | 'mkt' | 'prop' | 'bsale' | 'farm' | 'food';

/** The results of one kind, the best first. */
export type SearchSection =
  | { key: GroupKey | 'businesses'; entries: FeedEntry[] }
  | { key: 'people'; people: FoundPerson[] }
  | { key: 'events'; events: FoundEvent[] }
  | { key: 'places'; places: FoundPlace[] };

export interface FoundEvent {
  name: string;
  line: string;
  /** Its first and its last day. */
  days: readonly [first: string, last: string];
}

/** Somebody who can be hired. */
export interface FoundPerson {
  name: string;
  line: string;
  /** A media path. */
  photo: string | null;
  /** The service for which they are hired. */
  service: string;
}

/** A screen of the app: its name, and what opens it. */
export type Screen = readonly [name: Word, open: Action | readonly Action[]];

/** What a text finds. */
export interface SearchHits {
  query: SearchQuery;
  /** Categories whose name or sub-groups answer it. */
  cats: string[];
  /** Screens of the app that answer it. */
  screens: Screen[];
  /** The section with the best result first. */
  sections: SearchSection[];
  /** What was typed, and the word that was searched in its place. */
  fixed: [typed: string, meant: string][];
  /** So many results the filter holds back. */
  held: number;
  /** Nothing answers all words: these answer most of them. */
  near: boolean;
  /** What was asked for, and nothing here is that: "roses". */
  missing: string[];
  /** The category of what was asked for, as far as that is clear. */
  cat?: string;
  /** Nothing that answers can be had, in all, for the sum that was named. */
  dear: boolean;
  /** Somebody cannot eat something, and no kitchen has said that it is not in these. */
  asksKitchen?: string;
  /** The text is the name or the number of the first result. */
  named: boolean;
}
