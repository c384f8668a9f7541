import type { Delivery, Quote } from '../types';

/** A delivery as whoever carries it sees it. */
export interface CarriedDelivery extends Pick<Delivery, 'code' | 'drop'> {
  /** Shillings, when it is not simply what was quoted. */
  fee?: number;
  quote: Pick<Quote, 'fee' | 'to' | 'parts'>;
  /** When it is wanted there: YYYY-MM-DD HH:MM in town time. */
  when: string;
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
