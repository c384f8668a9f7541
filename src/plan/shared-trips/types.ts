import type { Told } from '../../places/orders/took-place';

/** One open trip of the list. */
export interface SharedTripRow {
  token: string;
  title: string;
  photo: string;
  days: number;
  start: string;
  /** How many businesses it is put together from. */
  providers: number;
  left: number;
  /** Shillings a person: what its parts cost by themselves, and what the trip costs. */
  normal: number;
  price: number;
  /** Per cent. */
  save_pct: number;
}

export interface SharedTripPart {
  /** The number of its day. */
  day: number;
  what: string;
  /** When and where the guests are met: HH:MM, and a place in words. */
  time?: string;
  where?: string;
  by: string;
  /** Whom those who have joined call, in international digits. */
  phone?: string;
  /** The page of the business. */
  slug?: string;
  on_app: boolean;
  /** The team has checked the business. */
  vetted?: boolean;
  normal: number;
  guest: number;
}

/** A trip that several businesses have made cheaper together. */
export interface SharedTrip extends Omit<SharedTripRow, 'providers'> {
  end: string;
  save: number;
  intro: string;
  parts: SharedTripPart[];
  community?: { line: string; causes: string[] } | null;
  taken: number;
  min: number;
  going: boolean;
  mine?: ({ people: number; status: string } & Told) | null;
}

/** Where the money for the community goes. */
export interface Giving {
  how: string;
  set_aside: number;
  sent: number;
  causes: { name: string; slug?: string; what: string; url?: string }[];
  gifts: { sent_on: string; amount: number; cause: string; note?: string }[];
}

/** One part that a business is asked for. */
export interface AskedPart {
  i: number;
  what: string;
  /** YYYY-MM-DD, and when and where the guests are met. */
  day?: string;
  time?: string;
  where?: string;
  normal: number;
  partner: number;
  /** What arrives of it for each guest. */
  gets?: number;
  /** Per cent below the usual price. */
  off: number;
  agreed: boolean;
  give: boolean;
}

/** Somebody with an account who has joined a trip, and for how many. */
export interface TripGuest extends Told {
  name: string;
  phone: string;
  people: number;
}

/** The trips that ask for a business. */
export interface TripAsks {
  /** Per cent that it may give to the community. */
  give_pct: number;
  list: {
    id: number;
    title: string;
    start: string;
    min: number;
    max: number;
    with: string[];
    /** It takes place: so many come, with those who have an account here. */
    going?: { people: number; guests: TripGuest[] };
    mine: AskedPart[];
  }[];
}
