import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { noteTo, tellOwners, toStudio } from '../../me/notes/notes';
import type { Town } from '../../store/town';
import { whichOrder } from '../orders/order-notes';

declare module '../../store/town' {
  interface Town {
    tips?: KeptTip[];
  }
}

declare module '../paying/kept-prompts' {
  interface Buys {
    tip: { tip: KeptTip };
  }
}

/** Thanks for an order that is done: to the business, or to one of its people by name. */

export interface KeptTip {
  order: string;
  amount: number;
  note: string;
  /** The name of whoever it is for; empty for the business. */
  to: string;
  /** Their account: the money is theirs. Whoever has none gets it from the business. */
  person?: number;
  /** When its money came. */
  at?: number;
}

/** The money of a tip has come; false when its business is gone. */
export function tipCame(town: Town, tip: KeptTip, at: number): boolean {
  const order = town.orders.find(({ code }) => code === tip.order);
  const business = town.businesses.find(({ id }) => id === order?.business);
  if (!business) return false;
  town.tips = [...(town.tips ?? []), { ...tip, at }];
  const about = joined(tip.to, money0(tip.amount), order && whichOrder(order), tip.note);
  if (tip.person)
    noteTo(
      town,
      { id: tip.person },
      { grp: 'business', title: 'A guest left you a tip', body: about, link: '?go=captain' },
    );
  else tellOwners(town, business, 'A guest left a tip', about, toStudio(business, 'bookings', tip.order));
  return true;
}
