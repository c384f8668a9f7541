import { isUnderWay } from '../../../src/places/orders/states';
import type { Town } from '../../store/town';
import { tellBusiness } from '../orders/order-notes';

/** The money for what a deposit had left has come; false when nobody waits for it any more. */
export function restCame(town: Town, code: string, sum: number): boolean {
  const order = town.orders.find(one => one.code === code);
  if (!order || order.left !== sum || !isUnderWay(order)) return false;
  Object.assign(order, { amount: order.amount + sum, left: undefined, deposit: false });
  tellBusiness(town, order, 'The rest is paid');
  return true;
}
