import { isUnderWay } from '../../../src/places/orders/states';
import { pctOf } from '../../me/club/tiers';
import type { Town } from '../../store/town';
import { tellBusiness } from '../orders/order-notes';
import { addPoints } from '../orders/points';

declare module '../paying/kept-prompts' {
  interface Buys {
    rest: { rest: string };
  }
}

/** The money for what a deposit had left has come; false when nobody waits for it any more. */
export function restCame(town: Town, code: string, sum: number): boolean {
  const order = town.orders.find(one => one.code === code);
  if (!order || order.left !== sum || !isUnderWay(order)) return false;
  Object.assign(order, { amount: order.amount + sum, left: undefined, deposit: false });
  // What was confirmed before has brought points for its deposit alone.
  if (order.earned !== undefined) {
    const points = Math.round((sum * pctOf(town, order.person)) / 100);
    order.earned += points;
    addPoints(town, order.person, points, 'Booking', code, Date.now());
  }
  tellBusiness(town, order, 'The rest is paid');
  return true;
}
