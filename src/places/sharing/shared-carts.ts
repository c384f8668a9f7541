import type { Paid } from '../../plan/trip-plan/paid';
import { kept } from '../../server/account/kept';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { isSameThing, sameDay, wantedNow } from './same-thing';

/** Carts that friends have, too: under its token the server keeps who has paid for what. */
export interface SharedCart {
  token: string;
  /** When it was shared last, ms. */
  at: number;
  /** What lies in it, by `thingKey`. */
  things: string[];
  /** The keys by which all carts know these lines, also those that have left by now. */
  lines?: string[];
  /** For how many each of them is, as `countOf` counts. */
  many?: Record<string, number>;
  /** What friends have booked of it, and what they were told is booked here. */
  booked: Paid;
  told: Paid;
  /** Orders that were there before their thing was shared; those without a day are not meant. */
  before: string[];
}

const store = kept<SharedCart[]>('qz-shared-carts', [], (own, before) => [...own, ...before]);

const MOST = 5;
/** What has no day is of interest for so long, days. */
const KEPT = 14;

const isAhead = ({ things, at }: SharedCart): boolean =>
  things.some(key => key.split('@')[1]! >= townDay()) || townDay(KEPT, at) > townDay();

export const sharedCarts = (): SharedCart[] => store.get().filter(isAhead);

/** The same thing and day as friends share it last: two boats of a day are two. */
export const sharedAs = (thing: string): string[] =>
  sharedCarts()
    .map(({ things }) => sameDay(things, thing))
    .find(({ length }) => length) ?? [];

/** For how many friends share a thing; none where no cart has it. */
export function sharedFor(thing: string): number | undefined {
  const all = sharedCarts().flatMap(({ many = {} }) => Object.entries(many));
  return all.find(([key]) => isSameThing(key, thing, () => sharedAs(thing)))?.[1];
}

/** Keeps what is new of a shared cart. */
export function keepShared(token: string, more: Partial<SharedCart>): void {
  const all = sharedCarts();
  const known = all.find(one => one.token === token);
  const cart = { token, at: now(), things: [], booked: {}, told: {}, before: [], ...known, ...more };
  cart.before = [...new Set([...(known?.before ?? []), ...cart.before])];
  cart.things = wantedNow(known?.things ?? [], cart.things);
  cart.lines = [...new Set([...(known?.lines ?? []), ...(cart.lines ?? [])])];
  const many = Object.entries({ ...known?.many, ...more.many });
  cart.many = Object.fromEntries(many.filter(([thing]) => cart.things.includes(thing)));
  store.set((known ? all.map(one => (one === known ? cart : one)) : [cart, ...all]).slice(0, MOST));
}
