import type { WhoComes } from '../../places/orders/somebody-else';

export interface Airline {
  name: string;
  about: string;
  /** Where it flies; a remark may follow in brackets: "Mombasa (seasonal)". */
  to: string[];
  /** May be empty, like the logo. */
  web: string;
  logo: string;
}

/** The answer of GET airlines. */
export interface Airlines {
  airlines: Airline[];
  /** Guests may see them. */
  public: boolean;
  /** Whoever asks is of the team. */
  team: boolean;
  /** When the list was last saved; may be empty. */
  checked: string;
  mark?: string;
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
  /** Who flies, where somebody else asks for the boat. */
  comes?: WhoComes;
}

export interface AirportBooked {
  ride: { code: string };
  message?: string;
}
