/** The answer of GET provider/todo. */
export interface ToDo {
  business: string;
  all_clear: boolean;
  items: {
    title: string;
    go: string;
    n: number;
    list: string[];
    /** One thing for which somebody waits: when it should be seen to, in town time, and what opens it. */
    at?: string;
    link?: string;
    /** The booking that is not promised before that. */
    code?: string;
  }[];
}

/** The answer of GET provider/google-kit. */
export interface GoogleKit {
  steps: string[];
  name: string;
  category: string;
  description: string;
  phone: string;
  website: string;
  area: string;
  pin?: { lat: number; lng: number };
  /** By day: when it opens and closes, or a text. */
  hours?: Record<string, [opens: string, closes: string] | string> | string;
  photos: string[];
  sync: string;
}

/** The answer of GET ramadan. */
export interface Ramadan {
  /** First and last day, while it lasts. */
  from?: string;
  to?: string;
  /** Town time, HH:MM. */
  iftar?: string;
  suhoor_ends?: string;
  /** How to be a good guest. */
  quiet: string;
  /** Businesses with food in the day. */
  open: { slug: string; name: string; area: string }[];
}

/** Who meets the guest of an order. */
export interface MeetingPlan {
  name: string;
  photo: string;
  /** YYYY-MM-DD HH:MM in town time. */
  at: string;
  sign: string;
  mark?: string;
}
