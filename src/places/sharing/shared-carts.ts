import type { Paid } from '../../plan/trip-plan/paid';
import { kept } from '../../server/account/kept';
import { townDay } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';

/** Carts that friends have, too: under its token the server keeps who has paid for what. */
export interface SharedCart {
  token: string;
  /** When it was shared last, ms. */
  at: number;
  /** What lies in it, by `thingKey`. */
  things: string[];
  /** For how many each of them is, as `countOf` counts. */
  many?: Record<string, number>;
  /** What friends have booked of it, and what they were told is booked here. */
  booked: Paid;
  told: Paid;
  /** Orders that were there before their thing was shared; those without a day are not meant. */
  before: string[];
}

/** A thing on its day; what is bought without one has none. */
export const thingKey = (srvId: number | undefined, day?: string | null): string => `${srvId}@${day ?? ''}`;

const store = kept<SharedCart[]>('qz-shared-carts', [], (own, before) => [...own, ...before]);

const MOST = 5;
/** What has no day is of interest for so long, days. */
const KEPT = 14;

const isAhead = ({ things, at }: SharedCart): boolean =>
  things.some(key => key.split('@')[1]! >= townDay()) || townDay(KEPT, at) > townDay();

export const sharedCarts = (): SharedCart[] => store.get().filter(isAhead);

/** Keeps what is new of a shared cart. */
export function keepShared(token: string, more: Partial<SharedCart>): void {
  const all = sharedCarts();
  const known = all.find(one => one.token === token);
  const cart = { token, at: now(), things: [], booked: {}, told: {}, before: [], ...known, ...more };
  for (const list of ['things', 'before'] as const)
    cart[list] = [...new Set([...(known?.[list] ?? []), ...cart[list]])];
  cart.many = { ...known?.many, ...more.many };
  store.set((known ? all.map(one => (one === known ? cart : one)) : [cart, ...all]).slice(0, MOST));
}
