import { isAsked } from '../../places/orders/states';
import { readTry } from '../paying/try';
import { isShop, type Shown, tickedLines } from './cart';

/** What of the cart is paid and brought at once, and what its business says yes to first. */

/** Whether the business says yes before anything is paid: as its order says, once there is one. */
export function needsYes(): (shown: Shown) => boolean {
  const { orders } = readTry();
  return ({ line, item }) => {
    const ordered = orders.find(({ line: key }) => key === line.key)?.order;
    return ordered ? isAsked(ordered) : item.bookType === 'request' || !item.price;
  };
}

/** What is brought when the cart is paid: a thing that its shop confirms first is neither paid nor brought yet. */
export function broughtNow(): Shown[] {
  const asked = needsYes();
  return tickedLines().filter(shown => isShop(shown) && !asked(shown));
}
