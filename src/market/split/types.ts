import type { Order } from '../types';

/** A booking that friends pay together; the first share is that of the guest who booked. */
export interface Split {
  shares: SplitShare[];
  /** Town time, YYYY-MM-DD HH:MM: whoever has paid by then gets it back when somebody has not. */
  until: string;
}

export interface SplitShare {
  name: string;
  /** Whole shillings. */
  share: number;
  /** The address that opens this share for anybody, and the text that names it. */
  link: string;
  token: string;
  paid?: boolean;
}

/** What whoever has its link sees of a share. */
export interface ShareView {
  what: string;
  date_for: string;
  time?: string;
  area?: string;
  name: string;
  share: number;
  people: { name: string; paid: boolean }[];
  /** So much of it goes back, or went; nobody has sent it yet. */
  returned?: number;
  due_back?: boolean;
  /** "back": it was paid, and the booking is off; "closed": nobody has to pay it any more. */
  status: 'open' | 'paid' | 'back' | 'closed';
  until: string;
  /** What comes back when it is cancelled, of each share the same part. */
  cancel_rule?: string;
  /** It cannot be as it was booked: whoever has booked it chooses another day, or everybody has their money back. */
  unsure?: Order['unsure'];
  /** All of it is paid, also when whoever has booked it did that alone: they are expected. */
  sure?: true;
  /** Opens the booking itself then. */
  booked?: string;
}

/** One that the person has paid for a friend's booking. */
export interface MyShare extends ShareView {
  token: string;
}
