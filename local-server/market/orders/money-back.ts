import { money0 } from '../../../src/shell/text/text';
import { refuse } from '../../asking/ask';
import type { Town } from '../../store/town';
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
  }
}

type Paid = Pick<KeptOrder, 'amount' | 'refunds' | 'donation'>;

export const moneyBack = ({ refunds = [] }: Pick<Paid, 'refunds'>): number =>
  refunds.reduce((sum, { amount }) => sum + amount, 0);

/** What the guest has paid and not got back. */
export const leftOf = (order: Paid): number => order.amount - moneyBack(order);

/** The same without the donation: business and town share it. */
export const worthOf = (order: Paid): number => Math.max(0, leftOf(order) - (order.donation ?? 0));

export function giveBack(order: KeptOrder, back: MoneyBack): void {
  if (back.amount > 0) order.refunds = [...(order.refunds ?? []), back];
}

/** The team gives a part of a paid order back; the order itself goes on. */
export function givePartBack(town: Town, order: KeptOrder, back: MoneyBack): void {
  const left = leftOf(order);
  if (!left) refuse(409, 'Everything that was paid has gone back already');
  if (back.amount > left) refuse(409, `At most ${money0(left)} can still go back`);
  giveBack(order, back);
  tellGuest(town, order, 'Money sent back', `${money0(back.amount)} · ${back.reason}`);
  tellBusiness(town, order, 'A part went back to your guest');
}
