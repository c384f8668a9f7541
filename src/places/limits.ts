/** How much one person can book or buy at once. */

/** People in a search, a booking or a plan. */
export const MOST_PEOPLE = 30;

/** Pieces of one thing. */
export const MOST_PIECES = 50;
