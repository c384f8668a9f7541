import type { Payment } from '../../../src/market/types';
import { isUnderWay } from '../../../src/places/orders/states';
import { termsOf } from '../../../src/places/orders/terms';
import { kenyan } from '../../../src/shell/text/phone';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { ownOrder } from '../orders/whose-order';
import { askForMoney, promptAnswer } from '../paying/prompts';
import { asShown } from '../paying/shown-sum';

/** What the deposit of a piece made to a wish has left: it is paid before the piece leaves its maker. */
export const restRoutes: Routes = {
  'POST orders/:code/rest': (ask): Payment => {
    const order = ownOrder(ask);
    const { code, person, left } = order;
    if (!left || !isUnderWay(order)) return refuse(409, 'Nothing is left to pay');
    const total = asShown(ask, { ...termsOf(order), sum: left });
    const phone = kenyan(text(ask.body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    return promptAnswer(askForMoney(ask.town, { person, phone, total, pays: { rest: code } }));
  },
};
