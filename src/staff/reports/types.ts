import type { Payout } from '../../business/types';
import type { OrderStatus } from '../../market/types';
import type { TookPlace } from '../../places/orders/took-place';
import type { TeamWait } from '../../server/account/desks';

/** What the team reads about the town and its money. All amounts are whole shillings, all times are town times. */

/** What a month has brought: the answer of GET team/report. */
export interface FunderReport {
  /** YYYY-MM */
  month: string;
  local_income: number;
  bookings: number;
  booking_value: number;
  boat_trips: { n: number; kes: number };
  hires: { n: number; kes: number };
  businesses: { live: number; new: number; women_pct: number; youth_pct: number; checked: number };
  workers: number;
  donations: number;
  donations_to: string;
  /** Stories added. */
  heritage: number;
  reports: number;
  note: string;
}

/** What somebody reported: what they saw outside, or what is wrong with something in the app. */
export interface FieldReport {
  id: number;
  kind:
    | 'safety'
    | 'environment'
    | 'donkey'
    | 'rubbish'
    | 'other'
    | 'post'
    | 'item'
    | 'parcel'
    | 'comment'
    | 'doors'
    | 'sounds';
  note: string;
  /** The words of what it is about, and the link that opens it. */
  about?: string;
  link?: string;
  /** The number or address under which whoever reported it is reached. */
  contact?: string;
  /** Empty for somebody without an account. */
  by_name: string;
  created_at: string;
  status: 'new' | 'done';
  /** The colleague who sees to it just now. */
  at_it?: string;
  lat?: number | null;
  lng?: number | null;
  photo?: string;
}

/** An advert that a business has booked and the team has not put live yet. */
export interface WaitingPromo {
  id: number;
  title: string;
  biz: string;
  starts: string;
  ends: string;
  /** 2 means paid, 1 not paid yet. */
  pending: 1 | 2;
  line: string;
}

/** Everything about one booking. */
export interface OrderCase {
  order: {
    code: string;
    item: { title: string };
    amount: number;
    client: { name: string; phone: string };
    provider: { name: string; phone?: string };
    status: OrderStatus;
    receipt: string | null;
    /** Its business does not get its money yet. */
    hold: boolean;
    hold_reason: string;
    voucher_amt: number;
    points_used: number;
    donation: number;
    /** What its guest has given the business from hand to hand, beside the amount. */
    cash?: number;
    /** What can still go back to the guest, where the server says so. */
    left?: number;
    /** Its guest pays from hand to hand: the team only says who is right. */
    free?: true;
  };
  /** What one side has said of it, and since when the other one says otherwise; `over` once it is settled. */
  words?: Required<Pick<TookPlace, 'says' | 'by'>> & { at: string; against?: string; over?: string };
  refunds: { reason: string; by_name: string; amount: number }[];
  chat: { from_biz: boolean; body: string; created_at: string }[];
  mark?: string;
}

/** The answer of GET team/money. */
export interface TownMoney {
  /** The last seven days. */
  week: { bookings: number; value: number; commission: number };
  /** Of thirty days. */
  top: { name: string; n: number; a: number }[];
  quiet: { name: string; last: string | null }[];
  referrals: { name: string; n: number }[];
}

export interface FieldAgent {
  name: string;
  /** Businesses that they signed up, how many of these are live, and their bookings of thirty days. */
  signed: number;
  live: number;
  bookings: number;
}

/** What people wanted and did not get. */
export interface LostSales {
  searches: { q: string; n: number }[];
  unanswered: { body: string; created_at: string }[];
}

/** How the town stands today: the answer of GET team/today. */
export interface TownToday {
  bookings_today: number;
  money_today: number;
  failed_today: number;
  waiting_payment: number;
  not_confirmed: number;
  chats_unanswered: number;
  approvals: number;
  reports_new: number;
  holds: number;
  /** The bookings whose payout is on hold. */
  held?: { code: string; title: string; reason: string }[];
  refunds_week: number;
  mpesa_mode: string;
  sms_on: boolean;
  push_on: boolean;
  payout_auto: boolean;
  cron_last: string | null;
  backup_last: string | null;
  backup_ok: string | null;
  waits?: TeamWait[];
}

/** Money and bookings that do not fit together: the answer of GET team/reconcile. */
export interface MoneyMatching {
  money_not_matched: {
    receipt: string;
    amount: number;
    phone: string;
    at: string;
    booking: string;
    status: string;
  }[];
  waiting_long: { code: string; phone: string; amount: number }[];
  paid_no_receipt: { code: string; amount: number; mpesa_receipt: string | null }[];
  payouts_failed: { name: string; note: string; amount: number }[];
}

export interface PayoutDue {
  /** Names whose money it is. */
  to?: string;
  name: string;
  phone: string;
  /** Where their money goes, and the number under which the team asks them whether that is right. */
  details?: Payout;
  call?: string;
  mark?: string;
  /** The team has checked its payout details. */
  verified: boolean;
  due: number;
  /** It is the reader's own, or they have said where it goes: a colleague asks. */
  own?: boolean;
  /** The colleague who is asking them just now. */
  by?: string;
}

export interface PayoutsSent {
  sent: number;
  kes: number;
}
