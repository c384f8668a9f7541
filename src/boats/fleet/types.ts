import type { SentPaper } from '../../server/papers/types';
import type { Rating } from '../types';
import type { Missing } from './missing';

/** Boats as their business keeps them. */

/** Where the papers of a boat or a person stand; empty as long as one is missing. */
export type PapersState = SentPaper['status'] | '';

export interface FleetPaper extends SentPaper {
  kind: string;
}

/** Somebody who works on boats. */
export interface FleetPerson {
  id: number;
  name: string;
  photo?: string;
  /** Has a licence that the team has seen. */
  licensed: boolean;
  papers: PapersState;
  papers_note: string;
  rating?: Rating;
  docs: FleetPaper[];
  licence_no: string;
  /** YYYY-MM-DD */
  licence_expires: string;
  /** The end of the ID's number; more of it is not kept. */
  id_last4: string;
  id_type?: string;
  /** Another business registered them, and keeps their papers. */
  elsewhere?: boolean;
}

/** The same on a boat. */
export interface CrewPerson extends FleetPerson {
  role: string;
  role_label: string;
  /** The main captain. */
  main: boolean;
}

export interface OwnActivity {
  /** Of the listing. */
  id: number;
  name: string;
  price: number;
  unit: string;
  minutes?: number | null;
  shared: boolean;
  min_charge: number;
  status: string;
}

/** A boat as its owner sees it; guests get the `FleetBoat`. */
export interface OwnBoat {
  id: number;
  kind: string;
  kind_label: string;
  name: string;
  /** As it is painted on the boat. */
  number: string;
  length_m: number | null;
  /** 0 for one that only sails. */
  hp: number;
  capacity: number;
  lifejackets: number;
  /** What guests read until the team has looked at these numbers. */
  checked?: { capacity: number; lifejackets: number };
  kids_jackets: number;
  home_jetty: string;
  comfort: string[];
  about: string;
  rules: Record<string, string>;
  /** It takes rides as well. */
  taxi_on: boolean;
  /** False while its owner has paused it. */
  active: boolean;
  /** Guests see it. */
  live: boolean;
  /** The team looks at it now. */
  sent: boolean;
  /** Photos and reels, the cover first. */
  photos: string[];
  papers: PapersState;
  papers_note: string;
  docs: FleetPaper[];
  crew: CrewPerson[];
  captain: { name: string; rating?: Rating } | null;
  activities: OwnActivity[];
  badges: string[];
  mark?: string;
}

interface Named {
  k: string;
  label: string;
}

/** A thing that many boats do, with what is usual for it. */
export interface ReadyActivity extends Named {
  minutes: number;
  /** When it leaves, as it is typed. */
  start: string;
  includes: string;
  food: boolean;
  price: number;
  /** The fewest people. */
  min: number;
}

/** The boats and people of a business: every change answers with them, so that one answer is enough on a bad line. */
export interface FleetNow {
  boats: OwnBoat[];
  people: FleetPerson[];
}

/** The answer of GET fleet. */
export interface FleetData extends FleetNow {
  business: { name: string };
  kinds: Named[];
  jetties: { id: string; name: string }[];
  comfort: Named[];
  roles: Named[];
  activities: ReadyActivity[];
}

/** The answer to what was made new: its number, with all others. */
export interface FleetMade extends FleetNow {
  id: number;
}

/** Somebody whom a business can take on board, in the answer of GET fleet/people/search. */
export interface FoundPerson {
  id: number;
  name: string;
  /** The last digits of the phone number. */
  phone_end: string;
  boats: string[];
  licensed: boolean;
}

/** The answer to a boat that is sent for checking. */
export interface BoatSent extends FleetNow {
  ok: boolean;
  /** A town's server may say it in English. */
  missing: (Missing | string)[];
}

/** The answer to a new activity. */
export interface ActivitySaved extends FleetNow {
  status: 'live' | 'pending' | 'draft';
  missing: string[];
}
