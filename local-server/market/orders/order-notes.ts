import { factsIn } from '../../../src/places/orders/booking-note';
import { nice } from '../../../src/shell/calendar/dates';
import { noteTo, tellOwners, toStudio } from '../../me/notes/notes';
import type { Business, Town } from '../../store/town';
import type { KeptOrder } from './kept-order';

/** What becomes of an order while the guest or the business looks elsewhere. */

const about = ({ item, qty, cat, date_for, time }: KeptOrder, ...more: (string | null)[]): string =>
  [cat === 'food' ? `${qty} × ${item.title}` : item.title, date_for && nice(date_for), time, ...more]
    .filter(Boolean)
    .join(' · ');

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
      body: about(order, more),
      link,
    },
  );

/** Opens an order for its business. */
export const workOn = ({ code, food }: KeptOrder, business: Business): string =>
  food ? `?food=${code}` : toStudio(business, 'bookings', code);

export function tellBusiness(town: Town, order: KeptOrder, title: string): void {
  const business = town.businesses.find(({ id }) => id === order.business);
  if (!business) return;
  const link = workOn(order, business);
  tellOwners(town, business, title, about(order, factsIn(order.note).place ?? null, order.code), link);
}
