import { restOf } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import type { Town } from '../../store/town';
import { untilSeen, type Waiting } from '../../store/waiting';
import { beginsAt } from '../orders/begins';
import type { KeptOrder } from '../orders/kept-order';
import { linkTo, tellBusiness, tellGuest, whichOrder } from '../orders/order-notes';

declare module '../paying/kept-prompts' {
  interface Buys {
    rest: { rest: string };
  }
}

/** The money for what a deposit had left has come; false when nobody waits for it any more. */
export function restCame(town: Town, code: string, sum: number): boolean {
  const order = town.orders.find(one => one.code === code);
  if (!order || restOf(order) !== sum) return false;
  Object.assign(order, { amount: order.amount + sum, left: undefined, deposit: false });
  // What had waited for it can be sent from now on.
  if (order.finished) order.finished = Date.now();
  tellBusiness(town, order, 'The rest is paid');
  return true;
}

/** Its guest has given it from hand to hand. */
export function restInCash(town: Town, order: KeptOrder): void {
  const { left = 0, cash = 0 } = order;
  Object.assign(order, { cash: cash + left, cash_at: Date.now(), left: undefined, deposit: false });
  tellGuest(town, order, 'The rest is paid', money0(left));
}

const WEEK = 7 * 86_400_000;

/** Both sides are reminded of it, for as long as it is open: of what has a day then, else after two weeks and after four. */
export const restsWait = ({ orders }: Town): Waiting[] =>
  orders
    .filter(order => restOf(order))
    .map(order => {
      const { code, person, date_for, paid_at, made } = order;
      const since = paid_at ?? made;
      return {
        ...untilSeen({ kind: 'left', code, person, what: whichOrder(order), link: linkTo(order), since }),
        of: ['order', order],
        acts: ({ as }) => as === 'pays' || as === 'provides',
        asked: [person],
        remind: date_for ? [beginsAt(order)] : [since + 2 * WEEK, since + 4 * WEEK],
      };
    });
