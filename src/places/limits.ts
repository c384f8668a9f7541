/**
 * How much there can be of something: how much one person can book or buy at once, how many photos a page shows, how long
 * a text is, how long something can be changed. Fields and sentences of the app take their numbers from here, and so does
 * the town.
 */

/** People in a search, a booking or a plan. */
export const MOST_PEOPLE = 30;

/** Pieces of one thing. */
export const MOST_PIECES = 50;

/** Of a listing or a place, and of products that are listed at once. */
export const MOST_PHOTOS = 8;
export const MOST_CLIPS = 4;
export const BULK_PHOTOS = 60;

/** Shillings for one night, trip or piece of a listing. */
export const DEAREST = 1_000_000_000;

/** Start times of a listing, among which guests choose. */
export const MOST_TIMES = 8;

/** So many should be there before guests see a listing; the town's team lets a stay with fewer wait. */
export const photosNeeded = (cat: string): number => (cat === 'stay' ? 5 : 3);

/** Of a boat. */
export const BOAT_PHOTOS = 12;
export const BOAT_REELS = 2;

/** On the page of a business, as long as the town's team has not set others. */
export const GALLERY_PHOTOS = 12;
export const GALLERY_VIDEOS = 6;

/** On the page of somebody who is hired. */
export const PROFILE_PHOTOS = 12;
export const MOST_ROLES = 6;

/** So long after posting the writer of a post can change it. */
export const EDIT_HOURS = 24;

/** The least that somebody can pay in or give, in shillings. */
export const LEAST_KES = { tip: 50, runner: 50, gift: 500, card: 100, pass: 50 } as const;

/** Of the calendar that a listing has on another site: events, and those that come again and again. */
export const CALENDAR = { events: 2000, repeated: 100 } as const;

/** Products in a shop's sheet, and its bytes. */
export const SHEET = { rows: 500, bytes: 2_000_000 } as const;

/** Things that are asked about at once, each of them on each day. */
export const MOST_ASKED = 20_000;

/**
 * What wakes or costs somebody else, within an hour: so often one side asks for it, and so often one number is asked. Many
 * people can share one line, and codes are asked for before anybody is known.
 */
export const AN_HOUR = {
  codes: { by: 60, to: 6 },
  payments: { by: 20, to: 6 },
  invitations: { by: 20, to: 6 },
  /** Boats and people, also those that are called off again. */
  calls: { by: 20, to: 20 },
  /** To a business that somebody has never written to, or to all who sell something. */
  questions: { by: 30, to: Number.POSITIVE_INFINITY },
} as const;

/**
 * What one person can have at a time without having paid: reservations, seats in shared boats, boats and people called, and
 * people who are asked to come on a day.
 */
export const AT_ONCE = { stays: 3, bookings: 10, seats: 12, rides: 3, calls: 3, hires: 8 } as const;

/** Letters of what people write, by what it is. Up to `SHORT_TEXT` a name is only for what several places ask. */
export const LETTERS = {
  /** Whatever else is no short text: its field may take less. */
  long: 20_000,
  post: 2000,
  reply: 1000,
  message: 1000,
  review: 1000,
  /** To businesses nearby and to Yavo, also about a whole trip. */
  question: 600,
  request: 600,
  event: 1200,
  complaint: 1500,
  /** Of a place on the map. */
  story: 6000,
  /** Of somebody or something that moves on the map. */
  figure: 600,
  /** What pages say: of a listing, a business, somebody who is hired. */
  listing: 5000,
  business: 3000,
  worker: 800,
  /** From which the writer makes such a page. */
  toWriter: 1500,
  shift: 800,
  job: 600,
  /** Notes to whoever comes. */
  toCaptain: 500,
  toWorker: 400,
  dayTrip: 1000,
  groupNeeds: 1000,
  shoppingList: 1000,
  /** A piece that is made as its buyer wants it. */
  ownVersion: 600,
  gift: 300,
} as const;
