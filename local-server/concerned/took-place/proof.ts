import type { Says, Side } from '../../../src/places/orders/took-place';
import type { OrderCase } from '../../../src/staff/reports/types';
import type { Ask } from '../../asking/ask';
import type { MoneyBack } from '../../market/orders/money-back';
import type { Town } from '../../store/town';
import type { Waiting } from '../../store/waiting';
import { kindNames, kindOf } from '../kind';
import type { Bookings } from '../people';
import type { Spoken } from './words';

/** How it is known of a booking that it took place, whose word that is, and what the town's team can give back of it. */
export interface Proof<B> {
  /** Its guest pays from hand to hand: the team says who is right, and no money goes anywhere. */
  free?: true;
  find(town: Town, code: string): B | undefined;
  /** For which side somebody speaks; nothing for everybody else. */
  sideOf(ask: Ask, booked: B): Side | undefined;
  /** What that side can say of it now: only what can be true. */
  may(town: Town, booked: B, side: Side): Says[];
  /** Its guest says that they have had it. */
  had(town: Town, booked: B): void;
  /** Its guest says that they were not there, where its other side has said so: what that changes at once. */
  denied?(town: Town, booked: B): void;
  /** The team has decided: whoever provided it gets the money, or what has not gone back of it; else all of it went back. */
  decided(town: Town, booked: B, isPaid: boolean): void;
  /** Nobody has said otherwise. Gives where money stands that goes back. */
  stands(town: Town, booked: B, says: Says): string;
  /** Who waits for it, as the team reads them. */
  waits(town: Town, booked: B): Pick<Waiting, 'person' | 'name' | 'phone' | 'what' | 'link' | 'since'>;
  /** What the team reads of it; `left` can still go back. */
  facts(town: Town, booked: B): Omit<OrderCase['order'], 'hold' | 'hold_reason'> & { left: number };
  /** What went back already, and the part that the team gives back now. */
  refunds(booked: B): readonly MoneyBack[];
  back(town: Town, booked: B, back: MoneyBack): void;
}

/** Its money is held while the team looks into it. */
export interface Held {
  payout_hold?: string;
}

export type AnyBooked = Bookings[Spoken] & Held;

/** A booking of any kind by its code, with all that is asked of it. */
export function bookedWith(
  town: Town,
  code = '',
): { kind: Spoken; booked: AnyBooked; proof: Proof<AnyBooked> } | undefined {
  for (const kind of kindNames()) {
    const proof = kindOf(kind).proof as Proof<AnyBooked> | string;
    const booked = typeof proof === 'string' ? undefined : proof.find(town, code);
    if (booked) return { kind: kind as Spoken, booked, proof: proof as Proof<AnyBooked> };
  }
  return undefined;
}
