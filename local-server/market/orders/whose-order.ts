import { admin, allowed, may, reaches, staffOnly, worksFor } from '../../accounts/rights';
import { type Ask, refuse, signedIn } from '../../asking/ask';
import { texts } from '../../asking/fields';
import type { KeptOrder } from './kept-order';

const NO_ORDER = 'There is no such order';

/** The order of the path, for the guest who made it, its business and the staff; nobody else learns that it exists. */
export function orderFor(ask: Ask): { order: KeptOrder; as: 'guest' | 'business' } {
  const person = signedIn(ask);
  const order = ask.town.orders.find(({ code }) => code === ask.params.code);
  if (!order) return refuse(404, NO_ORDER);
  const business = ask.town.businesses.find(({ id }) => id === order.business);
  const runs = business && worksFor(business, person.id, 'bookings');
  if (runs) return { order, as: 'business' };
  if (order.person === person.id) return { order, as: 'guest' };
  const acts = may(ask, staffOnly) || (business && reaches(ask, business, 'bookings'));
  return acts ? { order, as: 'business' } : refuse(404, NO_ORDER);
}

/** A business gives its guests their money back; of the team only admins do it for one. */
export function mustGiveBack(ask: Ask, { business }: KeptOrder): void {
  const { id } = signedIn(ask);
  const own = ask.town.businesses.some(one => one.id === business && worksFor(one, id, 'bookings'));
  if (!own) allowed(ask, admin, 'Only the business and admins give money back');
}

/** The same for what only the guest may do. */
export function ownOrder(ask: Ask): KeptOrder {
  const { order } = orderFor(ask);
  return order.person === ask.person?.id ? order : refuse(403, 'Only the guest who ordered can do this');
}

/** Orders of the person by their codes, each once. */
export function ownOrders(ask: Ask, name: string): KeptOrder[] {
  const { id } = signedIn(ask);
  const codes = [...new Set(texts(ask.body, name))];
  if (!codes.length) refuse(400, 'There is nothing to pay');
  return codes.map(
    code =>
      ask.town.orders.find(order => order.code === code && order.person === id) ??
      refuse(404, `There is no order ${code}`),
  );
}
