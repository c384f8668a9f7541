import type { CatalogueItem } from '../places/types';
import type { PlanDay, PlanSlot } from './boat-weather';

/** Something that happens in the town, on one day or on several. */
export interface CalendarEvent {
  id: number;
  title: string;
  /** First day, YYYY-MM-DD. */
  starts: string;
  /** Last day, empty for a one-day event. */
  ends?: string;
  /** Absent: the whole day. */
  part?: 'morning' | 'afternoon' | 'night' | 'day';
  kind: 'culture' | 'faith' | 'sport' | 'wellbeing' | 'race' | 'holiday' | 'music' | 'market' | 'other';
  /** The dates are not confirmed yet. */
  approx?: boolean;
  time?: string;
  venue?: string;
  body?: string;
  img?: string;
  link?: string;
  /** An entry of the calendar itself, or one of the listed events. */
  src: 'cal' | 'event';
  /** It comes again every year on the same days. */
  annual?: boolean;
  /** What going there takes. */
  needs?: EventNeed[];
  /** Of what the team has written. */
  mark?: string;
}

/** Half a day: the code of its weather, and its wind. */
type HalfDay = [code: number, wind: number];

/** The answer of GET calendar. */
export interface CalendarMonth {
  events: CalendarEvent[];
  /** By day. */
  weather: Record<string, { am?: HalfDay; pm?: HalfDay }>;
}

// ---- a plan to book and to share, for one day or several ----

export type PartOfDay = 'morning' | 'afternoon' | 'evening';

/** What stands in one part of a day: a listing, or a line of text. */
export type TripSlot =
  | {
      /** The listing's app id. */
      id: string;
      /** For this party alone. */
      priv?: boolean;
      note?: string;
    }
  | {
      text: string;
      /** Nothing is wanted there, and something may come. */
      free?: true;
    };

export interface TripDay {
  /** YYYY-MM-DD */
  date: string;
  slots: Partial<Record<PartOfDay, TripSlot | null>>;
  /** What the town celebrates that day. */
  ev: string[];
}

export type StepKey = 'who' | 'when' | 'travel' | 'stay' | 'days' | 'extras' | 'review';

export interface TripPlan {
  v: 1;
  who: 'solo' | 'couple' | 'friends' | 'family' | 'group' | 'birthday' | 'honeymoon';
  adults: number;
  kids: number;
  kidAges: string;
  pace: 'slow' | 'balanced' | 'full';
  budget: 'simple' | 'comfortable' | 'luxury';
  /** In the order in which they were chosen. */
  interests: string[];
  /**
   * Needs that were ticked, and what was typed beside them, for the people who look after the guests only: a plan that
   * came by a friend's link has none.
   */
  needs?: Record<string, boolean | string>;
  /** Already in town; has a place to stay; comes for one day. */
  skip: { here?: boolean; stay?: boolean; oneday?: boolean };
  /** The first and the last day; empty while not chosen. */
  from: string;
  to: string;
  travel: { from?: string; mode?: string; boat?: boolean; flight?: string };
  /** A listing, a place of their own, or whatever the team chooses. */
  stay: { id?: string; own?: 1; agent?: 1 };
  days: TripDay[];
  extras: string[];
  /** Wishes in the guest's own words, for the same people. */
  more?: string;
  step: StepKey;
  title: string;
  /** The ready-made day that it was made from, and what it was filled with. */
  preset?: string;
  filled?: string;
  /** It came by the link of somebody else. */
  lent?: boolean;
  /** What the town celebrates, where the days were chosen for it. */
  events?: string[];
  whoDone?: boolean;
  extrasDone?: boolean;
  /** Listings that lay in the cart and get the first places that suit them. */
  wished?: string[];
  /** Its lines in the cart, so that it is there only once. */
  inCart?: string[];
  /** Those of the plans whose place it took. */
  cartBefore?: string[];
  /** Its name on the server, once it is stored there. */
  token?: string;
  status?: 'saved';
}

// ---- the whole visit ----

/** One line of a day of the visit. */
export interface TripItem {
  /** Unique within its day. */
  key: string;
  /** The key of the line that it serves; without that one it goes too. */
  for?: string;
  t: string;
  /** HH:MM, or empty. */
  at: string;
  kind: 'arrive' | 'logistics' | 'event' | 'sail' | 'food' | 'offer';
  needs?: string[];
}

/** When somebody is in town, with whom, where they stay, how they come and leave. */
export interface GuestTrip {
  by: 'fly' | 'road';
  arrive: string;
  leave: string;
  area: string;
  adults: number;
  kids: number;
  older: boolean;
  wheel: boolean;
  /** Whole shillings for the whole visit, 0 for none. */
  budget: number;
  airline: string;
  flight: string;
  /** When the flight lands, and when the one out leaves: HH:MM, or empty. */
  land: string;
  fly: string;
  /** The boat between airport and stay: not chosen, one way, or both. */
  boat: '' | 'one' | 'return';
  /** By day. */
  days: Record<string, TripItem[]>;
  saved: number;
  /** The step last shown, 0 to 4. */
  step: number;
  /** Interests that were read from the guest's sentence. */
  likes?: string[];
  /** The yearly event that the visit is made for. */
  event?: number;
}

// ---- wishes for single days ----

export interface DayPick {
  /** "ev:<event>@<day>", "sail:<token>" or "it:<listing>@<day>". */
  k: string;
  /** An event, a shared sail or a listing ("ev", "sail", "it"), else what the map calls such a place. */
  kind: string;
  ref: number | string;
  d: string;
  t: string;
  s: string;
  /** Whole shillings, for each seat on a sail; 0 for none. */
  p: number;
  unit: string;
  free: boolean;
}

// ---- days that are filled around tide and weather ----

/** A listing as the day planner weighs it. */
export interface PlanEntry {
  /** The listing's app id. */
  key: string;
  it: CatalogueItem;
  /** Its search tab, and its group within that. */
  tab: string;
  sk: string;
  title: string;
  price: number;
  unit: string;
  img?: string;
  score: number;
}

export interface PlannedSlot extends PlanSlot {
  e: PlanEntry;
}

export interface PlannedDay extends Omit<PlanDay, 'slots'> {
  /** What the guest has picked for it. */
  picked: DayPick[];
  slots: PlannedSlot[];
}

export interface PlannedDays {
  /** Where to sleep. */
  stay?: PlanEntry;
  days: PlannedDay[];
}

// ---- one day within a budget ----

export interface DayStep {
  /** HH:MM; the check-in's star only sorts it behind others of its time. */
  t: string;
  /** The listing's app id; none for work. */
  id?: string;
  what: 'stay' | 'work' | 'breakfast' | 'activity' | 'dinner';
  /** How often it was swapped. */
  swaps: number;
}

export interface DayPlan {
  /** The day that it is for, YYYY-MM-DD. */
  date: string;
  steps: DayStep[];
  stayId?: string;
}

// ---- what the town tells about a visit ----

/** Something that an event takes, and that a plan brings along. */
export type EventNeed = 'boat' | 'guide' | 'photo' | 'transfer' | 'ticket';

/** The answer of GET events-during. */
export interface DuringStay {
  events: {
    id: number;
    title: string;
    starts: string;
    time?: string;
    venue?: string;
    needs?: EventNeed[];
  }[];
  seasons: { title: string; body: string }[];
}

/** One day of the answer of GET weather: degrees, km/h, a word for the sea, and the chance of rain in percent. */
export interface StayWeather {
  day: string;
  temp: number;
  wind: number;
  sea: string;
  rain: number;
}

/** The answer of POST yavo/plan: what a sentence says of a visit. What it does not say is not there. */
export interface SentenceRead {
  people?: number;
  kids?: number;
  older?: boolean;
  wheelchair?: boolean;
  budget?: number;
  area?: string;
  by?: GuestTrip['by'];
  arrive?: string;
  leave?: string;
  nights?: number;
  interests?: string[];
}

/** The answer of GET sails-next; without a token nothing sails that day. */
export interface NextSail {
  token?: string;
  /** How many boats sail, and which of them this is. */
  boats?: number;
  boat?: number;
  taken?: number;
  cap?: number;
  /** So many seats let it leave. */
  min?: number;
}

// ---- far voyages that people plan together ----

export interface InterestGroup {
  /** YYYY-MM */
  month: string;
  people: number;
  /** They share a boat; anybody else has an own one. */
  mode: 'share' | 'own';
  prefs: string[];
}

/** The answer of GET interests: the groups of a voyage, and the wishes that one may have for it, by their keys. */
export interface Interests {
  groups: InterestGroup[];
  prefs: Record<string, string>;
}

/** The answer of GET sails/<token>/ready. */
export interface ReadyList {
  sail: { title: string; at: string; jetty: string; captain?: string };
  items: { k: string; t: string; why?: string; done: boolean }[];
}

/** What is on in the town, day by day: the answer of GET days. */
export interface DaysOverview {
  /** How much there is on a day; one without anything is left out. */
  days: Record<string, { ev: number; sail: number }>;
  events: DayEvent[];
  /** Shared sails that still have a seat. */
  sails: DaySail[];
}

export interface DayEvent {
  id: number;
  title: string;
  starts: string;
  /** The last day, where it lasts longer than one. */
  ends?: string;
  time?: string;
  venue?: string;
  /** Whole shillings, 0 for none. */
  price: number;
  /** Tickets come from the organiser. */
  book?: boolean;
}

export interface DaySail {
  token: string;
  day: string;
  title: string;
  at: string;
  jetty: string;
  /** Whole shillings for each seat. */
  price: number;
}

/** An event that somebody saved. */
export interface SavedEvent {
  id: number;
  title: string;
  /** The first and the last day; empty when they are not known. */
  starts: string;
  ends: string;
  venue: string;
}
