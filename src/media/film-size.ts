/** The largest film that is taken, MB. */
export const LARGEST_FILM = 60;
