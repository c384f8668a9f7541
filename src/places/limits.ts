/** How much of a thing goes at once, for the app and the town's server alike. */

/** People in a search, a booking or a plan. */
export const MOST_PEOPLE = 30;

/** Pieces of one thing that somebody buys. */
export const MOST_PIECES = 50;

/** People on one airport boat. */
export const MOST_ABOARD = 12;
