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
