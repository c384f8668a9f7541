import type { Rating } from '../../../src/boats/types';
import type { CaptainCard } from '../../../src/places/types';
import { personBy } from '../../accounts/accounts';
import { refuse } from '../../asking/ask';
import type { Concerned } from '../../concerned/people';
import type { Wanted } from '../../server/checked-anew';
import { isChecked, type KeptPaper } from '../../server/papers';
import type { Person, Town } from '../../store/town';
import type { KeptBoat } from '../kept-boats';

declare module '../../store/town' {
  interface Town {
    sailors: Sailor[];
  }
}

/** Somebody who works on boats: as the captain of one or of several, or among a crew. */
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
  /** The team has seen the licence, or there was no app yet to send it. */
  licence_seen: boolean;
  headline: string;
  bio: string;
  tags: string[];
  phone?: string;
  /** The business that registered them. */
  business?: number;
  /** Whoever registered them with a boat of their own. */
  owner?: number;
  /** What was typed of their papers: of the ID the end of its number. */
  id_last4?: string;
  /** Which paper that is: "passport". */
  id_type?: string;
  licence?: { number: string; expires: string };
  /** One of each kind. */
  papers?: KeptPaper[];
  /** Another face than the one on the licence. */
  wanted?: Wanted<Pick<Sailor, 'photo'>>;
}

export const ratingOf = ({ stars, reviews }: Sailor): Rating | undefined =>
  stars ? { stars, reviews } : undefined;

/** A captain whose licence was sent here has one once that is checked. */
export const isLicensed = ({ papers, licence_seen }: Sailor): boolean => {
  const licence = papers?.find(({ kind }) => kind === 'licence');
  return licence ? isChecked(licence) : licence_seen;
};

/** Every captain on a boat, the main one first. */
export const captainsOn = (town: Town, { captain, crew = [] }: KeptBoat): Sailor[] =>
  [captain, ...crew.filter(({ role }) => role === 'captain').map(({ person }) => person)].flatMap(
    id => town.sailors.find(one => one.id === id) ?? [],
  );

export const captainOf = (town: Town, boat: KeptBoat): Sailor =>
  town.sailors.find(({ id }) => id === boat.captain) ?? refuse(404, 'This boat has no captain yet');

/** The account of the one who sails a boat: the phone given for it, else its owner. */
export const aboard = (town: Town, { captain_phone, owner }: KeptBoat): Person | undefined =>
  captain_phone ? personBy(town, captain_phone) : town.people.find(({ id }) => id === owner);

/** Who answers for a boat: its owner, where its captain has no account. */
export const answersFor = (town: Town, boat: KeptBoat): Person | undefined =>
  aboard(town, boat) ?? town.people.find(({ id }) => id === boat.owner);

/** Who hears of what a boat has to do: whoever sails it; its owner stands in for a captain without an account. */
export function sailorOf(town: Town, boat: KeptBoat | undefined, link = '?go=captain'): Concerned[] {
  if (!boat?.owner) return [];
  const { captain, captain_phone: phone, owner } = boat;
  const name = town.sailors.find(({ id }) => id === captain)?.name || boat.name;
  return [{ as: 'does', person: aboard(town, boat)?.id, name, phone, through: [owner], link }];
}

/** A sailor beside the name of a boat. */
export const cardOf = ({ id, name, photo, stars, trips, headline }: Sailor): CaptainCard => ({
  id,
  name,
  photo: photo || undefined,
  rating: stars ? { stars } : undefined,
  trips,
  headline,
});
