import type { Promised } from '../places/orders/promised';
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
  /** What the person has promised for today: on these boats, and what their business has. */
  today?: Promised[];
}

/** What a captain who is online sees. */
export interface CaptainFeed {
  /** Rides that the boat has. */
  active: (FeedRide & Pick<BoatRide, 'price' | 'paid' | 'status'> & { note: string })[];
  /** Those that have arrived, and whose guests still have to pay in the app. */
  unpaid?: (FeedRide & Pick<BoatRide, 'price'>)[];
  /** Rides that it may take; `earn` is what the captain gets of the fare. */
  requests: (FeedRide & { pickup_km: number; earn: number })[];
  runs_today: (SharedRun & { status?: 'onboard' | 'completed' })[];
}

type FeedRide = Pick<BoatRide, 'code' | 'from' | 'to' | 'kind' | 'seats' | 'pay' | 'for_at'>;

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
  today: { trips: number; passengers: number; takings: number };
}

/** Where a ride stands; only the server sets it, and it never goes back. */
export type RideStatus =
  'requested' | 'accepted' | 'arriving' | 'onboard' | 'completed' | 'cancelled' | 'expired';

/** The whole boat, or seats in it. */
export type RideKind = 'private' | 'shared';
export type PayBy = 'pass' | 'mpesa' | 'cash';

/** The boat that has taken a ride. */
interface RideBoat {
  name: string;
  number: string;
  hp: number | null;
  capacity: number;
  lifejackets: number;
  captain: string;
  rating: number | null;
  live: LivePlace | null;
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
  /** When it was asked for, ms. */
  asked_at: number;
  /** When its boat is to come, ms; none for a ride that begins at once. */
  for_at?: number;
  /** When it would come if its flight were in time. */
  planned?: number;
  /** The flight that it waits for, or is to be in time for. */
  flight?: string;
  /** Somebody else's ride, for its captain and the team: whom to call, and where they called for help. */
  rider?: { name: string; phone: string };
  sos?: { lat: number; lng: number };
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
  /** It was called off. */
  off?: boolean;
  /** Where their money stands, when they had paid for it. */
  refund?: RefundState;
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

/** How guests rate a boat or somebody on it. */
export interface Rating {
  /** On average; none as long as nobody has rated. */
  stars?: number | null;
  reviews?: number;
}

/** Somebody who works on boats, as their picture and name stand on a page. */
export interface Sailor {
  id: number;
  name: string;
  photo?: string;
  rating?: Rating;
}

/** A boat that sells trips, in the list of all of them. */
export interface FleetBoat {
  id: number;
  name: string;
  kind_label: string;
  /** Paths of pictures and clips. */
  photos: string[];
  captain?: Omit<Sailor, 'id'>;
  /** A jetty's id. */
  home_jetty?: string;
  /** The lowest price of what it does, shillings. */
  from?: number | null;
}

/** One thing that a boat does. */
export interface Activity {
  /** The server's id of the listing. */
  id: number;
  name?: string;
  title?: string;
  minutes?: number | null;
  shared?: boolean;
  /** When it leaves, as people read it. */
  times?: string;
  price?: number;
  unit?: string;
}

/** The whole page of a boat. */
export interface BoatPage {
  name: string;
  kind_label: string;
  length_m?: number | null;
  /** None for a boat that only sails. */
  hp?: number | null;
  capacity: number;
  business?: { name: string } | null;
  rating?: Rating;
  /** Checks that it has passed. */
  badges: { label: string }[];
  captain?: (Sailor & { years?: number | null; trips?: number | null }) | null;
  /** The captain may be among them. */
  crew: (Sailor & { role_label: string })[];
  about?: string;
  /** Keys of COMFORT. */
  comfort: string[];
  /** Values of RULES by their keys. */
  rules: Record<string, string>;
  activities: Activity[];
  photos: string[];
}

/** The page of a captain or somebody of the crew. */
export interface PersonPage extends Omit<Sailor, 'id'> {
  /** At sea. */
  years?: number | null;
  trips?: number | null;
  langs?: string;
  /** A captain with a licence. */
  licensed?: boolean;
  bio?: string;
  boats: { id: number; name: string; role: string; photo?: string }[];
}

/** A boat that leaves today, or that goes when it is called. */
export interface BoatNow {
  /** The server's id of the listing. */
  id: number;
  /** When it leaves, HH:MM, and the same as a moment; none for boats on call. */
  next?: string;
  at?: string;
  photo?: string;
  title: string;
  provider: { name: string };
  area?: string;
  lat?: number | null;
  lng?: number | null;
  price: number;
  unit?: string;
}

export interface BoatsNow {
  departures: BoatNow[];
  on_call: BoatNow[];
}

/** A boat for a flight, as the phone asks for it. */
export interface AirportRide {
  /** From the airport to town, or the other way. */
  direction: 'arrive' | 'depart';
  flight: string;
  /** When it lands, or when the boat is to come: YYYY-MM-DD HH:MM. */
  at: string;
  /** The jetty on the side of the town. */
  jetty: string;
  people: number;
  bags: number;
  kind: 'private' | 'shared';
  class: 'slow' | 'speed';
  /** The name on the captain's sign; empty when leaving. */
  sign: string;
  pay: 'cash' | 'mpesa';
  phone: string;
}

export interface AirportBooked {
  ride: { code: string };
  message?: string;
}

/** A trip that a guest shares with others, on this phone alone. */
export interface SharedTrip {
  id: string;
  name: string;
  /** Shillings for the whole trip. */
  total: number;
  seats: number;
  joined: number;
  /** Other features put theirs into the same list. */
  kind: 'share' | 'opensail' | 'plan';
  session?: 'fishing';
}

/** The answer of GET admin/samples: how many there are, and whether guests don't see them. */
export interface SamplesShown {
  /** Those that still leave. */
  sails: number;
  packages: number;
  hidden: boolean;
}
