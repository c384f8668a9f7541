import type { EventNeed } from '../types';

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
  /** The same sentence, when it says that somebody cannot eat all. */
  eats?: string;
  /** The yearly event that the visit is made for. */
  event?: number;
}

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
