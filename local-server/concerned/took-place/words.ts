import { type Says, type Side, TO_ANSWER, type TookPlace } from '../../../src/places/orders/took-place';
import { untilWhen } from '../../../src/shell/calendar/deadline';
import { refuse } from '../../asking/ask';
import type { Town } from '../../store/town';
import { keyOf as waitingKey } from '../../store/waiting';
import { type KindOf, kindOf } from '../kind';
import type { Bookings, Concerned } from '../people';
import { isGuest, type Said, tell } from '../tell';

/**
 * What one side says about the other: that it came or did not, that it has it or has not. Each word is kept here, whoever loses
 * by it reads it at once, and until they have had a day to say otherwise its money is neither sent out nor back.
 */

declare module '../../store/town' {
  interface Town {
    /** The last word about each booking, by its kind and code. */
    took_place?: Record<string, KeptWord>;
  }
}

interface KeptWord {
  says: Says;
  by: Side | 'nobody';
  at: number;
  /** When the other side said otherwise. */
  against?: number;
  /** When it was settled: nobody has said otherwise, or the team has decided. */
  over?: number;
}

/** The kinds of booking that have money or stars waiting for a word. */
export type Spoken = 'order' | 'ride' | 'sail' | 'seat' | 'hire' | 'places';
type Of<K extends Spoken> = readonly [K, Bookings[K]];

const keyOf = (kind: Spoken, code: string): string => `${kind} ${code}`;

/** What names a booking among those of its kind. */
export function codeIn(booked: Bookings[Spoken]): string {
  if ('code' in booked) return booked.code;
  return 'token' in booked ? booked.token : `P${booked.trip}-${booked.person}`;
}

export const wordOn = ({ took_place = {} }: Town, kind: Spoken, code: string): KeptWord | undefined =>
  took_place[keyOf(kind, code)];

/** Money of a booking that has gone back to its guest. */
export interface MoneyBack {
  amount: number;
  reason: string;
  /** Who gave it back; 0 for the town itself. */
  by: number;
  at: number;
}

/** What the team can do with the money of a booking. */
export interface Held {
  /** Why nobody gets it yet. */
  payout_hold?: string;
  /** What the team has given back of it. */
  refunds?: MoneyBack[];
}

/** Its money goes nowhere yet: the team looks into it, or a word about it is not settled. */
export const moneyWaits = <K extends Spoken>(town: Town, [kind, booked]: Of<K>): boolean =>
  (booked as Held).payout_hold !== undefined || isUnsettled(town, kind, codeIn(booked));

/** The other side can still say otherwise, or has, and the team has not decided yet: its money waits. */
export function isUnsettled(town: Town, kind: Spoken, code: string): boolean {
  const word = wordOn(town, kind, code);
  return word !== undefined && !word.over;
}

/** Somebody says that it did not take place, or they say different things. */
export function isDoubted(town: Town, kind: Spoken, code: string): boolean {
  const word = wordOn(town, kind, code);
  return word !== undefined && !word.over && (word.says !== 'had' || word.against !== undefined);
}

/** Nobody has said that it took place, or only its guest that it did not: its seller can still say so, and the money waits for that. */
export function isLeftOpen(town: Town, kind: Spoken, code: string): boolean {
  const word = wordOn(town, kind, code);
  return word !== undefined && !word.over && !word.against && word.by !== 'seller';
}

/** Until when it can be answered. */
export const answerBy = ({ at }: KeptWord): number => at + TO_ANSWER;

/** What its other side reads. */
const TOLD: Record<Says, string> = {
  absent: 'They say that you did not come: were you there?',
  had: 'It is marked as done: was it not so?',
  'not had': 'Your guest says that it did not take place',
};
const ON_BOARD = {
  had: 'Your captain says that you are on board',
  'not had': 'Your guest says that they were not on board',
};
/** The same where it is said in other words. */
const TOLD_OF: Partial<Record<Spoken, Partial<typeof TOLD>>> = {
  ride: ON_BOARD,
  seat: ON_BOARD,
  order: { 'not had': 'Your guest says that they have not had it' },
  hire: { absent: 'They say that it did not take place' },
};
const NOBODY = 'Did the boat come? Nobody has said so';

/** Whoever speaks for a side: not those who only follow it. */
export const isOn =
  (side: Side) =>
  (one: Concerned): boolean =>
    one.as !== 'follows' && isGuest(one) === (side === 'guest');

/** Whoever is asked on a side, for they have a button to answer. */
const isAsked =
  (side: Side) =>
  (one: Concerned): boolean =>
    isOn(side)(one) && !one.others_say;

/** A question to one side, as it waits for its answer. */
export const questionOf = <K extends Spoken>(of: Of<K>, { says, by }: Pick<KeptWord, 'says' | 'by'>) => {
  const code = codeIn(of[1]);
  if (!isFree(of)) return { kind: says, code };
  return { kind: says === 'had' ? 'free word' : 'free not had', code: `${code} ${by}` } as const;
};

const otherSide = (side: Side): Side => (side === 'guest' ? 'seller' : 'guest');

export function isFree<K extends Spoken>([kind, booked]: Of<K>): true | undefined {
  const { proof } = kindOf(kind) as unknown as KindOf<Bookings[K]>;
  return (typeof proof === 'object' && proof.free?.(booked)) || undefined;
}

/** One side says something by which the other one loses; where that one has just said a word itself, both stand. */
export function say<K extends Spoken>(town: Town, of: Of<K>, says: Says, by: KeptWord['by']): void {
  const last = wordOn(town, of[0], codeIn(of[1]));
  if (last && !last.over && by !== 'nobody' && last.by === otherSide(by)) return sayOtherwise(town, of, by);
  if (last?.against && !last.over) return refuse(409, DECIDES, 'changed');
  const word: KeptWord = { says, by, at: Date.now() };
  town.took_place = { ...town.took_place, [keyOf(of[0], codeIn(of[1]))]: word };
  const more = untilWhen(answerBy(word));
  const title = by === 'nobody' ? NOBODY : (TOLD_OF[of[0]]?.[says] ?? TOLD[says]);
  // It stands while it can be answered, in the place of what was told before it.
  const asks = waitingKey(questionOf(of, word));
  const said: Said = { title, more, asks, holds: 'now' };
  const isTold = (one: Concerned): boolean =>
    by === 'nobody' ? isAsked('guest')(one) || isAsked('seller')(one) : isAsked(otherSide(by))(one);
  tell(town, of, one => (isTold(one) ? said : undefined));
}

/** The other side says otherwise: both words stand, and the team decides. */
export function sayOtherwise<K extends Spoken>(town: Town, of: Of<K>, side: Side): void {
  const word = wordOn(town, of[0], codeIn(of[1]));
  if (!word || word.over || word.against || word.by === side || word.by === 'nobody')
    return refuse(409, 'There is nothing to answer any more', 'changed');
  word.against = Date.now();
  const title = 'They say otherwise: our team asks you both';
  tell(town, of, one => (isAsked(otherSide(side))(one) ? { title } : undefined));
}

/** It is settled: by time, by the team, or because who loses by it has said the same. */
export function settled(town: Town, kind: Spoken, code: string): void {
  const word = wordOn(town, kind, code);
  if (word) word.over = Date.now();
}

const DECIDES = 'You say different things: our team decides';

/** Whoever has said it was wrong: it is as if nobody had said anything. */
export function takeBack(town: Town, kind: Spoken, code: string): void {
  const word = wordOn(town, kind, code);
  if (word?.against && !word.over) refuse(409, DECIDES, 'changed');
  const { [keyOf(kind, code)]: _, ...others } = town.took_place ?? {};
  town.took_place = others;
}

/** How the words stand for whoever reads the booking. */
export function readWord(town: Town, kind: Spoken, code: string, may: Says[]): TookPlace | undefined {
  const word = wordOn(town, kind, code);
  const open = word && !word.over ? word : undefined;
  if (!open && !may.length) return undefined;
  return {
    says: open?.says,
    by: open?.by,
    until: open && !open.against ? answerBy(open) : undefined,
    may: may.length ? may : undefined,
  };
}
