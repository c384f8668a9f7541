import type { SitePhoto } from '../../places/heritage/types';

/** A picture of the history, with what it shows. */
export interface HistoryPhoto extends SitePhoto {
  cap?: string;
}

/** A period of the town's history, or one of the stories in it. */
export interface HistoryEntry {
  slug: string;
  kind?: 'period';
  /** The time that it covers, in words. */
  label: string;
  title: string;
  /** One line. */
  short: string;
  /** Paragraphs with blank lines between them. */
  body: string;
  /** Keys of the glossary that occur in the body. */
  words: string[];
  /** The first one stands for the entry. */
  photos: HistoryPhoto[];
  /** The heritage site that it tells of. */
  site?: string;
  /** A pattern that finds what is still made in this tradition. */
  shop?: string;
  status: HistoryStatus;
  /** What the team has seen when it changes or approves the entry. */
  mark?: string;
  /** Whoever asks has changed it last: a colleague approves it. */
  own?: boolean;
  /** A source without an address is not on the web. */
  sources: [name: string, address: string][];
  /** The period that a story belongs to. */
  parent?: string;
  /** The stories of a period. */
  entries?: HistoryEntry[];
}

/** Whether the team has approved it. */
export type HistoryStatus = 'ok' | 'check';

/** The answer of GET history. */
export interface TownBook {
  periods: HistoryEntry[];
  /** Whoever asked may edit. */
  team?: boolean;
  /** How many entries wait for a check. */
  pending?: number;
}

/** What the team can write anew in an entry. */
export type HistoryTexts = Pick<HistoryEntry, 'label' | 'title' | 'short' | 'body'>;
