import type { BoatClass } from '../town/boats/fares';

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
