import type { OrderStatus } from '../market/types';
import type { BoatForecast } from '../places/orders/boat-forecast';
import type { Facts } from '../places/orders/booking-note';
import type { MonthSum } from '../places/orders/months';
import type { TookPlace } from '../places/orders/took-place';
import type { Counts } from '../places/prices/counted';
import type { Clip, ClosedDays } from '../places/types';
import type { TripGuest } from '../plan/shared-trips/types';
import type { CheckedChange, ShopWork } from '../server/types';
import type { ListingStatus } from '../wizard/types';

/** Tabs of the web dashboard whose work the app can do as well. */
export type DashboardScreen =
  'till' | 'trips' | 'tasks' | 'inbox' | 'ads' | 'tools' | 'money' | 'extras' | 'rules';

/** How a business gets its money. */
export interface Payout {
  method?: 'mpesa' | 'till' | 'paybill' | 'bank';
  phone?: string;
  till?: string;
  paybill?: string;
  account?: string;
  bank?: { bank?: string; branch?: string; account_name?: string; account_no?: string };
  name?: string;
  /** Confirmed by the team on the phone. */
  verified?: boolean;
  /** When it was changed; none once confirmed. */
  changed_at?: string | null;
}

/** A business as its owner edits it: the answer of GET and PATCH provider/profile. */
export interface ProviderProfile {
  slug: string;
  name: string;
  status: string;
  verified: boolean;
  kind: string;
  category: string;
  subcategory: string;
  tagline: string;
  bio: string;
  choices: { languages: Record<string, string>; amenities: string[] };
  languages: string[];
  amenities: string[];
  phone: string;
  whatsapp: string;
  email: string;
  socials: Record<string, string>;
  logo: string;
  cover: string;
  gallery: string[];
  videos: Clip[];
  /** How many photos and videos the town's team allows. */
  most?: { photos: number; videos: number };
  lat: number | null;
  lng: number | null;
  building: string;
  area: string;
  hours: string;
  closed: ClosedDays[];
  payout: Payout;
  commission_pct: number;
  completeness: { score: number; missing: { key: string; label: string }[] };
  check: { state: string; note: string };
  /** What was changed since the team gave the badge, and waits for it. */
  changes?: CheckedChange[];
  /** What a member of its staff may do; absent for its owner. */
  reach?: ShopWork[];
  /** Goes back with a change: the server tells by it whether somebody else has changed the profile since. */
  mark?: string;
  /** In answers to a change: the fields that it changed. */
  saved?: string[];
}

/** A first profile, written out of a note: the answer of POST provider/ai/profile. */
export interface ProfileDraft {
  tagline: string;
  bio: string;
  kind: string;
  amenities: string[];
  /** Language codes. */
  languages: string[];
  /** What guests may still ask. */
  questions: string[];
}

/** One of a business's own listings, in the answer of GET provider/items. */
export interface OwnItem {
  id: number;
  title: string;
  cat: string;
  /** The fine kind, a section and a type. */
  kind: string;
  price: number;
  unit: string;
  status: ListingStatus;
  /** None when nobody counts. */
  stock: number | null;
  photos: string[];
  /** Goes back with a quick change. */
  mark?: string;
}

/** What fills a month: the answer of GET provider/calendar. */
export interface ProviderMonth {
  orders: { date_for: string }[];
  /** Times taken on other sites, from the first day to the day after the last. */
  blocks: { start: string; end: string }[];
}

/** A booking as the business sees it, in the answer of GET provider/orders. */
export interface BusinessOrder {
  code: string;
  status: OrderStatus;
  item: { id?: number; title: string };
  /** `about` is what guests tell of themselves. */
  client: { name: string; phone: string; about?: string };
  /** The guest has no account: nothing can be sent to them here. */
  by_phone?: true;
  qty: number;
  counts?: Counts;
  /** What the guest pays, and what of it the business gets, which its staff do not see. */
  amount: number;
  provider_amount?: number;
  date_for: string | null;
  time?: string | null;
  /** When the guests of a house leave. */
  last_day?: string;
  /** The guest comes to the shop for it. */
  picked_up?: true;
  /** It is packed for a delivery, and done once that has arrived. */
  brought?: true;
  /** Food: it moves in My kitchen. */
  cooked?: true;
  note: string;
  /** What the note says, in fields. */
  facts?: Facts;
  /** What has gone back to the guest, and the sums in which it did. */
  refunded?: number;
  due_back?: number;
  sums_back?: number[];
  /** It went back after the business had its money: so much is taken from the next payout. */
  taken?: number;
  /** What goes back when the business cancels it. */
  all_back?: number;
  /** What the rule gives back when the guest wishes to cancel, where that is a part. */
  by_rule?: number;
  /** What was said of it, and what its business can say now. */
  took?: TookPlace;
  /** A trip to come: the guest can be told that it is too windy, or was told, or asked for another reason, and chooses another day. */
  wind?: 'can tell' | 'told' | 'asked';
  /** So many bookings of the same sail are told together, where it is more than this one. */
  together?: number;
  /** Its boat may stay in on its day. */
  forecast?: BoatForecast;
  /** Its boat or the business may not work just now: it goes ahead, or the money goes back. */
  lacks?: true;
  custom?: string;
  deposit?: boolean;
  /** It is made for its guest, who waits to hear that it is ready; and then, that it is. */
  being_made?: true;
  ready?: true;
  /** Its guest must have had it: the money comes once the business says so. */
  unsaid?: true;
  /** What is still to be collected from the guest, and what they have paid from hand to hand. */
  left?: number;
  cash?: number;
  /** What of that the business gives back itself. */
  cash_back?: number;
  ship_to?: { name: string; address: string; country: string; phone: string; kg?: number } | null;
  /** The freight that the guest has paid: the business pays the carrier with it. */
  ship_fee?: number;
  /** What of the amount the guest has rounded up: no business gets it. */
  donation?: number;
  carrier?: string;
  tracking?: string;
  /** Goes back with an answer: it is for the booking as it was read. */
  mark?: string;
  /** Its part of a trip that several businesses offer together: where its guests are met, and who they are. */
  trip?: {
    id: number;
    title: string;
    where?: string;
    guests: TripGuest[];
    /** The business can still call its part off: with the whole trip, unless that has begun. */
    ahead?: true;
    begun?: true;
  };
}

export interface Ledger {
  earned: number;
  paid_out: number;
  balance: number;
  /** The part of the balance that comes later: bookings are still ahead, or the team looks into them. */
  held: number;
  /** What guests who have paid a deposit still have to pay. */
  left?: number;
  /** Went back to guests after it was paid out: the next payout is so much smaller. */
  taken?: number;
  /** The day, YYYY-MM-DD, from which more can be sent: that booking has taken place by then. */
  next?: { day: string; kes: number };
  months?: MonthSum[];
}

/** What finishes a business or a listing; a step leads to a tab of the studio or to a step of the wizard. */
export interface FinishStep {
  label: string;
  done: boolean;
  tab?: string;
  item?: number;
  step?: number;
  key?: string;
}
export interface Finishing {
  done: number;
  of: number;
  pct: number;
  steps: FinishStep[];
}
