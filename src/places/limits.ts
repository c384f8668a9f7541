/** How much there can be of something: how much one person can book or buy at once, how many photos a page shows, how long something can be changed. */

/** People in a search, a booking or a plan. */
export const MOST_PEOPLE = 30;

/** Pieces of one thing. */
export const MOST_PIECES = 50;

/** Of a listing. */
export const MOST_PHOTOS = 8;
export const MOST_CLIPS = 4;

/** So long after posting the writer of a post can change it. */
export const EDIT_HOURS = 24;

/** Photos on the page of somebody who is hired. */
export const PROFILE_PHOTOS = 12;
