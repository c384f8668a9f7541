import type { Order } from '../../market/types';
import type { BoatForecast } from '../../places/orders/boat-forecast';

/** A paid booking as GET me/wallet tells it. */
export interface WalletEntry {
  /** What its code says to a camera. */
  qr: string;
  title: string;
  business: string;
  /** YYYY-MM-DD, or empty, and HH:MM where it begins at one. */
  date: string;
  time?: string;
  /** Of a stay, its nights. */
  qty: number;
  counts?: Order['counts'];
  /** So many come, children and helpers too. */
  people?: number;
  cat: string;
  /** The order's code. */
  code: string;
  /** The business has seen the guest. */
  arrived: boolean;
  /** It cannot be as it was booked. */
  unsure?: Order['unsure'];
}

/** One thing of a trip as GET me/timeline tells it. */
export interface TimelineEvent {
  kind: 'flight' | 'boat' | 'booking' | 'delivery';
  /** YYYY-MM-DD HH:MM in town time. */
  at: string;
  /** Only the day counts. */
  time_known?: boolean;
  /** Its last day, of what takes several: YYYY-MM-DD. */
  until?: string;
  title: string;
  /** People have called it so, and it stands there as they wrote it: any other title is translated. */
  as_written?: boolean;
  /** The business, captain or carrier. */
  who?: string;
  status: string;
  /** Minutes until it arrives. */
  eta_min?: number;
  /** Said when a delivery is handed over. */
  drop_code?: string;
  /** Names it on the start screen and in My trips; absent for what stands there as an order. */
  code?: string;
  /** The start screen has a card of its own for it, for as long as it needs its guest. */
  own_card?: true;
  /** The code of what it is a part of, where My trips has that as one. */
  part_of?: string;
  /** The address of the app that opens it. */
  opens?: string;
  /** Its boat may stay in on its day. */
  forecast?: BoatForecast;
  /** Where its guest has to be, and whom they call there. */
  where?: string;
  phone?: string;
}

/** The answer of GET me/timeline. */
export interface Timeline {
  /** In the order to show. */
  events?: TimelineEvent[];
  /** What was over before today. */
  past?: TimelineEvent[];
}

/** The answer of GET me/packing. */
export interface PackingList {
  /** How many bookings it is made from. */
  bookings?: number;
  note: string;
  items: { what: string; why: string[] }[];
  /** Of the coming week: YYYY-MM-DD HH:MM in town time, and metres. */
  low_tides?: { at: string; m: number }[];
}
