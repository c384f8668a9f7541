import type { BoatClass } from '../town/boats/fares';
import type { Jetty } from '../town/boats/jetty-list';

/** Where a boat is, and how many sit in it. */
export interface LivePlace {
  lat: number;
  lng: number;
  passengers: number;
}

/** A boat on the map. */
export interface LiveBoat {
  /** As it is painted on the boat. */
  number: string;
  class: BoatClass;
  capacity: number;
  live: LivePlace | null;
}

/** Answer to GET boats/mine. */
export interface MyBoats {
  boats: TaxiBoat[];
  is_owner: boolean;
  /** Shillings that the operator owes the owner. */
  balance: number;
}

/** The last 30 days of a boat. */
export interface BoatRecords {
  boat: Pick<TaxiBoat, 'name' | 'number'>;
  days: { day: string; trips: number; passengers: number; takings: number }[];
  trips: {
    /** YYYY-MM-DD HH:MM */
    created_at: string;
    from_name: string;
    to_name: string;
    seats: number;
    price: number;
    status: string;
  }[];
}

/** Who sails a boat taxi, as guests choose them. */
export interface Captain {
  /** Sent with the request for a ride. */
  id: number;
  name: string;
  photo?: string;
  /** Shows what a profile looks like; nobody can choose it. */
  sample?: boolean;
  boat: string;
  number: string;
  seats: number;
  /** At sea. */
  years?: number | null;
  languages: string;
  rating?: number | null;
  reviews: number;
  licence_seen: boolean;
  lifejackets: number;
  online: boolean;
  bio: string;
  /** Keys of what the captain chose. */
  tags: string[];
}

export interface CaptainList {
  captains: Captain[];
  /** Every tag that captains may choose, by key. */
  tags: Record<string, string>;
}

/** A boat of the boat taxi, as its owner and its captain see it. */
export interface TaxiBoat extends LiveBoat {
  id: number;
  name: string;
  hp: number | null;
  lifejackets: number;
  /** A jetty's id. */
  home_jetty: string;
  /** Who sails it, when the owner does not. */
  captain_phone: string;
  status: 'pending' | 'live' | 'resting';
  /** What people send to pay this boat. */
  code: string;
  today: { trips: number; passengers: number; takings: number };
}

/** Where a ride stands; only the server sets it, and it never goes back. */
export type RideStatus =
  'requested' | 'accepted' | 'arriving' | 'onboard' | 'completed' | 'cancelled' | 'expired';

/** The whole boat, or seats in it. */
export type RideKind = 'private' | 'shared';
export type PayBy = 'pass' | 'mpesa' | 'cash';

export interface RideRequest {
  /** Jetty ids. */
  from: string;
  to: string;
  class: BoatClass;
  kind: RideKind;
  seats: number;
  pay: PayBy;
  /** A parent who may follow the boat of a child. */
  guardian_phone: string;
  note: string;
}

/** The boat that has taken a ride. */
export interface RideBoat {
  name: string;
  number: string;
  hp: number | null;
  capacity: number;
  lifejackets: number;
  captain: string;
  rating: number | null;
  live: LivePlace | null;
}

export interface BoatRide {
  code: string;
  status: RideStatus;
  from: Jetty;
  to: Jetty;
  kind: RideKind;
  class: BoatClass;
  seats: number;
  /** Shillings. */
  price: number;
  pay: PayBy;
  paid: boolean;
  /** A request for the money is out on a phone, or has failed. */
  payment?: { status: 'waiting' | 'failed'; message: string };
  boat: RideBoat | null;
  /** International digits. */
  captain_phone?: string;
  /** Minutes until the boat is at the first jetty. */
  eta_min?: number;
  /** Where others follow the ride. */
  share_url?: string;
  /** The rider's stars. */
  rating?: number;
}

/** Somebody else who goes the same way. */
export interface ShareOffer {
  found: boolean;
  /** A clock time. */
  at?: string;
  note?: string;
  status?: 'asked' | 'agreed' | null;
  /** The other ride. */
  other?: string;
}

export type PassKind = 'day' | 'month';

/** Prepaid money for boats. */
export interface BoatPass {
  active: boolean;
  /** Shillings. */
  balance: number;
  kind: PassKind;
  /** YYYY-MM-DD HH:MM in town time. */
  expires_at: string;
}
