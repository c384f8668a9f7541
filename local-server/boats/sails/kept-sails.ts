import type { RefundState, Sail, SailKind } from '../../../src/boats/sails/types';
import { momentOf } from '../../../src/shell/calendar/dates';
import { refuse } from '../../asking/ask';
import type { Held } from '../../concerned/took-place/words';
import { sharing } from '../../store/lists';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    sails?: KeptSail[];
    sail_seats?: KeptSailSeat[];
  }
}

declare module '../../market/paying/kept-prompts' {
  interface Buys {
    seats: { seats: SeatLine[] };
  }
}

/** Sails and their seats, as they are kept. */

/** Seats of one person on one sail. */
export interface KeptSailSeat {
  id: number;
  /** The sail's token. */
  sail: string;
  person: number;
  seats: number;
  /** Somebody comes along to help, on a seat that costs nothing. */
  care: boolean;
  /** False for a seat that is only held, on a private sail. */
  paid: boolean;
  /** Without what the team has given back of it. */
  amount: number;
  part_back?: number;
  /** Points that have paid for it, beside the amount. */
  points?: number;
  /** Points that it brought its guest. */
  earned?: number;
  /** The phone that paid, in international digits. */
  phone: string;
  receipt: string;
  paid_at?: number;
  refund?: RefundState;
  /** The money came when it could not be used. */
  unused?: 'twice' | 'gone';
}

/** Seats that a payment is for. */
export interface SeatLine extends Pick<KeptSailSeat, 'sail' | 'seats' | 'care' | 'amount' | 'points'> {
  /** So many they had paid when they asked for these: whoever has more by now has paid twice. */
  had?: number;
}

export const seatsIn = (town: Town): KeptSailSeat[] => town.sail_seats ?? [];

const bySail = sharing(({ sail }: KeptSailSeat) => sail);

/** The seats that somebody has on a sail, or had. */
export const seatsFor = (town: Town, { token }: Pick<KeptSail, 'token'>): readonly KeptSailSeat[] =>
  bySail(seatsIn(town), token);

/** Why a sail does not go: the team decides on the first two, the clock on the next two, its guests on the last one. */
export type WhyOff = 'weather' | 'team' | 'few' | 'captain' | 'guests';

export interface KeptSail
  extends Held,
    Pick<Sail, 'token' | 'kind' | 'day' | 'at' | 'jetty' | 'mode' | 'seats' | 'min'> {
  /** Shillings for a seat of a shared sail, and for the whole boat. */
  seat_price: number;
  boat_price: number;
  /** The id of the business that sails. */
  captain: number | null;
  /** The boat of its fleet; none where it has registered none. */
  boat?: number;
  /** Who started it; 0 for the town itself. */
  host: number;
  hoped: string[];
  /** Seats of guests who have no account here. */
  others: number;
  sample?: boolean;
  off?: WhyOff;
  off_at?: number;
  /** The town has called it off for the weather, and nobody by hand. */
  kept_in?: true;
  /** Captains have heard that it waits for one of them. */
  called?: true;
  /** When a captain of the practice town takes it by himself. */
  takes?: number;
  /** When it is settled whether it goes. */
  decides?: number;
}

export const sailsOf = (town: Town): KeptSail[] => town.sails ?? [];

export const sailWith = (town: Town, token = ''): KeptSail =>
  sailsOf(town).find(sail => sail.token === token) ?? refuse(404, 'This sail is no longer listed');

export const HOUR = 3_600_000;

export const leaves = ({ day, at }: Pick<KeptSail, 'day' | 'at'>): number => momentOf(`${day} ${at}`);

/** A boat is promised for it. */
export const isOnBoat = (sail: KeptSail, boat: number): boolean =>
  sail.boat === boat && !sail.off && leaves(sail) > Date.now();

/** After so many hours a boat is back for whatever is next. */
const OUT: Partial<Record<SailKind, number>> = { day: 6 };
const USUAL = 3;

export const isBack = (sail: KeptSail): number => leaves(sail) + (OUT[sail.kind] ?? USUAL) * HOUR;
