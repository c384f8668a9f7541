import type { CrewMember, Payment } from '../../../src/market/types';
import { money0 } from '../../../src/shell/text/text';
import { kenyan } from '../../accounts/phones';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { text, whole } from '../../asking/fields';
import { tellOwners, toStudio } from '../../me/notes/notes';
import type { Town } from '../../store/town';
import type { KeptOrder } from '../orders/kept-order';
import { ownOrder } from '../orders/whose-order';
import { askForMoney, promptAnswer } from '../paying/prompts';
import { CREW } from './crew';

declare module '../../store/town' {
  interface Town {
    tips?: KeptTip[];
  }
}

/** Thanks for an order that is done: to the business, or to one of its people by name. */

export interface KeptTip {
  order: string;
  amount: number;
  note: string;
  /** The name of whoever it is for; empty for the business. */
  to: string;
  /** When its money came. */
  at?: number;
}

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
  const { code, status, person } = ownOrder(ask);
  if (status !== 'completed') refuse(409, 'You can leave a tip once it is done');
  const amount = whole(ask.body, 'amount', 50, 100_000);
  const phone = kenyan(text(ask.body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
  const given: KeptTip = { order: code, amount, note: text(ask.body, 'note', 120), to };
  return promptAnswer(askForMoney(ask.town, { person, phone, total: amount, pays: { tip: given } }));
}

/** The money of a tip has come. */
export function tipCame(town: Town, tip: KeptTip, at: number): void {
  town.tips = [...(town.tips ?? []), { ...tip, at }];
  const order = town.orders.find(({ code }) => code === tip.order);
  const business = town.businesses.find(({ id }) => id === order?.business);
  const about = [tip.to, money0(tip.amount), order?.item.title, tip.note].filter(Boolean).join(' · ');
  if (business)
    tellOwners(town, business, 'A guest left a tip', about, toStudio(business, 'bookings', tip.order));
}
