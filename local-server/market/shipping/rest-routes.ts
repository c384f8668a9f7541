import type { Payment } from '../../../src/market/types';
import { restOf } from '../../../src/places/orders/states';
import { termsOf } from '../../../src/places/orders/terms';
import { kenyan } from '../../../src/shell/text/phone';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { orderFor, ownOrder } from '../orders/whose-order';
import { askForMoney, promptAnswer } from '../paying/prompts';
import { asShown } from '../paying/shown-sum';
import { restInCash } from './rest';

const NOTHING = 'Nothing is left to pay';

/** What the deposit of a piece made to a wish has left: it is paid before the piece leaves its maker. */
export const restRoutes: Routes = {
  'POST orders/:code/rest': (ask): Payment => {
    const order = ownOrder(ask);
    const { code, person } = order;
    const left = restOf(order) || refuse(409, NOTHING);
    const total = asShown(ask, { ...termsOf(order), sum: left });
    const phone = kenyan(text(ask.body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
    return promptAnswer(askForMoney(ask.town, { person, phone, total, pays: { rest: code } }));
  },
  'POST orders/:code/cash': ask => {
    const { order, as } = orderFor(ask);
    if (as !== 'business') refuse(403, 'Only the business can say this');
    // Two who tap it, or a guest who pays meanwhile, count once.
    if (!restOf(order) || restOf(order) !== Number(ask.body.sum)) refuse(409, NOTHING);
    restInCash(ask.town, order);
  },
};
