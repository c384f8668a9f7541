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

/** How guests rate a boat or somebody on it. */
export interface Rating {
  /** On average; none as long as nobody has rated. */
  stars?: number | null;
  reviews?: number;
}
