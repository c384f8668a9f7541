import { isAsked } from '../../places/orders/states';
import { V30 } from '../../places/state';
import { readTry } from '../paying/try';
import { isShop, type Shown, tickedLines } from './cart';

/** What of the cart is paid and brought at once, and what its business says yes to first. */

/** Whether the business says yes before anything is paid: as its order says, once there is one. */
export function needsYes(): (shown: Shown) => boolean {
  // What was ordered once has a key: without any there is nothing to read.
  const orders = V30.cart.some(({ key }) => key) ? readTry().orders : [];
  return ({ line, item }) => {
    const ordered = orders.find(({ line: key }) => key === line.key)?.order;
    return ordered ? isAsked(ordered) : item.bookType === 'request' || !item.price;
  };
}

export function paidNow(): Shown[] {
  const asked = needsYes();
  return tickedLines().filter(shown => !asked(shown));
}

/** Nothing of what is ticked is paid now: its button only sends requests. */
export const isOnlyAsked = (): boolean => tickedLines().length > 0 && !paidNow().length;

/** A thing from a shop that is there. What is made to order is brought or fetched once its maker says that it is ready. */
export const isThere = (shown: Shown): boolean => isShop(shown) && !shown.item.mto;

/** What is brought when the cart is paid: a thing that its shop confirms first is neither paid nor brought yet. */
export const broughtNow = (): Shown[] => paidNow().filter(isThere);
