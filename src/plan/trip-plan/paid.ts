import type { PlanBooking } from './types';

/**
 * The record of what friends have paid of what they share. Each person has an entry of their own for a thing, so that two
 * who pay for the same one at once are both there. Older phones write one entry for a thing, whoever has paid.
 */
export type Paid = Record<string, PlanBooking>;

export const entryOf = (thing: string, who: number): string => `${thing}#${who}`;
export const thingOf = (entry: string): string => entry.split('#')[0]!;

/** What is new by entry, and null for what is no longer booked. */
export type PaidChanges = Record<string, PlanBooking | null>;

export const withChanges = (paid: Paid | undefined, changes: PaidChanges): Paid =>
  Object.fromEntries(
    Object.entries({ ...paid, ...changes }).filter(
      (entry): entry is [string, PlanBooking] => entry[1] !== null,
    ),
  );
