import { guestGets } from '../../../src/places/orders/gives-back';
import { isBought, isOff } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import { refuse } from '../../asking/ask';
import type { Town } from '../../store/town';
import { discountOnRest } from '../packages/settled';
import type { KeptOrder } from './kept-order';
import { tellBusiness, tellGuest } from './order-notes';

/** Money of an order that has gone back to its guest. */
interface MoneyBack {
  amount: number;
  reason: string;
  /** Who gave it back; 0 for the town itself. */
  by: number;
  at: number;
}

declare module './kept-order' {
  interface KeptOrder {
    /** The oldest first. */
    refunds?: MoneyBack[];
    /** What the guest has rounded up for a good cause: no business gets it. */
    donation?: number;
    /** It was called off, and by its rule so much of what was paid stays with the business. */
    kept?: number;
  }
}

type Paid = Pick<KeptOrder, 'status' | 'amount' | 'refunds' | 'donation' | 'kept' | 'points' | 'gifted'>;

export const moneyBack = ({ refunds = [] }: Pick<Paid, 'refunds'>): number =>
  refunds.reduce((sum, { amount }) => sum + amount, 0);

/** What the guest has paid and not got back. */
export const leftOf = (order: Pick<Paid, 'amount' | 'refunds'>): number => order.amount - moneyBack(order);

/** What points and a gift have paid of an order. */
export const credit = ({ points = 0, gifted = 0 }: Pick<Paid, 'points' | 'gifted'>): number =>
  points + gifted;

/** What business and town share of an order: all that was paid for it and stays, without the donation. */
export const worthOf = (order: Paid): number =>
  isOff(order) ? (order.kept ?? 0) : Math.max(0, leftOf(order) - (order.donation ?? 0)) + credit(order);

/**
 * Percent of a paid order that its business gives back when the guest wishes to cancel; 0 when they have to talk. Friends
 * who have paid it together cannot get a part each.
 */
export function wishedBack(order: KeptOrder): number {
  const pct = guestGets(order);
  return order.shared && pct < 100 ? 0 : pct;
}

/** What goes back when an order ends now, and what of it pays for the rest of its package. */
export function comesBack(
  town: Town,
  order: KeptOrder,
  wished?: number,
): { pct: number; back: number; rest: number } {
  const missing = wished === undefined ? 0 : discountOnRest(town, order);
  if (!isBought(order)) return { pct: 100, back: order.shared ?? 0, rest: missing };
  const pct = wished ?? 100;
  const back = Math.round((leftOf(order) * pct) / 100);
  const rest = Math.min(back, missing);
  return { pct, back: back - rest, rest };
}

/** The sums that went back, as the guest and the business read them. */
export const sumsBack = ({ refunds = [] }: Pick<Paid, 'refunds'>) =>
  refunds.length
    ? { refunded: moneyBack({ refunds }), sums_back: refunds.map(({ amount }) => amount) }
    : undefined;

export function giveBack(order: KeptOrder, back: MoneyBack): void {
  if (back.amount > 0) order.refunds = [...(order.refunds ?? []), back];
}

/** The team gives a part of a paid order back; the order itself goes on. */
export function givePartBack(town: Town, order: KeptOrder, back: MoneyBack): void {
  const left = isBought(order) ? leftOf(order) : 0;
  if (!left) refuse(409, 'Everything that was paid has gone back already');
  if (back.amount > left) refuse(409, `At most ${money0(left)} can still go back`);
  giveBack(order, back);
  tellGuest(town, order, 'Money sent back', `${money0(back.amount)} · ${back.reason}`);
  tellBusiness(town, order, 'A part was refunded to your guest');
}
