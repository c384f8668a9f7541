/** What the boards of the town's culture hold. Times are town time, YYYY-MM-DD HH:MM. */

/** A carved door that somebody has found. */
export interface DoorFind {
  id: number;
  photo: string;
  style: string;
  note: string;
  who: string;
  /** Its day. */
  created_at: string;
  /** For others only roughly. */
  lat: number;
  lng: number;
  /** The viewer has posted it. */
  mine: boolean;
}

/** What the carving of a door looks like, as far as the photo tells. */
export interface DoorStyle {
  style?: string;
  why?: string;
}

/** A recording of the town. */
export interface CultureSound {
  id: number;
  title: string;
  url: string;
  who: string;
  /** Its day. */
  created_at: string;
  /** For others only roughly. */
  lat: number;
  lng: number;
  mine: boolean;
}

export interface CleanUp {
  photo: string;
  village: string;
  bags: number;
  people: number;
  who: string;
  created_at: string;
}

export interface CleanUpBoard {
  /** This month, the best first. */
  villages: { village: string; bags: number }[];
  recent: CleanUp[];
}

/** What waits for the team. */
export interface CultureQueue {
  cleanups: (Pick<CleanUp, 'photo' | 'village' | 'bags' | 'who'> & { id: number; note: string })[];
  sounds: Pick<CultureSound, 'id' | 'title' | 'url' | 'who'>[];
}

export interface Recipe {
  id: number;
  title: string;
  photo?: string;
  shop: { name: string; slug: string };
  /** The cooking class of the business, by its id on the server. */
  item_id?: number;
  serves?: number;
  /** One a line. */
  ingredients: string;
  steps: string;
}

export interface DonkeyProfile {
  name: string;
  photo: string;
  story: string;
  /** An address that begins with "https:", or a business. */
  sponsor?: string;
}

/** The code with which shopkeepers count a guest's greetings. */
export interface GreetingCode {
  code: string;
  /** How many shops the guest has greeted. */
  greeted: number;
}

/** The pictures that a business has posted in the last 24 hours. */
export interface BizStory {
  slug: string;
  name: string;
  logo: string;
  lat?: number;
  lng?: number;
  items: { id: number; photo: string; caption: string; at: string }[];
}

/** What the sea gives and when the town celebrates. */
export interface SeaInfo {
  fish: { text: string; created_at: string }[];
  seasons: string;
  festivals: {
    /** First and last day. */
    from: string;
    to: string;
    name: string;
    emoji?: string;
    line?: string;
    theme?: string;
  }[];
}
