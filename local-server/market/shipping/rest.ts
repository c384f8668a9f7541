import type { Payment } from '../../../src/market/types';
import { isUnderWay } from '../../../src/places/orders/states';
import { kenyan } from '../../accounts/phones';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import type { Town } from '../../store/town';
import { tellBusiness } from '../orders/order-notes';
import { ownOrder } from '../orders/whose-order';
import { askForMoney, promptAnswer } from '../paying/prompts';

/** What the deposit of a piece made to a wish has left: it is paid before the piece leaves its maker. */
export const restRoutes: Routes = {
  'POST orders/:code/rest': (ask): Payment => {
    const order = ownOrder(ask);
    const { code, person, left: total } = order;
    if (!total || !isUnderWay(order)) return refuse(409, 'Nothing is left to pay');
    const phone = kenyan(text(ask.body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    return promptAnswer(askForMoney(ask.town, { person, phone, total, pays: { rest: code } }));
  },
};

/** The money for the rest has come; false when nobody waits for it any more. */
export function restCame(town: Town, code: string, sum: number): boolean {
  const order = town.orders.find(one => one.code === code);
  if (!order || order.left !== sum || !isUnderWay(order)) return false;
  Object.assign(order, { amount: order.amount + sum, left: undefined, deposit: false });
  tellBusiness(town, order, 'The rest is paid');
  return true;
}
