import type { What } from '../business/owner/all-promises';
import type { Town } from '../store/town';
import type { Waiting } from '../store/waiting';
import type { Bookings, Concerned, Kind } from './people';

/** What is asked of each kind of booking. Each room answers it for its own, and the list of them is `KINDS`. */

/** Why a question makes no sense for a kind: said in its record, so that none is left out by mistake. */
export type Never = string;

export interface KindOf<B> {
  /** All that the town keeps of it. */
  all(town: Town): readonly B[];
  /** Those of which something may still become, where old ones are many. */
  open?(town: Town): readonly B[];
  /** Everybody concerned by it now: who pays, comes, follows, provides, does and brings it. */
  people(town: Town, booked: B): Concerned[];
  /** What one of them has to read to act on it without opening anything: what, when, where and whom to call; `more` is new. */
  needs(town: Town, booked: B, one: Concerned, more: string): string;
  /** Who counts on whom, what it cannot go on without, and what becomes of it then. */
  owed: ((town: Town, booked: B) => Owed[]) | Never;
  /** Who waits for whom, and until when; it ends by itself then. */
  waits: ((town: Town, booked: B) => (Waiting | undefined)[]) | Never;
}

export type Kinds = { [K in Kind]: KindOf<Bookings[K]> };

/** The questions that go through all bookings of the town, and what each of them gives. */
interface Answers {
  owed: Owed;
  waits: Waiting | undefined;
}

let kinds: Kinds;

/** The server hands the list over when it starts: the rooms that stand in it ask these questions themselves. */
export function knowKinds(all: Kinds): void {
  kinds = all;
}

export const kindOf = <K extends Kind>(kind: K): Kinds[K] => kinds[kind];

/** Asks every booking of every kind the same. */
export function ofAll<Q extends keyof Answers>(town: Town, question: Q): Answers[Q][] {
  return (Object.values(kinds) as KindOf<unknown>[]).flatMap(kind => {
    const answer = kind[question] as ((town: Town, booked: unknown) => Answers[Q][]) | Never;
    if (typeof answer === 'string') return [];
    const all = question === 'waits' && kind.open ? kind.open(town) : kind.all(town);
    return all.flatMap(booked => answer(town, booked));
  });
}

// ---- who counts on whom ----

/** Whoever can end while somebody counts on them; guests too, for what they have asked for. A boat may end its rides alone. */
export type Party =
  `${'business' | 'boat' | 'rides' | 'listing' | 'worker' | 'carrier' | 'advert' | 'guest'} ${number}`;

/** What is no booking of a business, as it is read before somebody takes something away. */
export interface Called {
  code: string;
  says: string;
  /** Empty where it has many. */
  day: string;
  /** Nobody else does it then. */
  ends?: true;
}

export interface Owed {
  what: What;
  /** All who are needed for it, or stand in its records. */
  by: Party[];
  /** The accounts of those who count on it. */
  to?: number[];
  called?: Called;
  /** Nobody has joined it yet: when the business closes on this day, nobody can any more. */
  open_on?: string;
  /** Without one of these it cannot go on. `off` tells everybody, and gives the money back or the work to somebody else. */
  needs?: Party[];
  off?(gone: Party): void;
}

export const business = (id: number): Party => `business ${id}`;
export const worker = (id: number): Party => `worker ${id}`;
export const carrier = (id: number): Party => `carrier ${id}`;
export const guest = (id: number): Party => `guest ${id}`;

/** What nobody else counts on. */
export const alone = { what: 'asked', by: [] } satisfies Owed;
