import type { Facts } from '../../places/orders/booking-note';
import type { WhoComes } from '../../places/orders/somebody-else';

/** A delivery as whoever carries it sees it. */
export interface CarriedDelivery extends Pick<Delivery, 'code' | 'drop'> {
  /** Shillings, when it is not simply what was quoted. */
  fee?: number;
  /** What is collected at the door. */
  cash?: number;
  quote: Pick<Quote, 'fee' | 'to' | 'parts'>;
  /** When it is wanted there: YYYY-MM-DD HH:MM in town time. */
  when: string;
  /** Whom to call there, and who still has it: it is taken from them. */
  client?: WhoComes;
  has?: WhoComes;
  /** It has been collected. */
  held?: boolean;
  /** Nobody was there, and the guest is asked where it goes now. */
  missed?: boolean;
  /** How many businesses have something for it. */
  stops: number;
  items: {
    title: string;
    /** Where it is collected; without it the business's name says so. */
    from?: string;
    pname: string;
    pickup_code: string;
    picked: boolean;
  }[];
}

/** The answer of GET work/deliveries. */
export interface CarryWork {
  /** Belongs to the delivery team; if not, nothing else counts. */
  member: boolean;
  done: number;
  /** Shillings. */
  owed: number;
  mine: CarriedDelivery[];
  open: CarriedDelivery[];
}

/** Where shopping is brought to. */
export interface Drop {
  kind: 'here' | 'room' | 'jetty' | 'house' | 'boat';
  text: string;
  area?: string;
  lat?: number | null;
  lng?: number | null;
  /** YYYY-MM-DDTHH:MM; empty for as soon as it is ready. */
  when?: string;
  /** The booking at which it is handed over, by its code, or a seat in a shared sail by its token: it goes when that goes. */
  trip?: string;
}

/** When shopping is brought to people together. */
export interface DeliveryRounds {
  /** Times of the day in the town, HH:MM. */
  rounds: string[];
  /** So many minutes before a round it takes nothing more. */
  cutoff_min: number;
  /** The carrier may be paid in cash. */
  cod?: boolean;
}

export interface Quote {
  /** Shillings; null when it cannot be told. */
  fee: number | null;
  note?: string;
  parts?: { label: string; kes: number }[];
  to?: string;
}

/** With the others on a round, or alone at a chosen time. */
export type BringMode = 'round' | 'direct';

/** What it costs to have things brought that are paid already. */
export interface BringQuote extends Quote {
  options?: { mode: BringMode; fee: number; at: string }[];
  weight_kg?: number;
  carrier?: Carrier;
  /** The sea at the hour of the delivery. */
  tide?: { known: boolean; low: boolean };
}

export type Carrier = 'donkey' | 'runner';

/** Shopping on its way to the guest. */
export interface Delivery {
  code: string;
  /** Shillings. */
  fee: number;
  /** When it is there: YYYY-MM-DD HH:MM in town time. */
  when_at: string;
  drop: { text: string };
  /** Said to the courier when the shopping is handed over. */
  drop_code: string;
}

export type DeliveryStatus = 'awaiting_payment' | 'packing' | 'on_the_way' | 'delivered';

/** A delivery in the guest's own list. */
export interface MyDelivery extends Delivery {
  /** What its carrier gets at the door, shillings. */
  cash?: number;
  status: DeliveryStatus;
  /** Who carries it; empty while nobody does. */
  by: string;
  /** Whom to call about it. */
  carrier?: WhoComes;
  items: { title: string; picked: boolean }[];
}

/** The answer of POST deliveries. */
export interface Brought {
  delivery: Delivery;
  pay: { message: string };
  /** What may go wrong with it, each said by itself. */
  warnings: string[];
}

/** What a shop does when something is sold out meanwhile. */
export type Substitution = 'swap' | 'call' | 'refund';

/** Something that a business packs for its round. */
export interface PackingRow {
  id: string;
  qty: number;
  title: string;
  /** What the guest chose or wrote, such as the colour. */
  note?: string;
  facts?: Facts;
  /** Its order's code. */
  order: string;
  to: string;
  /** Times are town time, YYYY-MM-DD HH:MM. */
  ready_by: string;
  carrier: Carrier;
  if_out: Substitution | '';
  /** Whom the shop calls when it has run out. */
  client?: WhoComes;
  /** What it could give in its place, by listing; no dearer and no cheaper. */
  instead?: { id: number; title: string }[];
  picked: boolean;
  packed: boolean;
  /** Its round; null when it goes by itself, at `when`. */
  round: string | null;
  when: string;
}

/** A round as the team sees it. */
export interface TeamRound {
  at: string;
  parcels: number;
  kg: number;
  packed: number;
  stops: number;
  list: {
    code: string;
    to: string;
    carrier: Carrier;
    taken: boolean;
    packed: number;
    of: number;
    cash: boolean;
    status: DeliveryStatus;
    /** The shops that have not packed yet, with their numbers. */
    shops?: { name: string; phone: string }[];
  }[];
}
