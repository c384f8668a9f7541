import { factsIn, nightsNote, peopleNote } from '../../../src/places/orders/booking-note';
import { isUnderWay, unpaid } from '../../../src/places/orders/states';
import { nice, untilWhen } from '../../../src/shell/calendar/dates';
import { money0 } from '../../../src/shell/text/money';
import { joined } from '../../../src/shell/text/text';
import { noteTo, tellOwners, toStudio } from '../../me/notes/notes';
import type { Business, Town } from '../../store/town';
import { guestFor, type KeptOrder, listingOf, toPay } from './kept-order';

/** What becomes of an order while the guest or the business looks elsewhere. */

/** Which order it is, for whoever reads nothing else: what and how much of it, its day and its hour. */
export function whichOrder({ item, qty, cat, date_for, time, note }: KeptOrder): string {
  const { people } = factsIn(note);
  const counted = cat !== 'stay' && !people && qty > 1;
  return joined(
    counted ? `${qty} × ${item.title}` : item.title,
    date_for && nice(date_for),
    time,
    cat === 'stay' && nightsNote(qty),
    people && peopleNote(people),
  );
}

/** What its guest still has to pay for it, and until when its place is kept. */
const owes = (order: KeptOrder): string | false =>
  unpaid(order) &&
  joined(
    money0(toPay(order)),
    order.pay_by ? `until ${nice(order.pay_by)}` : order.held > Date.now() && untilWhen(order.held),
  );

/** Where its guest has to be, and whom they call. */
function whereAndWho(town: Town, order: KeptOrder): string {
  const { provider, date_for, delivers, food, fish } = order;
  const phone = provider?.phone || provider?.whatsapp;
  const comes = isUnderWay(order) && date_for && !delivers && !food && !factsIn(order.note).place;
  return joined(
    fish?.landing ?? (comes && listingOf(town, order)?.area),
    provider?.name,
    phone && `+${phone}`,
  );
}

/** Opens an order for its guest. */
export const linkTo = ({ code, food }: KeptOrder): string => `?${food ? 'food' : 'order'}=${code}`;

export const tellGuest = (
  town: Town,
  order: KeptOrder,
  title: string,
  more: string | null = null,
  link = linkTo(order),
): void =>
  noteTo(
    town,
    { id: order.person },
    {
      grp: 'bookings',
      title,
      body: joined(whichOrder(order), owes(order), more, whereAndWho(town, order)),
      link,
    },
  );

/** Opens an order for its business. */
export const workOn = ({ code, food }: KeptOrder, business: Business): string =>
  food ? `?food=${code}` : toStudio(business, 'bookings', code);

export function tellBusiness(town: Town, order: KeptOrder, title: string, more = ''): void {
  const business = town.businesses.find(({ id }) => id === order.business);
  if (!business) return;
  const link = workOn(order, business);
  const { client, note } = guestFor(town, order);
  // Kitchens do not see the number of who eats.
  const caller = !order.food && client.phone && `+${client.phone}`;
  const body = joined(whichOrder(order), factsIn(note).place, more, client.name, caller, order.code);
  tellOwners(town, business, title, body, link);
}
