import type { Standstill } from '../../src/server/types';
import { byDay } from '../store/by-day';
import type { Town } from '../store/town';

declare module '../store/town' {
  interface Town {
    /** What the team has said last, also when that is over. */
    standstill?: Standstill;
  }
}

/** What stands still in the whole town, each until when the team has said: who sails, sells, pays or waits asks here. */

/** Until when; 0 for what works. */
export function stillUntil({ standstill = {} }: Town, what: keyof Standstill): number {
  const until = standstill[what] ?? 0;
  return until > Date.now() ? until : 0;
}

/** The same for every phone. */
export const standstillIn = (town: Town): Standstill => ({
  boats: stillUntil(town, 'boats') || undefined,
  mpesa: stillUntil(town, 'mpesa') || undefined,
});

/** Whoever was without a network has so long to find what waits for them. */
const FOUND = 30 * 60_000;

/** M-Pesa goes by the network of the phones: while it is gone nobody can answer, and has let nobody down. */
export const canAnswer = ({ standstill = {} }: Town): boolean =>
  (standstill.mpesa ?? 0) + FOUND <= Date.now();

/** Whoever could not pay has so long once they can, and not at night. */
const AFTERWARDS = 3 * 3_600_000;

/** Until when something can be paid that was kept until then: hours in which nobody can pay don't count. */
export function payableUntil(town: Town, until: number): number {
  const works = stillUntil(town, 'mpesa');
  return works && until < works + AFTERWARDS ? byDay(works, 0, Number.POSITIVE_INFINITY) + AFTERWARDS : until;
}
