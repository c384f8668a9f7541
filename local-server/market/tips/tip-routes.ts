import type { CrewMember } from '../../../src/market/tips/types';
import type { Payment } from '../../../src/market/types';
import { kenyan } from '../../../src/shell/text/phone';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { text, whole } from '../../asking/fields';
import type { Town } from '../../store/town';
import { type KeptOrder, wasHad } from '../orders/kept-order';
import { ownOrder } from '../orders/whose-order';
import { askForMoney, promptAnswer } from '../paying/prompts';
import { asChosen } from '../paying/shown-sum';
import { CREW } from './crew';
import type { KeptTip } from './tips';

/** The guest of an order leaves a tip. */

export const tipRoutes: Routes = {
  'GET orders/:code/crew': (ask): CrewMember[] => crewOf(ask.town, ownOrder(ask)),
  'POST orders/:code/tip': (ask): Payment => tip(ask, ''),
  'POST orders/:code/crew-tip': (ask): Payment => {
    const member = crewOf(ask.town, ownOrder(ask)).find(({ id }) => id === ask.body.crew_id);
    return tip(ask, member?.name ?? refuse(404, 'This person is not in the crew any more'));
  },
};

function crewOf(town: Town, order: KeptOrder): CrewMember[] {
  const slug = town.businesses.find(({ id }) => id === order.business)?.slug;
  return CREW.filter(member => member.business === slug).map(({ id, name, role }) => ({ id, name, role }));
}

function tip(ask: Ask, to: string): Payment {
  const order = ownOrder(ask);
  const { code, person } = order;
  if (!wasHad(order)) refuse(409, 'You can leave a tip once it is done');
  const amount = whole(ask.body, 'amount', 50, 100_000);
  const phone = kenyan(text(ask.body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
  const given: KeptTip = { order: code, amount, note: text(ask.body, 'note', 120), to };
  return promptAnswer(
    askForMoney(ask.town, { person, phone, total: asChosen(amount), pays: { tip: given } }),
  );
}
