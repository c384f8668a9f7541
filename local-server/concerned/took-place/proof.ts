import type { WhoComes } from '../../../src/places/orders/somebody-else';
import type { Says, Side, Told, TookPlace } from '../../../src/places/orders/took-place';
import type { OrderCase } from '../../../src/staff/reports/types';
import { may, staffOnly } from '../../accounts/rights';
import type { Ask } from '../../asking/ask';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { type KindOf, kindNames, kindOf } from '../kind';
import type { Bookings, Concerned } from '../people';
import { codeIn, type Held, isFree, isOn, type MoneyBack, readWord, type Spoken, wordOn } from './words';

declare module '../kind' {
  interface Known<B> {
    /** How it is known that it took place, whose word that is, and what the team can give back; else why nobody asks for a word. */
    proof: Proof<B> | string;
  }
}

/** What each kind of booking says itself of whether it took place. All that is the same for them stands below. */
export interface Proof<B> {
  /** Its guest pays from hand to hand: the team says who is right, and no money goes anywhere. */
  free?(booked: B): boolean;
  /** What a side can say of it while nobody has said a word: only what can be true. */
  may(town: Town, booked: B, side: Side): Says[];
  /** Its guest has had it, as they say themselves or the team has decided. */
  had?(town: Town, booked: B): void;
  /** Its guest says that they were not there: what that changes at once. When they take it back, they have had it. */
  denied?(town: Town, booked: B): void;
  /** One side was missing, and nobody has said otherwise. Gives where money stands that goes back. */
  missed(town: Town, booked: B, says: Says): string;
  /** The team has decided, where more changes than that its guest has had it: whoever provided it gets the money, or all went back. */
  decided?(town: Town, booked: B, isPaid: boolean): void;
  facts(town: Town, booked: B): Facts;
  /** The team gives so much of it back. Of what was still to take place all of it is the end: `true` once everybody has heard so. */
  back?(town: Town, booked: B, back: MoneyBack): boolean;
  /** Its case keeps that and tells its guest: `back` only moves the money. */
  caseTells?: true;
}

type CaseFacts = Omit<OrderCase['order'], 'code' | 'item' | 'hold' | 'hold_reason' | 'free'>;

/** What the team reads of it; `left` can still go back. Who is called is known from its people, where nothing else is said. */
export type Facts = { title: string; left: number } & Pick<CaseFacts, 'amount' | 'status'> &
  Partial<CaseFacts>;

export type AnyBooked = Bookings[Spoken] & Held;

/** A booking of any kind, with all that is asked of it. */
export interface Found {
  kind: Spoken;
  booked: AnyBooked;
  proof: Proof<AnyBooked>;
}

export function bookedWith(town: Town, code = ''): Found | undefined {
  for (const kind of kindNames() as Spoken[]) {
    const { proof, all } = kindOf(kind) as unknown as KindOf<AnyBooked>;
    if (typeof proof === 'string') continue;
    // Who has given up their places may have paid for others since.
    const booked = all(town).findLast(one => codeIn(one).toUpperCase() === code.toUpperCase());
    if (booked) return { kind, booked, proof };
  }
  return undefined;
}

const peopleOn = (town: Town, { kind, booked }: Pick<Found, 'kind' | 'booked'>, side: Side): Concerned[] =>
  (kindOf(kind) as unknown as KindOf<AnyBooked>).people(town, booked).filter(isOn(side));

/**
 * For which side somebody speaks: whoever reads a word can answer it. The team speaks for sellers who have no account, and for
 * the business in whose studio it works.
 */
export function sideOf(ask: Ask, found: Pick<Found, 'kind' | 'booked'>): Side | undefined {
  const { town, person } = ask;
  if (!person) return undefined;
  const sellers = peopleOn(town, found, 'seller');
  if (sellers.some(one => one.person === person.id || one.through?.includes(person.id))) return 'seller';
  if (peopleOn(town, found, 'guest').some(one => one.person === person.id)) return 'guest';
  const isAlone = sellers.every(one => !one.person || one.of === ask.as);
  return isAlone && may(ask, staffOnly) ? 'seller' : undefined;
}

type Of<K extends Spoken> = readonly [K, Bookings[K]];

/** What a side can say of a booking now. While nobody has said a word in time, whoever knows better says that it took place. */
export function maySay<K extends Spoken>(town: Town, [kind, booked]: Of<K>, side: Side): Says[] {
  const word = wordOn(town, kind, codeIn(booked));
  if (word) return word.by === 'nobody' && !word.against && !word.over ? ['had'] : [];
  return (kindOf(kind).proof as unknown as Proof<Bookings[K]>).may(town, booked, side);
}

/** How the words about a booking stand for one side, and what it can say. */
export function tookOf<K extends Spoken>(town: Town, of: Of<K>, side: Side): TookPlace | undefined {
  const took = readWord(town, of[0], codeIn(of[1]), maySay(town, of, side));
  return took && { ...took, free: isFree(of) };
}

/** The same with what names the booking, where nothing else does. */
export const toldOf = <K extends Spoken>(town: Town, of: Of<K>, side: Side): Told => ({
  code: codeIn(of[1]),
  took: tookOf(town, of, side),
});

/** Whom the team calls of a side. */
function reached(town: Town, found: Found, side: Side): WhoComes {
  const [{ person = 0, of, name, phone } = {} as Partial<Concerned>] = peopleOn(town, found, side);
  const account = withId(town.people, person);
  const business = town.businesses.find(({ slug }) => slug === of);
  return {
    name: name || business?.name || account?.name || '',
    phone: phone || business?.phone || business?.whatsapp || account?.phone || '',
  };
}

/** What the team reads of a booking. */
export function factsOf(town: Town, found: Found): CaseFacts & Facts {
  const { booked, proof } = found;
  return {
    client: reached(town, found, 'guest'),
    provider: reached(town, found, 'seller'),
    receipt: null,
    voucher_amt: 0,
    points_used: 0,
    donation: 0,
    ...proof.facts(town, booked),
  };
}

/** Who has booked it, and what opens it for them. */
export const guestIn = (town: Town, found: Found): Partial<Concerned> =>
  peopleOn(town, found, 'guest')[0] ?? {};
