/** What the guides for visitors read from the town's server. */

export interface Essentials {
  sections: { title: string; lines: string[] }[];
  mark?: string;
}

export type StoryKind = 'door' | 'dhow' | 'house' | 'street' | 'family' | 'craft';

/** What people of the town tell of a door, a dhow, a house. */
export interface HeritageStory {
  id: number;
  title: string;
  kind: string;
  body: string;
  /** Who made it, or whose family it is. */
  maker?: string;
  photo?: string;
  /** The path of a recording. */
  audio?: string;
  lat?: number | null;
  lng?: number | null;
  /** The team has not read it yet; only its author and the team see it. */
  waits?: true;
}

export const STAGES = ['keel', 'frame', 'planking', 'finishing', 'launched'] as const;

/** A boat that is being built by hand. */
export interface DhowBuild {
  id: number;
  name: string;
  /** jahazi, mashua, dau. */
  kind: string;
  length_m?: number | null;
  builder?: string;
  photo?: string;
  stage: string;
  story?: string;
  for_sale?: boolean | 1;
  /** Whole shillings. */
  price?: number | null;
  /** The slug of its business. */
  shop?: string;
}

export interface DhowRace {
  id: number;
  title: string;
  /** YYYY-MM-DD HH:MM */
  starts_at: string;
  /** Their names. */
  boats: string[];
  /** Guests may still pick the winner. */
  open: boolean;
  /** The boat that the signed-in person picked. */
  pick?: string;
}

/** The answer of POST jobs/<id>/apply. */
export interface JobApplied {
  /** The chat with the business. */
  thread: number;
}

export interface JobPost {
  id: number;
  title: string;
  biz?: string;
  pay?: string;
  starts?: string;
  note?: string;
}

export interface SnorkelReport {
  days: {
    date: string;
    /** 0 to 5; none when nobody can tell. */
    score?: number | null;
    wind_kn?: number | null;
    waves_m?: number;
  }[];
  note?: string;
}

/** What a crew caught. */
export interface FishingLog {
  day: string;
  species: string;
  count: number;
  kg?: number | null;
  released?: boolean;
  captain: string;
  area?: string;
  photo?: string;
}
