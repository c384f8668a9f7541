import { withHour } from '../../places/sharing/same-thing';
import type { PlanBooking } from './types';

/**
 * The record of what friends have paid of what they share. Each person has an entry of their own for a thing, so that two
 * who pay for the same one at once are both there. Older phones write one entry for a thing, whoever has paid.
 */
export type Paid = Record<string, PlanBooking>;

export const entryOf = (thing: string, who: number): string => `${thing}#${who}`;
export const thingOf = (entry: string): string => entry.split('#')[0]!;

/** Who has booked two boats of a day has an entry for each. */
export const alsoAt = (entry: string, time: string): string => `${entry}#${time}`;

/** What an entry is about, with its hour, as `isSame` compares it. */
export const thingAt = (entry: string, { time }: PlanBooking): string => withHour(thingOf(entry), time);

/** What is new by entry, and null for what is no longer booked. */
export type PaidChanges = Record<string, PlanBooking | null>;

export const withChanges = (paid: Paid | undefined, changes: PaidChanges): Paid =>
  Object.fromEntries(
    Object.entries({ ...paid, ...changes }).filter(
      (entry): entry is [string, PlanBooking] => entry[1] !== null,
    ),
  );
