import type { SharedRun } from '../town/boats/boat-runs';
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

/** What a captain who is online sees. */
export interface CaptainFeed {
  /** Rides that the boat has. */
  active: (FeedRide & Pick<BoatRide, 'price' | 'paid' | 'status'> & { note: string })[];
  /** Rides that it may take; `earn` is what the captain gets of the fare. */
  requests: (FeedRide & { pickup_km: number; earn: number })[];
  runs_today: SharedRun[];
}

type FeedRide = Pick<BoatRide, 'code' | 'from' | 'to' | 'kind' | 'seats' | 'pay'>;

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
    status: RideStatus;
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

export type SailKind = 'sunset' | 'snorkel' | 'fishing' | 'lunch' | 'day' | 'voyage';

/** Each person takes a seat and pays for it, or the whole boat is for one circle of friends. */
export type SailMode = 'shared' | 'private';

/** A sea trip on one day that somebody starts and others join. */
export interface Sail {
  /** 6 to 12 small letters and digits; whoever has it can open the sail. */
  token: string;
  kind: SailKind;
  title: string;
  /** YYYY-MM-DD and HH:MM */
  day: string;
  at: string;
  /** Where it starts, as a name. */
  jetty: string;
  mode: SailMode;
  seats: number;
  /** A shared sail goes once so many seats are paid. */
  min: number;
  /** Held or paid so far. */
  taken: number;
  /** 0 for a full boat. */
  left: number;
  goes: boolean;
  /** Shillings; on a private sail what each person's share of the boat is now. */
  seat_price: number;
  boat_price: number;
  captain?: string;
  has_captain: boolean;
  /** Started by whoever asks. */
  host: boolean;
  /** Their seats; on a shared sail those that are paid. */
  mine: number;
  paid: boolean;
  /** How many hold seats. */
  people: number;
  /** Whom the host hopes to see; only the host gets it. */
  hoped?: string[];
  /** Put there by the team, so that the pages are not empty. */
  sample?: boolean;
  /** Seats already paid; only captains get it. */
  paid_seats?: number;
}

/** What sails of a kind cost now. */
export interface SailPrices {
  boat: number;
  seat: number;
  /** On such a boat. */
  seats: number;
}

export interface SailList {
  sails: Sail[];
  kinds?: Partial<Record<SailKind, SailPrices>>;
}

/** What captains see of the sails. */
export interface CaptainSails {
  /** Those that wait for a captain. */
  open: Sail[];
  /** The name of the account's business. */
  business?: string;
  /** Those that it has taken. */
  mine: Sail[];
}

/** Seats that are paid together: what POST sails/pay takes. */
export interface SailPayment {
  lines: { token: string; seats: number; care: 0 | 1 }[];
  phone: string;
}

export interface SailPaid {
  paid: boolean;
  /** "mock" when no money moves. */
  mode?: string;
  message?: string;
}

/** Where money stands that goes back: the guest chooses, the team has to send it, it was sent. */
export type RefundState = 'offer' | 'due' | 'done';

/** Paid seats on a sail, as the server lists them. */
export interface MySailSeat extends Pick<Sail, 'token' | 'title' | 'at' | 'day' | 'jetty' | 'seats'> {
  /** Shillings that were paid. */
  amount?: number;
  paid: boolean;
  refund?: RefundState;
  /** The sail was taken off. */
  off: boolean;
  /** How it stands, in words, and why. */
  state: string;
  why?: string;
  can_give_up: boolean;
  captain?: string;
}

/** Money that the team sends back by hand. */
export interface SailRefund {
  id: number;
  who?: string;
  amount: number;
  /** The sail's title. */
  sail: string;
  seats: number;
  phone?: string;
  /** The money service's own for the payment. */
  receipt?: string;
  state: RefundState;
}

export interface SailRefunds {
  refunds: SailRefund[];
  /** Still to send. */
  due_kes: number;
  mode: string;
}
