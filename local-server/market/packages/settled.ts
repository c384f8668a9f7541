import { isBought, isOff } from '../../../src/places/orders/states';
import { money0 } from '../../../src/shell/text/money';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { tellGuest } from '../orders/order-notes';

declare module '../orders/kept-order' {
  interface KeptOrder {
    /** What it costs without the package that it was booked with. */
    alone?: number;
    /** What it costs more since its guest has taken something else out of the package. */
    no_discount?: number;
    /** What of its own money has paid that for the others. */
    for_rest?: number;
  }
}

/** The discount of a package is for all of it: when its guest takes one thing out, the others cost what they cost alone. */

/** Nobody pays back the discount of a package that its sellers have broken, as long as it stays so. */
function restOf({ orders }: Town, { code, together = [] }: KeptOrder): KeptOrder[] {
  const things = orders.filter(one => together.includes(one.code));
  const isBroken = things.some(({ losses = [] }) => losses.some(loss => together.includes(loss.code)));
  return isBroken ? [] : things.filter(one => one.code !== code && one.alone && !isOff(one));
}

const discountOf = ({ alone = 0, amount }: KeptOrder): number => Math.max(0, alone - amount);

/** What is missing on what is left and paid. */
export const discountOnRest = (town: Town, order: KeptOrder): number =>
  restOf(town, order).reduce((sum, one) => sum + (isBought(one) ? discountOf(one) : 0), 0);

/** Takes the discount off what is left. Where that is paid, so much of the money of the thing that was taken out pays it. */
export function settleRest(town: Town, order: KeptOrder, money: number): void {
  let left = money;
  for (const one of restOf(town, order)) {
    const more = isBought(one) ? Math.min(discountOf(one), left) : discountOf(one);
    if (isBought(one)) left -= more;
    one.amount += more;
    delete one.alone;
    if (!more) continue;
    if (isBought(one)) one.no_discount = more;
    tellGuest(town, one, 'It costs its own price without the package', money0(one.amount));
  }
  order.for_rest = money - left || undefined;
}
