import type { MonthSum } from '../../places/orders/months';
import type { Promised } from '../../places/orders/promised';
import type { CheckedChange } from '../../server/types';
import type { SharedRun } from '../../town/boats/boat-runs';
import type { BoatRide, RideStatus } from '../taxi/types';
import type { LiveBoat } from '../types';

type FeedRide = Pick<BoatRide, 'code' | 'from' | 'to' | 'kind' | 'seats' | 'pay' | 'for_at'>;

/** Answer to GET boats/mine. */
export interface MyBoats {
  boats: TaxiBoat[];
  is_owner: boolean;
  /** Shillings that the operator owes the owner. */
  balance: number;
  /** What the person has promised for today: on these boats, and what their business has. */
  today?: Promised[];
  unsettled?: Unsettled[];
  /** Boats that are wanted later: also one that is not online can promise to come. */
  wanted?: (CaptainFeed['requests'][number] & { boat: number })[];
}

/** A ride of which nobody knows whether the boat came, or whose guest says that it did not. */
export type Unsettled = FeedRide & Pick<BoatRide, 'price' | 'took'>;

/** The answer when a phone has said where a boat is. */
export interface Reported {
  /** Somebody else sails it: it is shown where it lies, not where this phone is. */
  ashore?: boolean;
}

/** What a captain who is online sees. */
export interface CaptainFeed {
  /** Rides that the boat has, with whom to call when nobody is at the jetty. */
  active: (FeedRide &
    Pick<BoatRide, 'price' | 'paid' | 'status'> & {
      note: string;
      guest: { name: string; phone?: string };
    })[];
  /** Those that have arrived, and whose guests still have to pay in the app. */
  unpaid?: (FeedRide & Pick<BoatRide, 'price'>)[];
  /** Rides that it may take; `earn` is what the captain gets of the fare, `mark` goes back with a yes. */
  requests: (FeedRide & { pickup_km?: number; earn: number; mark?: string })[];
  runs_today: (SharedRun & { status?: 'onboard' | 'completed' })[];
}

/** The last 30 days of a boat. */
export interface BoatRecords {
  boat: Pick<TaxiBoat, 'name' | 'number'>;
  days: { day: string; trips: number; passengers: number; takings: number }[];
  months?: MonthSum[];
  trips: {
    /** YYYY-MM-DD HH:MM */
    created_at: string;
    from_name: string;
    to_name: string;
    seats: number;
    price: number;
    status: RideStatus;
    /** It has arrived, and nobody has paid for it. */
    unpaid?: true;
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
  /** For whoever writes it: what the team has to look at first. */
  changes?: CheckedChange[];
  mark?: string;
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
  /** A draft has not been sent for checking yet; one that rests was paused by its owner. */
  status: 'draft' | 'pending' | 'live' | 'resting' | 'suspended';
  /** What people send to pay this boat. */
  code: string;
  /** Another phone says now where it is. */
  elsewhere?: boolean;
  today: { trips: number; passengers: number; takings: number };
}

/** A boat on whose crew the viewer is. */
export interface CrewBoat {
  id: number;
  name: string;
}

/** A trip that its crew shares with the owner of the boat. */
export interface CrewTrip {
  token: string;
  title: string;
}

/** The answer of GET me/boats. */
export interface CrewBoats {
  boats: CrewBoat[];
  /** The trip that is on. */
  trip?: CrewTrip;
}
