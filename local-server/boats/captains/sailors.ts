import type { CaptainCard } from '../../../src/places/types';
import type { Person, Town } from '../../store/town';
import type { KeptBoat } from '../fleet';

declare module '../../store/town' {
  interface Town {
    sailors: Sailor[];
  }
}

/** Somebody who sails: captain of one boat or of several. */
export interface Sailor {
  id: number;
  name: string;
  photo: string;
  /** Shows what a profile looks like; nobody can choose them. */
  sample: boolean;
  years: number | null;
  languages: string;
  stars: number | null;
  reviews: number;
  /** Rides until this town's records begin. */
  trips: number;
  licence_seen: boolean;
  headline: string;
  bio: string;
  tags: string[];
}

export const captainOf = (town: Town, boat: KeptBoat): Sailor =>
  town.sailors.find(({ id }) => id === boat.captain)!;

/** The account of the one who sails a boat: the phone given for it, else its owner. */
export const aboard = (town: Town, { captain_phone, owner }: KeptBoat): Person | undefined =>
  town.people.find(({ id, phone }) => (captain_phone ? phone === captain_phone : id === owner));

/** A sailor beside the name of a boat. */
export const cardOf = ({ id, name, photo, stars, trips, headline }: Sailor): CaptainCard => ({
  id,
  name,
  photo: photo || undefined,
  rating: stars ? { stars } : undefined,
  trips,
  headline,
});
