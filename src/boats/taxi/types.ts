import type { WhoComes } from '../../places/orders/somebody-else';
import type { TookPlace } from '../../places/orders/took-place';
import type { BoatClass } from '../../town/boats/fares';
import type { Jetty } from '../../town/boats/jetty-list';
import type { LivePlace } from '../types';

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

/** Where a ride stands; only the server sets it, and it never goes back. */
export type RideStatus =
  'requested' | 'accepted' | 'arriving' | 'onboard' | 'completed' | 'cancelled' | 'expired';

/** The whole boat, or seats in it. */
export type RideKind = 'private' | 'shared';

export type RidePay = 'pass' | 'mpesa' | 'cash';

/** Seats on a boat that leaves at a fixed time. */
export interface RunSeat {
  code: string;
  /** Jetty ids. */
  from: string;
  to: string;
  /** YYYY-MM-DD and HH:MM */
  date: string;
  depart: string;
  seats: number;
  pay: RidePay;
  /** Shillings for all of them. */
  price: number;
  /** Whether it took place, as far as somebody has said so. */
  took?: TookPlace;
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
  pay: RidePay;
  paid: boolean;
  /** Shillings that were paid for it and have not gone back. */
  still_paid?: number;
  /** It was paid on a phone: there is a receipt. */
  receipt?: boolean;
  /** A request for the money is out on a phone, or has failed there. */
  payment?: { status: 'waiting' | 'failed'; message: string; phone?: string };
  boat: RideBoat | null;
  /** International digits. */
  captain_phone?: string;
  /** Once its captain has said that its rider is on board: when they have landed for certain, ms. */
  lands_by?: number;
  /** Minutes until the boat is at the first jetty, from when this phone has `read` it, ms. */
  eta_min?: number;
  read?: number;
  /** The captain who was chosen, while nobody else is asked. */
  first?: string;
  /** While it is asked for: the kinds of boats that are online. */
  online?: BoatClass[];
  /** Where others follow the ride. */
  share_url?: string;
  /** Whether it took place: what was said of it, and what the reader can say now. */
  took?: TookPlace;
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
  /** So many minutes late that flight is by now; 0 when it is on time again, none while nobody has said anything. */
  flight_late?: number;
  /** False when the parent's number has no account, so that nobody there follows the ride. */
  parent_told?: boolean;
  /** Who sits in it, where somebody else has asked for it. */
  comes?: WhoComes;
  /** Somebody else's ride, for its captain and the team: whom to call, and where they called for help. */
  rider?: { name: string; phone: string };
  sos?: SosPlace;
}

/** Where somebody was who has called for help, within how many metres, and when, ms. */
export interface SosPlace {
  lat: number;
  lng: number;
  acc?: number;
  at?: number;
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
  /** Shillings for each of them, once one boat comes for both. */
  fare?: number;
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
