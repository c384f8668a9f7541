import type { Promised } from '../../places/orders/promised';
import type { StaffRole } from '../../server/types';

/** What a business takes in a week. */
export interface WeekSum {
  bookings: number;
  earned: number;
}

/** The answer of GET provider/week. */
export interface BusinessWeek {
  checked: boolean;
  tier: { tier: string; until: string };
  week: WeekSum;
  last_week: WeekSum;
  /** Requests and new bookings without an answer. */
  waiting: number;
  /** What is to be paid out, and what of it is on hold; only for its owners. */
  ledger?: { balance: number };
  held?: number;
  reviews_30d: { n: number; avg?: number };
  promo_clicks: number;
  /** Bookings of the last four months by weekday, Monday first. */
  busy_days: number[];
  top: { title: string; n: number; s: number }[];
}

/** The answer of GET provider/items/<id>/days. */
export interface OpenDays {
  closed: string[];
  booked: string[];
  /** The whole business is closed. */
  shut?: string[];
}

export interface PriceRule {
  id: number;
  label: string;
  /** Percent; a discount is less than nothing. */
  pct: number;
  kind: 'season' | 'lastminute';
  starts: string;
  ends: string;
  /** The one listing that it is about; absent for all. */
  item?: string;
  /** Listings that have a season of their own on some of these days. */
  meets?: PriceMeeting[];
}

/** What a listing costs on the first day that two seasons name. */
export interface PriceMeeting {
  title: string;
  day: string;
  price: number;
}

/** Somebody who works for the business. */
export interface BizStaff {
  user_id: number;
  name: string;
  /** International digits. */
  phone: string;
  role: StaffRole;
  /** They have not said yes yet. */
  asked?: boolean;
}

export interface OwnJob {
  id: number;
  title: string;
  status: 'open' | 'closed';
  apps: { name: string; phone: string; note: string }[];
}

export const JOB_KINDS = [
  'househelp',
  'cook',
  'captain',
  'guide',
  'porter',
  'laundry',
  'builder',
  'fundi',
  'gardener',
  'other',
] as const;

/** What a business can pay for by the month. */
export interface Plan {
  id: string;
  name: string;
  /** Whole shillings a month, 0 for free. */
  kes: number;
  has: string[];
}

/** The answer of GET provider/today. */
export interface DaySheet {
  date: string;
  list: Promised[];
  /** For whom somebody waits today, the first to end first. */
  waits?: WaitsToday[];
}

/** Something that somebody should see to today. */
export interface WaitsToday {
  title: string;
  what: string;
  /** YYYY-MM-DD HH:MM in town time. */
  at: string;
  link: string;
}

/** The answer of GET provider/referrals. */
export interface Referrals {
  /** The business's share of the town's commission, percent. */
  pct: number;
  bookings: number;
  earned: number;
  link: string;
}
