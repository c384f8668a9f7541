import type { Reason } from '../../server/requests/reasons';
import type { Delivery } from '../delivery/types';
import type { Order } from '../types';

/** One thing on a bill. */
export interface Thing {
  title: string;
  /** What was chosen about it, such as its colour. */
  note?: string;
  day?: string | null;
  amount: number;
  /** The business has to confirm it before it is paid. */
  asked?: boolean;
  /** Its money has come, while others still wait for theirs. */
  paid?: boolean;
}

/** What could not be had, the sentence that says why, and the same for code: "payment" when none could be started. */
export type Refusal = [name: string, why: string, reason?: Reason | 'payment'];

/** What the last screen of a checkout says. */
export interface Done {
  /** Nothing was charged: the server only plays payments. */
  test?: boolean;
  /**
   * How the payment stands; none when none was started. "over": nobody wants its orders any more. "part": a card has
   * paid some of them, and goes on with the next.
   */
  money?: 'waiting' | 'paid' | 'part' | 'failed' | 'late' | 'over';
  /** How many of its orders were called off, as far as the screen says it. */
  off?: number;
  /** Followed at payments/<code>. */
  payment?: string;
  /** The page on which a card is being charged. */
  card?: string;
  /** How the same orders were asked for, to ask for them again. */
  again?: { path: string; body: object; codes: string[] };
  shop?: boolean;
  /** What was bought or asked for, and the sum of what is paid now. */
  things: Thing[];
  total?: number;
  /** The orders that left the cart, those to pay first, and how many of them are paid now. */
  codes: string[];
  payable: number;
  /** Those that their businesses still have to say yes to. */
  asked?: Order[];
  /** The only booking, when friends may pay it together. */
  share?: Order;
  bad: Refusal[];
  msg?: string;
  delivery?: Delivery;
  /** Orders that kitchens cook. */
  meals?: string[];
  /** How many orders the delivery brings. */
  deliver?: number;
  /** Where shopping is collected, with the order to show, and from when on where the shop is still closed. */
  pick?: [shop: string, code: string, opens?: string][];
}
