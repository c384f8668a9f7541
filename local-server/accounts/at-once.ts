import { AT_ONCE } from '../../src/places/limits';
import { refuse } from '../asking/ask';

/** What costs nothing, and keeps a place from others or calls them: somebody has a few of it at a time. */

const ENOUGH: Record<keyof typeof AT_ONCE, (most: number) => string> = {
  stays: most => `You hold ${most} stays that are not paid: pay one or let one go`,
  bookings: most => `You hold ${most} bookings that are not paid: pay one or let one go`,
  seats: most => `You keep up to ${most} seats without paying: use your Boat Pass, or let some go`,
  rides: most => `You have asked for ${most} boats: wait for them, or cancel one`,
  calls: most => `You have called ${most} people: wait for them, or call one off`,
  hires: most => `You have asked ${most} people to come: wait for an answer, or take one back`,
};

/** Refuses more than that; `has` is what they have with the new one. */
export function notTooMany(what: keyof typeof AT_ONCE, has: number): void {
  if (has > AT_ONCE[what]) refuse(409, ENOUGH[what](AT_ONCE[what]));
}
