import type { Delivery } from '../types';

/** A delivery as whoever carries it sees it. */
export interface CarriedDelivery extends Pick<Delivery, 'code' | 'fee'> {
  /** The place with its village. */
  to: string;
  /** When it is wanted there: YYYY-MM-DD HH:MM in town time. */
  when: string;
  /** How many businesses have something for it. */
  stops: number;
  items: { title: string; from: string; pickup_code: string; picked: boolean }[];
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
