/*
 * Serves the list of people a guest can thank for an order and takes the tips, either for the
 * business or for one of those people. Each route starts from `ownOrder`, and `crewOf` turns that
 * order into a crew by way of its business and boat. Both tip routes end in `tip`, which checks
 * order, amount and phone in turn before it asks for money. The tip itself travels inside the
 * payment request, and nothing here adds it to `town.tips`.
 */
import type { CrewMember } from '../../../src/market/tips/types';
import type { Payment } from '../../../src/market/types';
import { LEAST_KES } from '../../../src/places/limits';
import { kenyan } from '../../../src/shell/text/phone';
import { type Ask, type Routes, refuse } from '../../asking/ask';
import { text, whole } from '../../asking/fields';
import { aboard } from '../../boats/captains/sailors';
import { withId } from '../../store/lists';
import type { Town } from '../../store/town';
import { type KeptOrder, listingOf, wasHad } from '../orders/kept-order';
import { ownOrder } from '../orders/whose-order';
import { askForMoney, promptAnswer } from '../paying/prompts';
import { asChosen } from '../paying/shown-sum';
import { CREW } from './crew';
import type { KeptTip } from './tips';

/** The guest of an order leaves a tip. */

export const tipRoutes: Routes = {
  'GET orders/:code/crew': (ask): CrewMember[] =>
    crewOf(ask.town, ownOrder(ask)).map(({ id, name, role }) => ({ id, name, role })),
  'POST orders/:code/tip': (ask): Payment => tip(ask, { name: '' }),
  'POST orders/:code/crew-tip': (ask): Payment => {
    // The ids are compared strictly, so a `crew_id` sent as the text "4" finds nobody and gets the
    // 404.
    const member = crewOf(ask.town, ownOrder(ask)).find(({ id }) => id === ask.body.crew_id);
    return tip(ask, member ?? refuse(404, 'This person is not in the crew any more'));
  },
};

/** Somebody who can be thanked, and their account where they have one. */
type Thanked = CrewMember & { person?: number };

/** Whoever really sails the guest comes first, then the others of the business. */
function crewOf(town: Town, order: KeptOrder): Thanked[] {
  // An order whose business is gone leaves the slug undefined, which no row of `CREW` matches.
  const slug = town.businesses.find(({ id }) => id === order.business)?.slug;
  const boat = withId(town.boats, listingOf(town, order)?.boat_id ?? 0);
  const crew = CREW.filter(member => member.business === slug);
  const sailor = boat && town.sailors.find(({ id }) => id === boat.captain);
  if (!sailor || crew.some(({ name }) => name === sailor.name)) return crew;
  // Those of the crew are counted upwards.
  return [{ id: -sailor.id, name: sailor.name, role: 'Captain', person: aboard(town, boat)?.id }, ...crew];
}

/**
 * An empty name means the business is thanked. `person` is set only for a sailor with an account.
 */
function tip(ask: Ask, { name: to, person: thanked }: Pick<Thanked, 'name' | 'person'>): Payment {
  const order = ownOrder(ask);
  const { code, person } = order;
  if (!wasHad(order)) refuse(409, 'You can leave a tip once it is done');
  const amount = whole(ask.body, 'amount', LEAST_KES.tip, 100_000);
  const phone = kenyan(text(ask.body, 'phone')) || refuse(400, 'Add a Kenyan phone number for M-Pesa');
  const given: KeptTip = { order: code, amount, note: text(ask.body, 'note'), to, person: thanked };
  return promptAnswer(
    askForMoney(ask.town, { person, phone, total: asChosen(amount), pays: { tip: given } }),
  );
}
