import type { Order, PaidOnce } from '../../market/types';
import type { BoatForecast } from '../../places/orders/boat-forecast';
import type { Read } from '../../places/orders/terms';
import type { Side, TookPlace } from '../../places/orders/took-place';
import type { LastAt } from '../../server/account/desks';

export type SailKind = 'sunset' | 'snorkel' | 'fishing' | 'lunch' | 'day' | 'voyage';

/** Each person takes a seat and pays for it, or the whole boat is for one circle of friends. */
export type SailMode = 'shared' | 'private';

/** A sea trip on one day that somebody starts and others join. */
export interface Sail {
  /** 6 to 12 small letters and digits; whoever has it can open the sail. */
  token: string;
  kind: SailKind;
  title: string;
  /** YYYY-MM-DD and HH:MM */
  day: string;
  at: string;
  /** Where it starts, as a name. */
  jetty: string;
  mode: SailMode;
  seats: number;
  /** A shared sail goes once so many seats are paid. */
  min: number;
  /** Held or paid so far. */
  taken: number;
  /** It was called off. */
  off?: boolean;
  /** Why no sail goes out that day, and when one does. */
  stays_in?: string;
  /** Whether it took place: what was said of it, and what the reader can say, who is on this side. */
  took?: TookPlace & { side: Side };
  /** Where their money stands, when they had paid for it. */
  refund?: RefundState;
  /** 0 for a full boat. */
  left: number;
  goes: boolean;
  /** Shillings; on a private sail what each person's share of the boat is now. */
  seat_price: number;
  boat_price: number;
  captain?: string;
  /** How to reach the captain; only those with a seat get it. */
  provider?: Order['provider'];
  has_captain: boolean;
  /** The business of whoever asks sails it. */
  yours?: true;
  /** Started by whoever asks. */
  host: boolean;
  /** Their seats; on a shared sail those that are paid. */
  mine: number;
  /** Somebody comes along to help them, on one more. */
  care?: boolean;
  paid: boolean;
  /** How many hold seats. */
  people: number;
  /** Whom the host hopes to see; only the host gets it. */
  hoped?: string[];
  /** Put there by the team, so that the pages are not empty. */
  sample?: boolean;
  /** Seats already paid; only captains get it. */
  paid_seats?: number;
}

/** What sails of a kind cost now. */
export interface SailPrices {
  boat: number;
  seat: number;
  /** On such a boat. */
  seats: number;
}

export interface SailList {
  sails: Sail[];
  kinds?: Partial<Record<SailKind, SailPrices>>;
}

/** What captains see of the sails. */
export interface CaptainSails {
  /** Those that wait for a captain. */
  open: Sail[];
  /** The name of the account's boat business, and what a request calls it. */
  business?: string;
  slug?: string;
  /** Those that it has taken. */
  mine: Sail[];
}

/** Seats that are paid together: what POST sails/pay takes. */
export interface SailPayment extends Partial<Read> {
  /** `had` are those that were paid before. */
  lines: { token: string; seats: number; care: 0 | 1; had?: number }[];
  phone: string;
  /** Points that pay a part, and what is left to pay then. */
  use_points?: number;
  to_pay?: number;
}

export interface SailPaid {
  paid: boolean;
  /** "mock" when no money moves. */
  mode?: string;
  message?: string;
}

/** Where money stands that goes back: the guest chooses, the team has to send it, it was sent. */
export type RefundState = 'offer' | 'due' | 'done';

/** Paid seats on a sail, as the server lists them. */
export interface MySailSeat
  extends Pick<Sail, 'token' | 'title' | 'at' | 'day' | 'jetty' | 'seats' | 'care'> {
  /** Its boat is back. */
  sailed?: boolean;
  /** Shillings that were paid. */
  amount?: number;
  paid: boolean;
  refund?: RefundState;
  /** The sail was taken off. */
  off: boolean;
  /** How it stands, in words, and why. */
  state: string;
  why?: string;
  can_give_up: boolean;
  /** Its boat may stay in on its day. */
  forecast?: BoatForecast;
  captain?: string;
  /** The money service's own for the payment. */
  receipt?: string;
  /** The same with its day and sum, for each time that seats were paid. */
  payments?: PaidOnce[];
}

/** Money that the team sends back by hand. */
export interface SailRefund {
  id: number;
  who?: string;
  amount: number;
  /** The sail's title, or what else was paid for. */
  sail: string;
  /** Of a sail. */
  seats?: number;
  phone?: string;
  /** The money service's own for the payment. */
  receipt?: string;
  state: RefundState;
  /** The colleague who is sending it just now. */
  by?: string;
  /** Whoever has begun to send it, and has not said that it is sent. */
  last?: LastAt;
  /** Who was paid for it already, and what their balance lacks since it goes back. */
  had?: { name: string; lacks: number };
}

export interface SailRefunds {
  refunds: SailRefund[];
  /** Still to send. */
  due_kes: number;
  mode: string;
}

/** The answer of GET admin/samples: how many there are, and whether guests don't see them. */
export interface SamplesShown {
  /** Those that still leave. */
  sails: number;
  packages: number;
  hidden: boolean;
}

/** The answer to who gives up what they held: whether nobody is left. */
export interface SailLeft {
  off?: boolean;
}
