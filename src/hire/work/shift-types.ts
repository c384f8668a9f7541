import type { Stars } from '../types';

/** Work that businesses offer to people with a checked profile. */

export type PayUnit = 'shift' | 'hour' | 'day' | 'week' | 'month';

export interface WorkJob {
  id: number;
  kind: 'shift' | 'job';
  title: string;
  /** A key of the work catalogue; empty for any. */
  role: string;
  /** YYYY-MM-DD HH:MM, or empty. */
  starts: string;
  ends: string;
  people: number;
  /** Whole shillings. */
  pay: number;
  pay_unit: PayUnit;
  description: string;
  /** The last day to apply; empty for none. */
  closes: string;
  status: 'open' | 'closed' | 'done';
}

/** As those see it who may apply. */
export interface OpenJob extends WorkJob {
  business: { name: string };
  area: string;
}

export interface JobApplication {
  id: number;
  person: { name: string; photo: string | null; badges: { l: string }[]; stars: Pick<Stars, 'avg'> | null };
  note: string;
  status: 'applied' | 'picked' | 'declined';
}

/** As its business sees it. */
export interface OwnJob extends WorkJob {
  picked: number;
  applied: number;
  apps: JobApplication[];
}

export interface MyApplication {
  /** Whole, so that whoever is picked finds it when it is no longer offered; from some servers only its number. */
  job: OpenJob | { id: number };
  status: JobApplication['status'];
  /** Of the business, for who is picked: international digits. */
  phone?: string;
}

export interface EarningsEntry {
  /** None for work that was done through the app. */
  id?: number;
  /** YYYY-MM-DD */
  day: string;
  what: string;
  amount: number;
}

/** The answer of GET me/work/earnings. */
export interface Earnings {
  /** Whole shillings by month, the newest first: YYYY-MM, or what the server calls it. */
  months: Record<string, number>;
  entries: EarningsEntry[];
  /** A page about saving together. */
  chama: string;
}

/** A course that gives a badge. */
export interface Training {
  title: string;
  provider: string;
  dates?: string;
  place?: string;
  price?: number;
  contact?: string;
  link?: string;
}
