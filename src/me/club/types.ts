/** The answer of GET me/club. */
export interface ClubStatus {
  tier: string;
  trips_12m: number;
  /** None at the top. */
  next: { name: string; trips_to_go: number } | null;
  /** Percent of what is spent that come back as points; they add up. */
  points_pct: number;
  bonus_pct: number;
  /** A point is a shilling off. */
  points: number;
  /** Days in a row on which the word of the day was known. */
  streak: number;
}

/** The answer of GET me/invite. */
export interface InviteCode {
  code: string;
  url: string;
  /** What each side gets after the friend's first trip. */
  points: number;
  /** What that first trip has to cost at least, in shillings. */
  least?: number;
}

/** The answer of GET swahili/today. */
export interface WordOfTheDay {
  word: string;
  meaning: string;
  example: string;
}

/** One row of GET tonight. */
export interface TonightDeal {
  /** The listing's server id. */
  item_id: number;
  title: string;
  business: string;
  /** Whole shillings. */
  was: number;
  now: number;
  /** Percent off. */
  pct: number;
}
