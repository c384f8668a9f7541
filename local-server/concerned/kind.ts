import type { Town } from '../store/town';
import type { Bookings, Concerned, Kind } from './people';

/**
 * What is asked of each kind of booking. Each room answers for its own in one record, and `KINDS` lists them. Whoever wants to
 * know something of all bookings asks `ofAll`, and has no list of them; a new question is one more row in `Questions`, which
 * stands beside the code that asks it.
 * Who is told what stands in `WHO_HEARS`: `happened` (tell.ts) says it to them, also to people who have no account.
 */

/** The questions that go through all bookings of the town. */
export interface Questions<B> {
  /** Who counts on whom, what it cannot go on without, and what becomes of it then. */
  owed(town: Town, booked: B): Owed[];
  /** The boats that it still counts on. */
  boats(town: Town, booked: B): CountedOn[];
}
type Question = keyof Questions<unknown>;

/** Each is answered, or a word says why it makes no sense for a kind: so none is left out by mistake. */
export type KindOf<B> = { [Q in Question]: Questions<B>[Q] | string } & Known<B>;

/** What else every kind says of itself. */
export interface Known<B> {
  /** All that the town keeps of it. */
  all(town: Town): readonly B[];
  /** Those of which something may still become, where old ones are many. */
  open?(town: Town): readonly B[];
  /** Everybody concerned by it now: who pays, comes, follows, provides, does and brings it. */
  people(town: Town, booked: B): Concerned[];
  /** What one of them has to read to act on it without opening anything: what, when, where and whom to call; `more` is new. */
  needs(town: Town, booked: B, one: Concerned, more: string): string;
}

export type Kinds = { [K in Kind]: KindOf<Bookings[K]> };

let kinds: Kinds;

/** The server hands the list over when it starts: the rooms that stand in it ask these questions themselves. */
export function knowKinds(all: Kinds): void {
  kinds = all;
}

export const kindNames = (): Kind[] => Object.keys(kinds) as Kind[];

export const kindOf = <K extends Kind>(kind: K): Kinds[K] => kinds[kind];

type Answer<Q extends Question> = ReturnType<Questions<unknown>[Q]>[number];
type More<Q extends Question> =
  Parameters<Questions<unknown>[Q]> extends [Town, unknown, ...infer M] ? M : never;

/** The boats that a booking still counts on. */
export function boatsOf<K extends Kind>(town: Town, name: K, booked: Bookings[K]): CountedOn[] {
  const { boats } = kinds[name] as KindOf<Bookings[K]>;
  return typeof boats === 'string' ? [] : boats(town, booked);
}

/** Of what is over nobody asks these. */
const OF_OPEN: readonly Question[] = ['waits', 'boats'];

/**
 * Asks every booking of some kinds the same, or only those of which something may still become; `told` is handed each answer with
 * the boats of its booking.
 */
export const askSome = <Q extends Question, A>(
  names: readonly Kind[],
  town: Town,
  question: Q,
  more: More<Q>,
  told: (answer: Answer<Q>, boats: () => CountedOn[]) => A,
  onlyOpen = OF_OPEN.includes(question),
): A[] =>
  names.flatMap(name => {
    const kind = kinds[name] as KindOf<unknown>;
    const ask = kind[question] as ((...asked: unknown[]) => Answer<Q>[]) | string;
    if (typeof ask === 'string') return [];
    const all = onlyOpen && kind.open ? kind.open(town) : kind.all(town);
    return all.flatMap(booked => {
      const boats = (): CountedOn[] => boatsOf(town, name, booked as Bookings[Kind]);
      return ask(town, booked, ...more).map(answer => told(answer, boats));
    });
  });

/** Asks every booking of some kinds the same. */
export const ofSome = <Q extends Question>(
  names: readonly Kind[],
  town: Town,
  question: Q,
  ...more: More<Q>
): Answer<Q>[] => askSome(names, town, question, more, answer => answer);

/** Asks every booking of every kind the same. */
export const ofAll = <Q extends Question>(town: Town, question: Q, ...more: More<Q>): Answer<Q>[] =>
  ofSome(kindNames(), town, question, ...more);

/** A boat that somebody counts on, or would if no storm kept it in. */
export interface CountedOn {
  leaves: number;
  /** Why it stays in then, and when one goes; empty while it goes. */
  staysIn(): string;
  /** The storm has taken it off, and nobody has chosen anything else since. */
  kept_in: boolean;
  /** Whoever counts on it hears so, and chooses or has the money back. */
  off(why: string): void;
  /** It sails after all: whose place is free and whose money is still here has it as before, and hears so. */
  again(): void;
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
  /** The days that it takes of whoever does it: the first and the last. */
  takes?: [string, string];
  /** Nobody else does it then. */
  ends?: true;
}

export interface Owed {
  /** All who are needed for it, or stand in its records. */
  by?: readonly Party[];
  /** The accounts of those who count on it. */
  to?: readonly number[];
  called?: Called;
  /** Nobody has joined it yet: when the business closes on this day, nobody can any more. */
  open_on?: string;
  /** Without one of these it cannot go on, nor without a business that the team has stopped. `off` tells everybody, and gives the money back or the work to somebody else. */
  needs?: readonly Party[];
  off?(gone: Party): void;
  /** Its business has something else for it, and keeps it all the same. */
  keeps?(): void;
  /** Whether what it needs is large enough for all who come, in the town as it is or as it will be. */
  allFit?(town: Town): boolean;
}

export const business = (id: number): Party => `business ${id}`;
export const worker = (id: number): `worker ${number}` => `worker ${id}`;
export const carrier = (id: number): Party => `carrier ${id}`;
export const guest = (id: number): Party => `guest ${id}`;

/** Whoever carries something brings it, or the next one does. */
export const inHandsOf = (runner: number | undefined, off: () => void): Owed[] =>
  runner === undefined ? [] : [{ what: 'carrying', by: [carrier(runner)], needs: [carrier(runner)], off }];
