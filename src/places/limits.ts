/** Limits of the app and the town's server alike. */

/** At or below this height of the sea the shore path between town and Shela is dry, metres. */
export const SHORE_DRY = -0.3;

/** People in a search, a booking or a plan. */
export const MOST_PEOPLE = 30;

/** Pieces of one thing that somebody buys. */
export const MOST_PIECES = 50;

/** People on one airport boat. */
export const MOST_ABOARD = 12;

/** The largest film that is taken, MB. */
export const LARGEST_FILM = 60;

/** Days ahead on which somebody can start a sail. */
export const SAILS_AHEAD = 120;

/** A host can follow a guest on their walk home for so long, ms. */
export const WALK_LASTS = 2 * 3_600_000;
