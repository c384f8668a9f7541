import type { Provider, ServerItem } from '../../src/places/types';
import type { User } from '../../src/server/types';
import type { ListingStatus } from '../../src/wizard/types';

export interface Person extends User {
  /** Signs up businesses for the operator and counts as team. */
  agent: boolean;
  /** Slugs of the businesses that the person follows. */
  following: string[];
}

export interface Business extends Omit<Provider, 'rating' | 'reviews'> {
  whatsapp: string;
  status: 'live' | 'pending' | 'suspended';
  /** Who runs it: ids of people. */
  owners: number[];
}

/** A listing as it is kept; its business and its rating are looked up when it is sent. */
export interface Listing extends Omit<ServerItem, 'provider' | 'rating' | 'reviews'> {
  business: number;
  status: ListingStatus;
  /** When it last changed. */
  changed: number;
  more?: Details;
}

/** What only the page of a listing tells, and how much of it there is. */
export interface Details {
  /** Start times, HH:MM. */
  times?: string[];
}

/** What a person told the team. */
export interface Note {
  from: number | null;
  at: number;
  [field: string]: unknown;
}

/** Everything that a town's server knows, as plain records: this is what its file holds. */
export interface Town {
  people: Person[];
  businesses: Business[];
  items: Listing[];
  /** How often something happened: "view item:12", "open search", … */
  counts: Record<string, number>;
  lastId: number;
  /** Stands at the end of every refusal; a hostile town shows with it that texts are escaped. */
  refusalEnd: string;
}

/** What stands in one of its lists. Samples fill the lists of other rooms, which ask for them. */
export type RowOf<L extends keyof Town> = NonNullable<Town[L]> extends readonly (infer R)[] ? R : never;

/** What a business has published shows as long as it is here and not closed. */
export const isHere = ({ businesses }: Town, { business }: { business: number }): boolean =>
  businesses.some(({ id, status }) => id === business && status !== 'suspended');

export const nextId = (town: Town): number => ++town.lastId;

/** So many of each sender stay. */
const MOST = 500;

/** Adds to a list that keeps only the newest entries of each sender: an account, or what somebody without one left. */
export function keepNote<T extends { from: number | null; contact?: unknown }>(list: T[], note: T): void {
  const sender = ({ from, contact }: T): unknown => from ?? contact;
  list.push(note);
  const own = list.filter(one => sender(one) === sender(note));
  if (own.length > MOST) list.splice(list.indexOf(own[0]!), 1);
}
