import type { Rating } from '../types';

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
