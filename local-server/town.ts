import type { Provider, ServerItem } from '../src/places/types';
import type { EventRecord, Health, User } from '../src/server/types';

export interface Person extends User {
  /** Signs up businesses for the operator and counts as team. */
  agent: boolean;
  /** Salt and hash; a person who signs in by code has none. */
  password?: string;
  /** Slugs of the businesses that the person follows. */
  following: string[];
}

export interface Session {
  /** Hash of the sign-in token. */
  token: string;
  person: number;
}

/** A code that was sent, until it is used or runs out. */
export interface SentCode {
  code: string;
  until: number;
  wrong: number;
}

export interface Business extends Provider {
  whatsapp: string;
  status: 'live' | 'pending' | 'suspended';
  /** Who runs it: ids of people. */
  owners: number[];
}

/** A listing as it is kept; its business is looked up when it is sent. */
export interface Listing extends Omit<ServerItem, 'provider'> {
  business: number;
  status: 'live' | 'pending' | 'hidden';
  /** When it last changed. */
  changed: number;
}

/** A booking or purchase; the market adds its fields. */
export interface Order {
  person: number;
  code: string;
  status: string;
}

/** The first answer to a write, for when the same write arrives again. */
export interface KeptAnswer {
  /** Hash of what was asked. */
  asked: string;
  status: number;
  body: unknown;
  at: number;
}

/** What a person told the team. */
export interface Note {
  from: number | null;
  at: number;
  [field: string]: unknown;
}

/** Everything that a town's server knows, as plain records: this is what its file holds. */
export interface Town {
  health: Health;
  people: Person[];
  sessions: Session[];
  /** By email address. */
  codes: Record<string, SentCode>;
  businesses: Business[];
  items: Listing[];
  orders: Order[];
  events: EventRecord[];
  /** Who likes a thing, by its social key ("item:12"). */
  likes: Record<string, number[]>;
  /** How often something happened: "view item:12", "open search", … */
  counts: Record<string, number>;
  feedback: Note[];
  reports: Note[];
  errors: Note[];
  /** By person and idempotency key. */
  answers: Record<string, KeptAnswer>;
  lastId: number;
  /** Stands at the end of every refusal; a hostile town shows with it that texts are escaped. */
  refusalEnd: string;
}

export const nextId = (town: Town): number => ++town.lastId;

export function count(town: Town, what: string): void {
  town.counts[what] = (town.counts[what] ?? 0) + 1;
}

/** Adds to a list that keeps only its newest entries. */
export function keepNote(list: Note[], note: Note): void {
  list.push(note);
  if (list.length > 500) list.shift();
}
