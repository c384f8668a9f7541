import type { Listing } from '../store/town';

declare module '../store/town' {
  interface Details {
    /** The team has looked whether all of it is halal, as its kitchen says. */
    halal_seen?: boolean;
  }
}

/** Guests read that food is halal once the team has looked; what was on sale before the app asked was looked at. */
export const isHalal = ({ halal, more }: Listing): boolean =>
  halal === true && (more?.attrs?.halal !== true || more.halal_seen === true);

/** A kitchen says so, and nobody has looked yet. */
export const saysHalal = ({ halal, more }: Listing): boolean =>
  halal === true && more?.attrs?.halal === true && more.halal_seen === undefined;
